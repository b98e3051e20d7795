// Somebody who gives the quests of one chain, one after another. The player talks to them to begin a quest, brings
// what they want, and talks to them again for the reward.
//
// With a storyID, that story plays the cutscenes and decides who stands where; without one they manage alone.
// All that they remember is in the QuestManager.
#pragma once

#include "engine/World.h"

class NPCQuestUtility;
struct QuestNPC;
using namespace engine;

class NPCQuestScript : public Component {
    COMPONENT(NPCQuestScript, Component);

  public:
    // Whom a story borrows is told both by Serve.
    std::string storyID;
    std::string startingQuestID;  ///< the first of the chain
    Ref<NPCQuestUtility> questUtility;
    Event<> onFinishQuest;        ///< when the scene starts and the whole chain is done

    void InteractQuestNPC();
    /// Has the quests of this story from now on, or with empty names none.
    void Serve(const std::string& story, const std::string& firstQuest);
    // To be called by what takes an item or money.
    void ProgressQuestGiveItem();
    void ProgressQuestPayMoney();
    /// The last of what was wanted was brought: the reward follows without another word.
    void ThankWhenComplete();
    /// Another one of the chain's people has the quest now.
    void OfferNothing();
    /// Shows what there is to do, from the state of the quest.
    void RefreshCurrQuest();
    /// The same, with the right thing in hand in place of talk.
    void RefreshCurrOngoingQuestGiveItem() { RefreshHandOver(true); }
    void RefreshCurrOngoingQuestPayMoney() { RefreshHandOver(false); }

    bool IsQuestStarted() const;
    std::string GetCurrQuestID() const;  ///< empty when the chain is done

  protected:
    void OnStarted() override;

  private:
    void Initialize();
    void Claim(const std::string& quest);
    void RefreshHandOver(bool isItem);
    void QuestCompleteListener(std::string qID);
};
