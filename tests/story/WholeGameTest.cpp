// The whole game in one line of saves, from the end of the first day to the last picture, by a player's own means. Takes a
// while, so that nobody runs it by chance: tools/play-it-all
#include "story/Traveller.h"

#include "events/obstacles/BaseObstacleNPC.h"
#include "events/obstacles/EventObstacleInternetMati.h"
#include "events/obstacles/EventObstacleMatiListrik.h"
#include "events/OnTriggerInteractSleep.h"
#include "interaction/tools/StainTargetInteractBroom.h"
#include "interaction/tools/OnTriggerToolsUpgradeNPC.h"
#include "interaction/tools/ToolsManager.h"
#include "interaction/tools/ToolsUpgradeUIScreen.h"
#include "items/shop/OnlineShopScreen.h"
#include "items/trade/OnTriggerBuyBuildItem.h"
#include "core/language/UITextLanguage.h"
#include "venue/BillingUIGrid.h"
#include "interaction/tools/Gunting.h"
#include "story/NaposWell.h"
#include "story/WayPointRun.h"
#include "venue_services/FoodMachineScript.h"
#include "venue_services/FoodMachinesManager.h"
#include "venue_services/OnTriggerSilambatNPC.h"
#include "venue_services/LanoraUpgradeManager.h"

namespace {

// Plays by a loop in Play: Choose names a quest, DoWhatIsAsked takes one step towards it, and the
// quest's progress tells whether that step helped. What a quest needs on the way, such as money,
// items, better tools or health, is got by the helpers, most of which come back to Serve when
// money is short. Steps report whether something was tried, seldom whether it worked, so callers
// look at the game's state afterwards. Time is measured with Now, which goes on across Quit, and
// `later_` and Serve rely on that.
class WholeGame : public Traveller {
  protected:
    void Say(const std::string& what) {
        Ref<DayNightManager> clock = DayNightManager::Instance();
        fmt::print("{:5.0f} min  {} {}  level {:2} {:7.0f} Lp  {}\n", Now() / 60, EnumName(clock->dayID), clock->GetTimeString(),
                   int(LevelXPManager::Instance()->currPlayerLevel), double(Money()), what);
        // Shows each line at once even when the output goes into a pipe, so that the last one is
        // there if the run breaks off.
        std::fflush(stdout);
    }
    /// Seconds played, with all that came before the last quit.
    double Now() const { return earlier_ + Time::Now(); }
    static std::string Followed() { return OfflineDataManager::Instance()->playerMarkedQuestID; }
    static bool IsDone(const std::string& quest) { return QuestManager::Instance()->IsCompletedQuestClaimed(quest); }
    // A quest that has already started counts even if its level requirement isn't met.
    static bool CanBegin(const std::string& quest) {
        Ref<QuestManager> quests = QuestManager::Instance();
        return quests->IsQuestStarted(quest) || quests->IsQuestLevelRequirementMet(quest);
    }

