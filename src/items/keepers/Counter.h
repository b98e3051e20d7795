// Where a keeper stands and trades. When somebody else has borrowed them the counter goes on: a sign says that they come back
// soon, and what would be talked about is asked in a window.
#pragma once

#include "characters/PersonHold.h"
#include "quests/dialogue/QuestDialogScript.h"

class Counter : public Component {
    COMPONENT(Counter, Component);

  public:
    std::string keeper;  ///< one of the town's people
    Ref<Object> sign;    ///< there while they aren't

    bool IsKeeperHere() const { return hold_.HasThem(); }
    /// One of the talks of `talks`: with the keeper when that has a counter and they are there.
    static void Talk(const Ref<QuestDialogScript>& talks, const std::string& id, CutsceneCalls calls = {});

  protected:
    void OnStarted() override;
    void OnUpdate() override;

  private:
    PersonHold hold_;
};
