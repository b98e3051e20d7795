#pragma once

#include "core/MusicHold.h"
#include "story/BaseStorySceneInstance.h"

class BomCh1;

/// Where is Rana? Its cellar holds several boxes that tick around one rope: cutting the rope does the quest, whatever
/// became of the boxes, and one that explodes takes the story back to the cellar's door.
class StoryCh3SceneInstance : public BaseStorySceneInstance {
    COMPONENT(StoryCh3SceneInstance, BaseStorySceneInstance);

  public:
    std::vector<Ref<BomCh1>> bombQ21;

    void InitBomQ21();              ///< arms them, with music until a later cutscene ends it
    void BomMeledak();              ///< one of them exploded
    void GuntingTaliProgressQ21();  ///< the rope was cut

  private:
    void BomQ21MeledakPlayerDiesListener();
    void Disarm();
    MusicHold music_;
};