    // --- money
    /// Accepts whoever wants to play, takes what they pay, and keeps the venue in order.
    void Serve(float seconds) {
        Say("serves guests");
        const double until = Now() + seconds;
        // The time is checked only between rounds, so the last round may run past `until`.
        while (Now() < until) {
            SettleMishaps();
            PutToolAway();
            GoTo(Find("Venue")->ToWorld({3.5f, 0.1f, -3}), 1);
            Input::Press("Tablet");
            Frame(60);
            Touch("Billing app");  // unless the tablet opens there
            // Stops at the first touch that finds no proposal, and after eight in any case.
            for (int i = 0; i < 8 && Touch("Proposal/Accept"); ++i) {}
            CloseAll();
            BuyStations();
            Live(10);
            // Each use takes time in which other guests of this list may leave, hence the null
            // check for every one.
            for (const auto& guest : world().FindAll<CustomerScript>()) {
                if (guest && guest->State() == CustomerState::NungguBayar) Use(Ref<Object>(guest->object()));
            }
        }
    }
    /// A new one in place of one that lacks something, and more of them as the money comes.
    void BuyStations() {
        constexpr float kCosts = 1500;
        // Places in the venue's own space, the same that ToLocal gives below. The number of tables
        // standing is the index of the next place: with 3 of them the fourth goes to {-4, 0.1,
        // -4}, and with 10 no more are added.
        constexpr Vec3 kPlaces[] = {{2, 0.1f, -4}, {5, 0.1f, -4}, {-1, 0.1f, -4}, {-4, 0.1f, -4},
                                    {-1, 0.1f, -6.4f}, {-4, 0.1f, -6.4f}, {2, 0.1f, -1.6f}, {5, 0.1f, -1.6f}, {-1, 0.1f, -1.6f}, {-4, 0.1f, -1.6f}};
        for (const BillingTab& tab : LanoraManager::Instance()->billingScreen->tabs) {
            for (const auto& row : tab.incomplete) {
                Ref<LanoraTableScript> table = row->setup;
                if (!table || !row->object()->IsActive()) continue;
                Say("a station doesn't work: " + row->FreeText->Label()->text);
                // Read before anything is destroyed, as the new station goes exactly where the old
                // table stood.
                const Vec3 place = Find("Venue")->ToLocal(table->object()->Position());
                for (const auto& part : world().FindAll<PCPartScript>()) {
                    // Clears the parts within 1.5 of the table but spares the table itself, which
                    // has to go through TablePickedUp before it is destroyed.
                    if (glm::distance(part->object()->Position(), table->object()->Position()) < 1.5f && part->object() != table->object()) part->object()->Destroy();
                }
                table->TablePickedUp();
                table->object()->Destroy();
                // Gives the old objects time to be gone before a new station is built on the same
                // spot.
                Run(0.2f);
                // A repair is never put off for want of money: with 900 Lp it takes the 900, and
                // the balance doesn't fall below zero.
                GameManager::Instance()->ReduceCurrency(MoneyType::Lp, std::min(Money(), kCosts), false);
                BuildPC(place);
                // One repair a call. The rows being walked describe the venue as it was before
                // this one, so the next call starts from a fresh look.
                return;
            }
        }
        const size_t count = world().FindAll<LanoraTableScript>().size();
        // Asks for twice the price, 3000 Lp, so that at least 1500 remain after buying, enough for
        // a full repair.
        if (count >= std::size(kPlaces) || Money() < 2 * kCosts) return;
        GameManager::Instance()->ReduceCurrency(MoneyType::Lp, kCosts, false);
        BuildPC(kPlaces[count]);
        Say("has " + std::to_string(count + 1) + " stations");
    }
    void SettleMishaps() {
        for (const auto& cut : world().FindAll<EventObstacleMatiListrik>()) {
            Ref<Object> box = cut->circuitBoxInteract ? Ref<Object>(cut->circuitBoxInteract->object()) : nullptr;
            if (!box || !box->IsActive()) continue;
            Say("mends the fuse box");
            // WorkOn may need several goes. The box turning inactive is the sign that it is
            // mended, and 20 goes are the limit.
            for (int i = 0; box->IsActive() && i < 20; ++i) WorkOn(box, Scissors);
        }
        for (const auto& outage : world().FindAll<EventObstacleInternetMati>()) outage->UseRouter();
        for (const auto& visitor : world().FindAll<BaseObstacleNPC>()) {
            if (!visitor || !visitor->object()->IsActive()) continue;
            // These two kinds are left in peace; anyone else active of this class is chased off.
            if (visitor->object()->name == "Technician" || visitor->object()->name.find("Courier") != std::string::npos) continue;
            Say("chases off " + visitor->object()->name);
            Take(Bat);
            // The visitor may vanish during any walk or blow, so the reference is tested again on
            // each round and once more after GoTo.
            for (int i = 0; visitor && visitor->object()->IsActive() && i < 12; ++i) {
                GoTo(visitor->object()->Position(), 1.6f, 8);
                if (!visitor) break;
                Face(Ref<Object>(visitor->object()), 0.4f);
                Input::Press("Fire");
                Frame(30);
            }
        }
    }
    void Sleep() {
        Say("goes to bed");
        PutToolAway();
        // Takes the first bed that can be used. If none can, the failure is only logged, with the
        // position, and the caller goes on.
        for (const auto& bed : world().FindAll<OnTriggerInteractSleep>()) {
            if (Use(Ref<Object>(bed->object()))) return Live(8);
        }
        Say(fmt::format("can't reach the bed from {:.1f} {:.1f} {:.1f}", Feet().x, Feet().y, Feet().z));
    }

