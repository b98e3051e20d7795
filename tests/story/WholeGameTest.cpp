// The whole game in one line of saves, from the end of the first day to the last picture, by a player's own means. Takes a
// while, so that nobody runs it by chance: tools/play-it-all
#include "story/Traveller.h"

#include "items/trade/OnTriggerBuyBuildItem.h"

namespace {

class WholeGame : public Traveller {
  protected:
    void Say(const std::string& what) {
        Ref<DayNightManager> clock = DayNightManager::Instance();
        fmt::print("{:5.0f} min  {} {}  level {:2} {:7.0f} Lp  {}\n", Time::Now() / 60, EnumName(clock->dayID), clock->GetTimeString(),
                   int(LevelXPManager::Instance()->currPlayerLevel), double(Money()), what);
        std::fflush(stdout);
    }
    static std::string Followed() { return OfflineDataManager::Instance()->playerMarkedQuestID; }
    static bool IsDone(const std::string& quest) { return QuestManager::Instance()->IsCompletedQuestClaimed(quest); }
    static bool CanBegin(const std::string& quest) {
        Ref<QuestManager> quests = QuestManager::Instance();
        return quests->IsQuestStarted(quest) || quests->IsQuestLevelRequirementMet(quest);
    }

    // --- money
    /// Accepts whoever wants to play, and takes what they pay.
    void Serve(float seconds) {
        Say("serves guests");
        const double until = Time::Now() + seconds;
        while (Time::Now() < until) {
            PutToolAway();
            GoTo(world().Find("Venue")->ToWorld({3.5f, 0.1f, -3}), 1);
            Input::Press("Tablet");
            Frame(60);
            if (Touch("Billing app")) {
                while (Touch("Proposal/Accept")) {}
            }
            Input::Press("Menu");
            Frame(40);
            Live(10);
            for (const auto& guest : world().FindAll<CustomerScript>()) {
                if (guest->State() == CustomerState::NungguBayar) Use(Ref<Object>(guest->object()));
            }
        }
    }
    void Sleep() {
        Say("goes to bed");
        PutToolAway();
        if (!Use(world().Find("Home/Bed"))) Say("can't reach the bed");
        Live(8);
    }

    // --- what quests want
    bool Get(const QuestNPC& quest) {
        const BuildSystem::BuildItem* item = MissingFor(quest);
        if (!item) return true;
        WhereToGet where = WhereToGet::Of(*item);
        Say("needs " + item->ItemID() + " (" + std::string(where.way == WhereToGet::Way::Stall ? "stall" : where.way == WhereToGet::Way::Tablet ? "tablet" : where.way == WhereToGet::Way::Water ? "water" : "kitchen") + ")");
        switch (where.way) {
            case WhereToGet::Way::Stall:
                PutToolAway();
                Use(where.place);
                Live(3);
                break;
            default: return false;
        }
        return !MissingFor(quest);
    }
    bool Hold(const std::string& item) {
        Ref<PickupPlaceScript> hand = PlayerScript::Instance()->pickupScript;
        for (int slot = 1; slot <= 8; ++slot) {
            Input::Press("Item " + std::to_string(slot) + " Select");
            Frame(30);
            Ref<Object> held = hand->GetCurrHeldItem();
            Ref<PickablesScript> thing = held ? held->Get<PickablesScript>() : nullptr;
            if (thing && thing->itemToPlace->ItemID() == item) return true;
        }
        return false;
    }

    /// Something for the quest that the player follows.
    bool DoWhatIsAsked(const std::string& quest) {
        for (const auto& each : StoryReferenceManager::Instance()->AllStories()) {
            if (each->currQuestID == quest) story = each;
        }
        const QuestNPC& definition = *QuestManager::Instance()->GetQuestNPC(quest);
        if (!definition.IsQuestAvailableTime() || definition.questProgressedBySleeping) return Sleep(), true;
        for (const auto& fight : story->object()->GetAllInChildren<StoryFight>()) {
            if (fight->IsRunning()) return Say("fights"), Fight(), true;
        }
        for (const auto& bomb : story->object()->GetAllInChildren<BomCh1>()) {
            if (bomb->IsArmed()) return CutWires(*bomb), true;
        }
        for (const auto& spot : story->object()->GetAllInChildren<QuestSpot>()) {
            Ref<Object> thing(spot->object());
            if (auto target = thing->Get<TargetInteractablePickableBaseClass>()) {
                return WorkOn(thing, target->typeEnum == InteractablePickableTypeEnum::Gunting ? Scissors : Broom);
            }
            if (thing->Get<TriggerEventBaseClass>()) return PutToolAway(), Use(thing);
            return GoTo(thing->Position(), 0.4f);
        }
        const QuestExecutions* record = StoryReferenceManager::RecordOf(quest);
        if (!record || !record->giver) return false;
        const NPCQuestUtility& giver = *record->giver->Get<NPCQuestUtility>();
        if (giver.giveItemInteraction && giver.giveItemInteraction->object()->IsActive()) {
            if (!Get(definition)) return false;
            for (const auto& item : definition.objIconBuildItems) {
                if (Hold(item->ItemID())) return Use(Ref<Object>(giver.giveItemInteraction->object()));
            }
            return Say("has it in the bag"), false;
        }
        if (giver.payMoneyInteraction && giver.payMoneyInteraction->object()->IsActive()) {
            if (Money() < record->price) return Serve(120), true;
            return Use(Ref<Object>(giver.payMoneyInteraction->object()));
        }
        if (giver.interactionTrigger->IsActive()) return PutToolAway(), Use(giver.interactionTrigger);
        return false;
    }
    void CutWires(BomCh1& bomb) {
        Say("cuts wires");
        Take(Scissors);
        while (bomb.IsArmed()) {
            Ref<Object> wire;
            for (const auto& one : bomb.kabelList) {
                if (one->warnaKabel == bomb.CurrentColor() && one->kabelUtuh->IsActive()) wire = Ref<Object>(one->collKabel->object());
            }
            if (!wire) return;
            if (glm::distance(Feet(), wire->Position()) > 1.6f) GoTo(PlacesAround(wire->Position()).at(0), 0.4f);
            Face(wire);
            Input::Press("Fire");
            Frame(40);
        }
    }

    void Play(const std::string& last) {
        int failures = 0;
        std::string before;
        while (!IsDone(last)) {
            if (!LiveUntil([&] { return IsFree(); }, 120)) { FAIL() << "is never free again"; }
            const std::string quest = Followed();
            if (quest != before) Say(quest), failures = 0;
            before = quest;
            if (quest.empty() || !CanBegin(quest)) {
                Serve(60);
                continue;
            }
            if (!DoWhatIsAsked(quest)) Say("  can't do " + quest), ++failures;
            Live(2);
            if (failures > 3) FAIL() << quest;
        }
    }
};

TEST_F(WholeGame, DISABLED_FromTheFirstLetterToTheLastPicture) {
    BuildPC();
    Play("Story5-21");
}

}  // namespace
