// Hands free toilet stalls to customers who have finished playing. A stall in a room that isn't bought is an inactive
// object and never handed out.
#pragma once

#include "engine/World.h"

using namespace engine;
class CustomerScript;

class ToiletStall : public Component {
    COMPONENT(ToiletStall, Component);

  public:
    Ref<Object> custWalkTarget;  ///< in front of it
    Ref<Object> custInStallPos;  ///< on the seat
    Ref<CustomerScript> currCust;
};

class ToiletSystem : public Component {
    COMPONENT(ToiletSystem, Component);

  public:
    std::vector<Ref<ToiletStall>> stalls;

    /// Any of the free ones, absent when there is none.
    Ref<ToiletStall> GetEmptyStall() const;
    void CustomerReserveStall(const Ref<ToiletStall>& stall, const Ref<CustomerScript>& cust);
    void CustomerLeaveStall(const Ref<ToiletStall>& stall);
};
