// The well in the cemetery, whose two volumes are never there at the same time. Both take certain things that fall into
// them.
#pragma once

#include "core/language/TextKey.h"
#include "engine/World.h"

namespace BuildSystem {
class BuildItem;
}
class PickablesScript;
using namespace engine;

class NaposWell : public Component {
    COMPONENT(NaposWell, Component);

  public:
    std::vector<Asset<BuildSystem::BuildItem>> itemList;  ///< what it wants
    TextKey notRequiredItemPopupStringID;                 ///< its answer to anything else; may be empty

  protected:
    void OnTriggerEnter(Ref<Collider> other) override;
    virtual void Took(const PickablesScript&) {}
    virtual void Refused(PickablesScript&) {}
    static void Swallow(PickablesScript& thing);

  private:
    Routine TakeOnceLetGo(Ref<Collider> other, Ref<PickablesScript> thing);
    void Take(PickablesScript& thing);
};

/// While it is a quest's turn: each right thing is a step of the QuestSpot on the same object, each wrong one is gone.
class NaposQuestSumurScript : public NaposWell {
    COMPONENT(NaposQuestSumurScript, NaposWell);

  protected:
    void Took(const PickablesScript& thing) override;
    void Refused(PickablesScript& thing) override;
};

/// Afterwards: it plays a song for each right thing, and leaves the others alone.
class NaposSumurAfterChComplete : public NaposWell {
    COMPONENT(NaposSumurAfterChComplete, NaposWell);

  public:
    std::string bgmID;

  protected:
    void Took(const PickablesScript& thing) override;
};