    // `days` counts rounds of two minutes, not days in the game. After 41 rounds, about 82 minutes
    // of serving, it gives up and returns false. With enough money already there it returns at
    // once.
    bool EarnUpTo(float price) {
        for (int days = 0; Money() < price; ++days) {
            if (days > 40) return false;
            Serve(120);
        }
        return true;
    }
    /// A click away on the tablet.
    void Order(const BuildSystem::BuildItem& item) {
        for (const auto& shop : world().FindAll<OnlineShopScreen>(true)) {
            for (const OnlineShopTab& tab : shop->tabs) {
                for (const OnlineShopItem& one : tab.items) {
                    // The ID is compared first, because EarnUpTo may serve guests for a long time
                    // and should do so only for the item wanted.
                    if (one.item->ItemID() != item.ItemID() || !EarnUpTo(OnlineShopScreen::Total(one, 1))) continue;
                    // Opened only after the money is earned, since Serve closes all screens on its
                    // way.
                    GameUIScreensManager::Instance()->OpenTablet(true);
                    shop->OpenMenu();
                    Frame(30);
                    shop->AskToBuy(one, 1);
                    Frame(30);
                    shop->OnClickYes();
                    CloseAll();
                    // Time for the parcel to arrive before it is asked for at the counter. Whether
                    // it came is for the caller to find out.
                    Live(200);
                    for (const auto& parcels : world().FindAll<OnTriggerSilambatNPC>()) Use(Ref<Object>(parcels->object()));
                    Touch("Content/Take all");
                    CloseAll();
                    return;
                }
            }
        }
    }
    // Goes for the first room that is still locked but ready to be unlocked, and for one room a
    // call. When no room is ready, nothing happens.
    void BuyRoom() {
        Ref<LanoraUpgradeManager> rooms = LanoraUpgradeManager::Instance();
        for (const LanoraUpgradeRoomContainer& room : rooms->unlockableRooms) {
            if (rooms->IsRoomUnlocked(room.roomID) || !rooms->IsRoomReadyToUnlock(room.roomID)) continue;
            EarnUpTo(room.unlockPrice.BuyPrice());
            if (rooms->UnlockRoom(room.roomID)) Say("has a new room: " + EnumName(room.roomID));
            return Live(8);
        }
    }
    void Cook(const BuildSystem::BuildItem& food) {
        Ref<LanoraUpgradeManager> rooms = LanoraUpgradeManager::Instance();
        if (!rooms->IsRoomUnlocked(LanoraRoomIDEnum::Lt1Dapur)) {
            EarnUpTo(rooms->GetRoom(LanoraRoomIDEnum::Lt1Dapur)->unlockPrice.BuyPrice());
            Say(rooms->UnlockRoom(LanoraRoomIDEnum::Lt1Dapur) ? "buys the kitchen" : "can't buy the kitchen");
            Live(6);
        }
        for (FoodMachineContainer& machine : FoodMachinesManager::Instance()->foodMachineList) {
            auto makes = [&](const auto& made) { return made.pickableToSpawn->ItemID() == food.ItemID(); };
            // The first tier decides whether a machine makes this food at all, since that can be
            // told before the machine is bought.
            if (std::ranges::none_of(machine.upgradeTiers.front().foodMachine->interactables, makes)) continue;
            if (!machine.IsUnlocked()) {
                EarnUpTo(machine.upgradeTiers.front().price.BuyPrice());
                Say((FoodMachinesManager::Instance()->UnlockFoodMachine(machine.typeEnum) ? "buys the machine for " : "can't buy the machine for ") + food.ItemID());
                Live(2);
            }
            // Checked again because buying may have failed, and then there is no machine to use.
            if (!machine.IsUnlocked()) return;
            // Looks at the tier that is in place now, which needn't be the first one that was
            // searched above.
            for (const auto& made : machine.CurrTierMachine()->interactables) {
                if (made.pickableToSpawn->ItemID() != food.ItemID() || !Use(made.interactactionTrigger)) continue;
                Live(20);
                // The finished dish is found by its item ID among all things that can be picked
                // up, and taken with the key as a player would.
                for (const auto& thing : world().FindAll<PickablesScript>()) {
                    if (!thing->itemToPlace || thing->itemToPlace->ItemID() != food.ItemID()) continue;
                    Face(Ref<Object>(thing->object()));
                    Input::Press("Pickup");
                    Frame(40);
                    return;
                }
            }
        }
    }

