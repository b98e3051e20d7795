// A bang box of a quest. It is armed when the quest becomes the current one; defusing it does the quest. Who dies
// meanwhile, of the box or not, wakes up in hospital, and the story begins again where the quest's `backTo` says.
//
//     {"name": "Box", "StoryBomb": {"bomb": "Bang box", "quest": "Story1-10"}}
#pragma once

#include "engine/World.h"

class BaseStorySceneInstance;
class BomCh1;
using namespace engine;

class StoryBomb : public Component {
    COMPONENT(StoryBomb, Component);

  public:
    Ref<BomCh1> bomb;  ///< its object is there only while it is armed
    std::string quest;

    void Arm();

  protected:
    void OnCreated() override;

  private:
    void Defused();
    void Exploded();
    void PlayerIsBack();
    Ref<BaseStorySceneInstance> Story() const { return object()->GetInParents<BaseStorySceneInstance>(); }
};
