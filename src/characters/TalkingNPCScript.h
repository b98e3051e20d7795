#pragma once

#include "engine/World.h"

namespace engine {
class Animator;
}
using namespace engine;

/// Lets somebody move as if they talked, in one of several ways.
class TalkingNPCScript : public Component {
    COMPONENT(TalkingNPCScript, Component);

  public:
    Ref<Animator> anim;  ///< the one on its object or below when not set
    virtual void SetTalkingAnim(bool isTalking);
};