    // --- what quests want
    bool Get(const QuestNPC& quest) {
        // MissingFor names one item at a time, so one call fetches at most one. If another is
        // still missing afterwards the result is false, and the next attempt goes for that one.
        const BuildSystem::BuildItem* item = MissingFor(quest);
        return !item || (Fetch(*item) && !MissingFor(quest));
    }
    // True means that the way to the item was tried, not that the item is there; Get and ThrowInto
    // check that for themselves. Things from the water aren't fetched here and give false.
    bool Fetch(const BuildSystem::BuildItem& item) {
        WhereToGet where = WhereToGet::Of(item);
        Say("needs " + item.ItemID() + " (" + std::string(where.way == WhereToGet::Way::Stall ? "stall" : where.way == WhereToGet::Way::Tablet ? "tablet" : where.way == WhereToGet::Way::Water ? "water" : "kitchen") + ")");
        PutToolAway();
        switch (where.way) {
            case WhereToGet::Way::Stall: Use(where.place); break;
            case WhereToGet::Way::Tablet: Order(item); break;
            case WhereToGet::Way::Kitchen: Cook(item); break;
            case WhereToGet::Way::Water: return false;
        }
        Live(3);
        return true;
    }
    bool Hold(const std::string& item) {
        using enum InventoryManager::InventoryTypeEnum;
        Ref<InventoryManager> bags = InventoryManager::Instance();
        // Looked up once, as at most one item is moved: the loop ends as soon as the hand has it.
        // Without a free slot the loop is skipped, and only what is in the hand already can be
        // found.
        std::optional<int> free = bags->CheckAnyInventorySlotEmpty(Hand);
        for (int slot = 0; slot < bags->MaxGlobalBagItemAmount() && free && !bags->HasItem(item, Hand); ++slot) {
            const auto* one = bags->GetItemRuntime(slot, GlobalBag);
            if (one && one->ItemID() == item) bags->MoveItem(slot, GlobalBag, *free, Hand);  // as one drags it there
        }
        Ref<PickupPlaceScript> hand = PlayerScript::Instance()->pickupScript;
        // Presses each selection key in turn and looks at what is really held. On success the item
        // stays selected, which callers need for dropping, giving or eating it.
        for (int slot = 1; slot <= 8; ++slot) {
            Input::Press("Item " + std::to_string(slot) + " Select");
            Frame(30);
            Ref<Object> held = hand->GetCurrHeldItem();
            Ref<PickablesScript> thing = held ? held->Get<PickablesScript>() : nullptr;
            if (thing && thing->itemToPlace->ItemID() == item) return true;
        }
        return false;
    }

    bool ThrowInto(const Ref<Object>& well, const BuildSystem::BuildItem& item) {
        // Tries what the player carries first, and only then fetches one and takes it in hand.
        if (!Hold(item.ItemID()) && !(Fetch(item) && Hold(item.ItemID()))) return false;
        // The first place that can be reached is used. True means that the item was dropped facing
        // the well, not that the quest counted it.
        for (Vec3 place : PlacesAround(well)) {
            if (!GoTo(place, 0.4f)) continue;
            Face(well);
            Input::Press("Drop");
            Live(3);
            return true;
        }
        return false;
    }

