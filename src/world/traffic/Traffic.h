// Cars that drive round a block. They stop for whoever and whatever stands before them, and stay away while a race or
// a film takes the street.
#pragma once

#include "engine/World.h"

using namespace engine;

class Traffic : public Component {
    COMPONENT(Traffic, Component);

  public:
    Ref<Object> way;                    ///< its children are the points of the round, the last leads to the first
    std::vector<Ref<Object>> vehicles;  ///< look along +Z; they begin at equal distances
    float speed = 5;                    ///< metres a second
    Vec3 size{1.8f, 1.6f, 4.2f};        ///< of a vehicle, metres

  protected:
    void OnStarted() override;
    void OnUpdate() override;

  private:
    struct Drive {
        float along = 0;  ///< metres from the first point
        float speed = 0, waits = 0;
    };
    Vec3 PointAt(float along) const;
    void Place(size_t vehicle);
    bool IsFree(const Object& vehicle, float ahead) const;
    bool IsStreetTaken() const;

    std::vector<Vec3> points;
    float length = 0;
    std::vector<Drive> drives;
};