    // Measured in a straight line from the feet, not along a path. Returns null when there is none
    // of that kind, and callers then do something else.
    template <class T>
    Ref<Object> Nearest() {
        Ref<Object> nearest;
        for (const auto& one : world().FindAll<T>()) {
            if (!nearest || glm::distance(one->object()->Position(), Feet()) < glm::distance(nearest->Position(), Feet())) nearest = Ref<Object>(one->object());
        }
        return nearest;
    }
    /// After somebody who runs, with the bat.
    void Chase(const Ref<Object>& runner) {
        Take(Bat);
        GoTo(runner->Position(), 4, 150);
        // Both start at zero, so the first frame already finds a path and may strike.
        float untilBlow = 0, untilPath = 0;
        NavPath path;
        LiveUntil([&] {
            // The chase ends when the runner is gone or inactive, or when the player is no longer
            // free, say because the story has taken over.
            if (!runner || !runner->IsActive() || !IsFree()) return true;
            const Vec3 at = Middle(runner);
            // The runner moves, so the path is renewed every 0.3 seconds; doing it every frame
            // would be needless work.
            if ((untilPath -= Time::Delta()) <= 0) {
                untilPath = 0.3f;
                path = Navigation::FindPath(Feet(), runner->Position());
            }
            // Closer than 4 the path is dropped and the player heads straight for the runner, who
            // would otherwise be missed at the last corner.
            const std::optional<Vec3> corner = glm::distance(at, Feet()) < 4 ? std::nullopt : NextOn(path);
            LookAt(corner ? *corner + Vec3(0, 1.5f, 0) : at);
            Input::SetAxis("Movement", Vec2(0, 1));
            Input::Hold("Sprint");
            untilBlow -= Time::Delta();
            // Strikes within 2.5, measured from 1 above the feet, and then not again for 0.6
            // seconds.
            if (glm::distance(at, Feet() + Vec3(0, 1, 0)) < 2.5f && untilBlow <= 0) Input::Press("Fire"), untilBlow = 0.6f;
            return false;
        }, 60);
        // Movement and sprint were set anew on each frame, so they have to be let go however the
        // chase ended.
        StandStill();
    }
    /// What can be done anywhere in town. Whatever comes by itself comes to those who mind their venue.
    bool Do(const std::string& deed) {
        if (deed == "stain-swept") {
            Ref<Object> stain = Nearest<StainTargetInteractBroom>();
            // With no stain about, minding the venue for two minutes counts as an attempt, in the
            // hope that one turns up.
            return stain ? WorkOn(stain, Broom) : (Serve(120), true);
        }
        if (deed == "thug-beaten") {
            Ref<Object> thug = Nearest<EnemyPreman>();
            if (!thug) return Sleep(), true;
            // Has to stay set for all four rounds and be cleared afterwards, so nothing between
            // the two lines may return.
            refuses_ = true;
            Take(Bat);
            GoTo(thug->Position(), 3);
            for (int i = 0; i < 4; ++i) {
                Live(4);
                LiveUntil([&] { return IsFree(); }, 20);
                Fight();
            }
            refuses_ = false;
            return true;
        }
        for (const auto& tool : ToolsManager::Instance()->toolsList) {
            // If the deed belongs to a tier of some tool, improving that tool is the way to it.
            if (std::ranges::find(tool.tiers, deed, &ToolsManager::ToolsTiers::deed) != tool.tiers.end()) return Improve(tool.typeEnum);
        }
        // Has to come after the thug's case, because "thug-beaten" also ends in "-beaten" and
        // would be taken for something that guests bring. An unknown deed falls through to false,
        // so that the caller tries the next one.
        if (deed == "order-served" || deed.ends_with("-beaten") || deed.starts_with("power-cut")) return Serve(180), true;
        return false;
    }

    /// Something for the quest that the player follows.
    bool DoWhatIsAsked(const std::string& quest) {
        // Points `story` to the scene that is at this quest. The fights, bombs and spots below are
        // looked for only under its object.
        for (const auto& each : StoryReferenceManager::Instance()->AllStories()) {
            if (each->currQuestID == quest) story = each;
        }
        const QuestNPC& definition = *QuestManager::Instance()->GetQuestNPC(quest);
        // Sleep serves two cases: the quest has no business at this hour, or sleeping is itself
        // what moves it on.
        if (!definition.IsQuestAvailableTime() || definition.questProgressedBySleeping) return Sleep(), true;
        // What can't wait comes first: a running fight, then an armed bomb, then spots to reach,
        // deeds, the target, and last the person who gave the quest.
        for (const auto& fight : story->object()->GetAllInChildren<StoryFight>()) {
            if (!fight->IsRunning()) continue;
            // The same quest noted twice makes PrepareForFights go for a better bat.
            fightsLately_.push_back(quest);
            Say(fmt::format("fights, with {} of {} health", PlayerScript::Instance()->playerHealth->healthPoint(), PlayerScript::Instance()->playerHealth->maxHealthPoint()));
            return Fight(), true;
        }
        for (const auto& bomb : story->object()->GetAllInChildren<BomCh1>()) {
            if (bomb->IsArmed()) return CutWires(*bomb), true;
        }
        // Only the first spot found is dealt with, since every branch returns. Once the quest is
        // complete, spots are passed over and the giver is next.
        for (const auto& spot : story->object()->GetAllInChildren<QuestSpot>()) {
            if (QuestManager::Instance()->IsQuestComplete(quest)) break;
            // Nobody here knows how to sneak past somebody who listens: that quest has a test of its own.
            if (quest == "Story5-11") return spot->Use(), true;
            Ref<Object> thing(spot->object());
            // The special kinds are tested before the general trigger, so that a runner is chased
            // and a well gets its item. A spot with none of these components only needs to be
            // walked to.
            if (thing->Get<WayPointRun>()) return Chase(thing), true;
            if (auto well = thing->Get<NaposQuestSumurScript>()) return ThrowInto(thing, *well->itemList.at(0));
            if (auto target = thing->Get<TargetInteractablePickableBaseClass>()) {
                return WorkOn(thing, target->typeEnum == InteractablePickableTypeEnum::Gunting ? Scissors : Broom);
            }
            if (thing->Get<TriggerEventBaseClass>()) return PutToolAway(), Use(thing);
            return GoTo(thing->Position(), 0.4f);
        }
        for (const std::string& deed : definition.counts) {
            if (QuestManager::Instance()->IsQuestStarted(quest) && !QuestManager::Instance()->IsQuestComplete(quest) && Do(deed)) return true;
        }
        if (quest == "Story4-25" && QuestManager::Instance()->IsQuestStarted(quest) && !QuestManager::Instance()->IsQuestComplete(quest)) return BuyRoom(), true;
        const QuestExecutions* record = StoryReferenceManager::RecordOf(quest);
        // A target with a deed to be done is run after; any other target is simply used. If using
        // it fails, the giver below is tried.
        if (record && record->target && record->task == QuestTask::Deed && QuestManager::Instance()->IsQuestStarted(quest) && !QuestManager::Instance()->IsQuestComplete(quest)) {
            Chase(record->target);
            return true;
        }
        if (record && record->target && QuestManager::Instance()->IsQuestStarted(quest) && !QuestManager::Instance()->IsQuestComplete(quest) && Use(record->target)) return true;
        if (!record || !record->giver) return false;
        const NPCQuestUtility& giver = *record->giver->Get<NPCQuestUtility>();
        // Handing over an item and paying are looked at before plain talk, so an open request is
        // met before the giver is merely spoken to.
        if (giver.giveItemInteraction && giver.giveItemInteraction->object()->IsActive()) {
            if (!Get(definition)) return false;
            // Any one of the listed items that can be taken in hand will do.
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
        for (int snips = 0; bomb.IsArmed() && snips < 200; ++snips) {
            // The colour is read once for this round, and wire and player are then brought into
            // line with it.
            const BomCh1KabelWarna color = bomb.CurrentColor();
            // Only wires that are still whole count; one already cut may have the right colour
            // too.
            auto fits = [&](const auto& one) { return one->warnaKabel == color && one->kabelUtuh->IsActive(); };
            auto one = std::ranges::find_if(bomb.kabelList, fits);
            // No wire fits at the moment, so it waits for the colour to change. Such a wait also
            // uses up one of the 200 rounds.
            if (one == bomb.kabelList.end()) {
                Frame(20);
                continue;
            }
            Ref<Object> wire((*one)->collKabel->object());
            // Walks only if the wire can't be aimed at from here, because each step costs time on
            // the bomb.
            if (std::vector<Vec3> places = PlacesAround(wire); !IsAimedAtFrom(wire, Feet()) && !places.empty()) GoTo(places.front(), 0.3f);
            Face(wire);
            // The colour may have changed during the walk, and a cut now would hit the wrong wire.
            if (bomb.CurrentColor() != color) continue;
            Input::Press("Fire");
            Frame(40);
        }
    }

    /// Satay from the stall, when hurt: with the bat put away, one stick of it after the other.
    void Eat() {
        Ref<PlayerHealthSystem> health = PlayerScript::Instance()->playerHealth;
        const Asset<BuildSystem::BuildItem> satay("Build Items/food/satay");
        // With 100 as the most, eating starts below 70 and goes on until 70 is reached, for eight
        // helpings at most.
        auto isHurt = [&] { return health->healthPoint() < 0.7f * health->maxHealthPoint(); };
        if (!isHurt() || Money() < 500) return;
        Say(fmt::format("eats, with {} of {} health", health->healthPoint(), health->maxHealthPoint()));
        PutToolAway();
        for (int plates = 0; isHurt() && plates < 8; ++plates) {
            if (!Use(WhereToGet::Of(*satay).place)) return Say("can't get to the satay");
            Live(1);
            if (!Hold(satay->ItemID())) return Say("doesn't hold the satay");
            const float before = health->healthPoint();
            Input::Press("Fire");
            // Rising health is the proof that the satay was eaten. If it doesn't rise within 6
            // seconds, more presses wouldn't help, so it stops.
            if (!LiveUntil([&] { return health->healthPoint() > before; }, 6)) return Say("can't eat the satay");
            Live(1);
        }
    }
    /// Whoever had to fight twice has learned from it.
    void PrepareForFights() {
        // No shopping or eating while a fight is on; that would mean leaving it.
        if (std::ranges::any_of(world().FindAll<StoryFight>(), [](const auto& fight) { return fight->IsRunning(); })) return;
        // Sorting puts equal names side by side, which adjacent_find needs: Story3-2, Story4-1,
        // Story3-2 becomes a list with a pair in front. The order of the fights is lost, but
        // nobody asks for it.
        std::ranges::sort(fightsLately_);
        if (std::ranges::adjacent_find(fightsLately_) != fightsLately_.end()) {
            // Cleared even if no better bat can be had, so that the next attempt takes two more
            // fights over the same quest.
            fightsLately_.clear();
            Improve(ToolsManager::ToolTypeEnum::Bat);
        }
        Eat();
    }
    /// At the toolsmith's, when there is money for it.
    bool Improve(ToolsManager::ToolTypeEnum type) {
        // The type has to be in the list, as the result is used without a check.
        auto tool = std::ranges::find(ToolsManager::Instance()->toolsList, type, &ToolsManager::ToolsContainerClass::typeEnum);
        const ToolsManager::ToolsTiers* next = tool->GetNextTierStats();
        // Earning stands last because it can take more than an hour; without a next tier or the
        // level for it, the money would be no use.
        if (!next || next->unlockPrice.levelRequiredToBuy > LevelXPManager::Instance()->currPlayerLevel || !EarnUpTo(next->unlockPrice.BuyPrice())) return false;
        const int before = tool->currTier;
        PutToolAway();
        for (const auto& smith : world().FindAll<OnTriggerToolsUpgradeNPC>()) {
            if (!Use(Ref<Object>(smith->object()))) continue;
            Live(3);
            Touch("Tools tab");
            Ref<ToolsUpgradeUIScreen> screen = world().FindAll<ToolsUpgradeUIScreen>(true).at(0);
            // Pages through the tools until the one wanted is shown, four times at most.
            for (int i = 0; i < 4 && screen->toolName->StringID() != "tool-" + EnumName(type); ++i) Touch("Tools panel/Next");
            Touch("Buy tool");
            Touch("Buttons/Yes");
            Live(1);
            CloseAll();
            break;
        }
        Say((tool->currTier > before ? "has a better " : "gets no better ") + EnumName(type));
        // Judged by the tier and not by the touches, whose results aren't looked at.
        return tool->currTier > before;
    }
    /// For today, wherever one is.
    void Quit() {
        Say("quits, and comes back");
        StandStill();
        // Saved before the restart, since only what is saved comes back.
        OfflineDataManager::Instance()->SaveAllData();
        // This and `story` refer to things in the scene that is about to go.
        held_ = {};
        story = nullptr;
        // Has to be taken before the restart, when the clock begins anew. After 600 seconds from
        // earlier and 300 since, it holds 900, and Now goes on from there instead of falling back.
        earlier_ = Now();
        Restart();
        EnterTown();
    }

    // --- which quest
    /// The main story's when it can go on, else somebody else's; empty when all want more than the player has.
    std::string Choose() {
        Ref<QuestManager> quests = QuestManager::Instance();
        std::string other;
        for (const auto& chain : quests->QuestNPCHolderList()) {
            const QuestNPC& first = chain->questNPCs.front();
            const QuestData* next = quests->GetQuestDataOngoingProgress(first.QuestID);
            // The conditions on a chain's first quest hold for the whole chain, whichever of its
            // quests is next.
            if (!next || !first.IsQuestsNeededCompleted() || !first.IsRequiredRoomUnlocked() || !first.IsGenderPlayerSuitable()) continue;
            // Leaves out quests above the player's level and those resting after failed attempts.
            // `contains` is asked first because the brackets would add an entry.
            if (!CanBegin(next->QuestID) || (later_.contains(next->QuestID) && later_[next->QuestID] > Now())) continue;
            // With `only_` set the main story is left out altogether, so that a side story gets
            // its turn.
            if (first.questType == QuestType::MainQuest && !only_.empty()) continue;
            if (!only_.empty() && !next->QuestID.starts_with(only_)) continue;
            // The main story wins wherever it stands in the list, so the first side quest is only
            // remembered until all chains have been seen.
            if (first.questType == QuestType::MainQuest) return next->QuestID;
            if (other.empty()) other = next->QuestID;
        }
        return other;
    }
    void Play(const std::string& last) {
        constexpr int kTries = 4;
        constexpr int kQuitsAfter = 9;  // quests
        constexpr double kRest = 20 * 60;
        int tries = 0, begun = 0;
        std::string before;
        while (!IsDone(last)) {
            // A failed ASSERT leaves only this method. In SideStories the loop then goes on with
            // the next story.
            ASSERT_TRUE(LiveUntil([&] { return IsFree(); }, 120)) << "is never free again, after " << before << Why();
            const std::string quest = Choose();
            // Nothing can begin now, because of levels or rests, so a minute of work brings
            // experience and lets time pass.
            if (quest.empty()) {
                Serve(60);
                continue;
            }
            if (quest != before) {
                Say(quest);
                before = quest;
                tries = 0;
                // Every ninth new quest begins with a quit. `before` already holds its name, so it
                // isn't counted a second time after coming back.
                if (++begun % kQuitsAfter == 0) {
                    Quit();
                    continue;
                }
            }
            if (Followed() != quest) MapScreenScript::Instance()->SetMapMarkerForQuest(*QuestManager::Instance()->GetQuestNPC(quest));
            PrepareForFights();
            // Read before the attempt, to compare with afterwards.
            const int progress = QuestManager::Instance()->GetQuestData(quest)->CurrentProgress;
            bool hasDone = DoWhatIsAsked(quest);
            Live(2);
            // Only real progress resets the count, so a quest of many small steps may take as many
            // attempts as it needs.
            if (hasDone && QuestManager::Instance()->GetQuestData(quest)->CurrentProgress != progress) tries = 0;
            // Four attempts without progress on a new quest are let pass; the fifth counts as
            // stumbling.
            if (++tries <= kTries) continue;
            Say(fmt::format("  STUMBLES over {} at {:.1f} {:.1f} {:.1f}", quest, Feet().x, Feet().y, Feet().z));
            bool isMain = QuestManager::Instance()->GetQuestNPC(quest)->questType == QuestType::MainQuest;
            // The main story can't be put aside, so being stuck there fails the test. A side quest
            // only rests.
            ASSERT_FALSE(isMain) << quest;
            // Counted on the clock that goes on across quits: put aside at 3000 seconds, the quest
            // may be chosen again after 4200.
            later_[quest] = Now() + kRest;
            tries = 0;
        }
    }
    std::vector<std::string> fightsLately_;  ///< since the last better bat
    std::string only_;  ///< the story to play, by the start of its quests' names; empty: whichever goes on
    double earlier_ = 0;
    std::map<std::string, double> later_;  ///< what didn't work: seconds until it is tried again
};

TEST_F(WholeGame, FromTheFirstLetterToTheLastPicture) {
    LevelXPManager::Instance()->AddXP(65);  // as the first day gives
    BuildPC();
    Play("Story5-21");
}

/// The same from the fourth chapter on, with what one has by then.
TEST_F(WholeGame, TheLastTwoChapters) {
    // So much experience that levels shouldn't hold anything up, and below it money to start with.
    LevelXPManager::Instance()->AddXP(1e6f);
    GameManager::Instance()->SetMoneyLp(80000);
    BuildPC();
    StoryReferenceManager::Instance()->SkipTo("Story4-1");
    Play("Story5-21");
}

/// What people ask who have nothing to do with the plot.
TEST_F(WholeGame, SideStories) {
    LevelXPManager::Instance()->AddXP(1e6f);
    GameManager::Instance()->SetMoneyLp(80000);
    BuildPC();
    StoryReferenceManager::Instance()->SkipTo("Story5-1");
    // Each pair is the start of the quests' names, which Choose filters by, and the quest that
    // ends the story. The first pair spells out its type so that the bare braces after it can
    // follow.
    for (const auto& [story, last] : {std::pair{"lelak", "lelak-6"}, {"napos", "napos-11"}, {"grob", "grob-5"}, {"frev", "frev-11"}, {"abraf", "abraf-11"}}) {
        only_ = story;
        Play(last);
    }
}

}  // namespace
