/*
 * Decides once a frame where each person of the town belongs, and brings them there. Holds add
 * entries to a person's line_; Settle() drops the ended ones and lets the strongest have the
 * person through GoTo(), or sends them to their place of the hour through GoHome(). Both clear up
 * the former stay with LeaveOff(), then walk or teleport, and do the rest on arrival. with_ is the
 * entry being served and home_ the place settled in; while home_ is kUnsettled, the person is
 * looked at every frame. Changes the player would see as a jump are put off or walked.
 */
#include "characters/TownsPerson.h"

#include "characters/PlayerSees.h"
#include "characters/Walker.h"
#include "core/GameManager.h"
#include "engine/animation/Animator.h"
#include "engine/render/Camera.h"
#include "quests/QuestManager.h"
#include "quests/dialogue/QuestDialogScript.h"
#include "quests/npc/NPCControllerScript.h"
#include "quests/npc/NPCQuestScript.h"

DESCRIBE(PersonPlace) { FIELDS(from, until, hours, position, facing, says, does, things); }
DESCRIBE(TownsPerson) { FIELDS(places, disguises); }

// --- holds

PersonHold::PersonHold(Thing* owner, const Ref<TownsPerson>& who, PersonRank rank, PersonWish wish) : who_(who) {
    // A hold on nobody gets no entry, so it tests false and HasThem() is false.
    if (!who_) return;
    entry_ = std::make_shared<Entry>(Entry{Ref<Thing>(owner), rank, std::move(wish)});
    who_->line_.push_back(entry_);
}

PersonHold& PersonHold::operator=(PersonHold&& other) noexcept {
    if (this == &other) return *this;
    // In `keeper = PersonHold(...)` the new entry is already in the line when the old one ends
    // here, so the person isn't free in between. The check above keeps a self-move from ending its
    // own hold.
    Release();
    who_ = std::move(other.who_);
    entry_ = std::move(other.entry_);
    return *this;
}

void PersonHold::Release() {
    // Only marks the entry. The line drops it at the next Settle(), so nobody is moved in the
    // middle of the caller's code.
    if (entry_) entry_->isOver = true;
    entry_ = nullptr;
}

void PersonHold::SetRank(PersonRank rank) {
    // HasThem() follows the new rank at once, the person only at the next Settle().
    if (entry_) entry_->rank = rank;
}

// Asks the line and not with_, so it can be true before the person has arrived or even set out.
bool PersonHold::HasThem() const { return entry_ && who_ && who_->First() == entry_; }

std::vector<PersonHold> SendAway(Thing* owner, const std::vector<Ref<Object>>& people) {
    std::vector<PersonHold> away;
    for (const Ref<Object>& body : people) {
        // The holds live in the returned vector; a caller who lets go of it ends them all.
        if (body) away.emplace_back(owner, body->Get<TownsPerson>(), PersonRank::Cutscene, PersonWish{.isAway = true});
    }
    return away;
}

// --- all of them

/// Once a frame, so that whoever hands somebody on in a moment doesn't send them home in between.
class TownsPeople : public System {
  public:
    void AfterUpdates() override;

  private:
    static constexpr size_t kTurns = 16;  // frames until everybody has looked at the hour again
    size_t frame_ = 0;
};
REGISTER_SYSTEM(TownsPeople, 0);

void TownsPeople::AfterUpdates() {
    ++frame_;
    constexpr float kSeenFrom = 60;  // metres
    Ref<Camera> eye = Camera::Main();
    size_t turn = frame_;
    for (const Ref<TownsPerson>& person : TheWorld().FindAll<TownsPerson>(true)) {
        // Only people without holds, already settled, take turns, as turn++ is reached for them
        // alone. In frame 5 the twelfth of them is due, since 5 + 11 = 16. Everybody else is
        // settled each frame.
        if (person->line_.empty() && !person->with_ && person->home_ != TownsPerson::kUnsettled && turn++ % kTurns != 0) continue;
        person->Settle();
        // atOnce holds for one settling only, for those still waiting in the line too; whoever
        // gets the person later has them walk.
        for (const auto& entry : person->line_) entry->wish.atOnce = false;
    }
    for (const Ref<TownsPerson>& person : TheWorld().FindAll<TownsPerson>()) {
        person->WatchTheWay();
        person->SetShown(!eye || Distance(eye->object()->Position(), person->object()->Position()) < kSeenFrom);
    }
}

Ref<TownsPerson> TownsPerson::Find(const std::string& name) {
    for (const Ref<TownsPerson>& person : TheWorld().FindAll<TownsPerson>(true)) {
        if (person->object()->name == name) return person;
    }
    return {};
}

// --- who has them

std::shared_ptr<PersonHold::Entry> TownsPerson::First() const {
    std::shared_ptr<Entry> first;
    for (const std::shared_ptr<Entry>& entry : line_) {
        // The strict comparison keeps the earlier of equals: in a line of Counter, Quest, Quest
        // the first Quest wins.
        if (entry->Lives() && (!first || entry->rank > first->rank)) first = entry;
    }
    return first;
}

static bool IsRewarded(const std::string& quest) {
    return QuestManager::HasInstance() && QuestManager::Instance()->IsCompletedQuestClaimed(quest);
}

int TownsPerson::PlaceNow() const {
    for (const std::string& disguise : disguises) {
        // While a hold has one of the disguises, this person is nowhere, so the two are not about
        // at the same time.
        if (Ref<TownsPerson> one = Find(disguise); one && one->with_) return kAway;
    }
    auto holds = [](const PersonPlace& place) {
        // A place opens when the reward of `from` is claimed and closes when that of `until` is;
        // an empty name sets no limit on that side.
        return (place.from.empty() || IsRewarded(place.from)) && (place.until.empty() || !IsRewarded(place.until)) && IsNow(place.hours);
    };
    // The first place that holds wins, so the order of the list matters where places overlap. If
    // none does, the person is away.
    auto place = std::ranges::find_if(places, holds);
    return place == places.end() ? kAway : int(place - places.begin());
}

/// A few words in passing are over soon.
bool TownsPerson::IsChatting() const {
    return std::ranges::any_of(object()->GetAllInChildren<QuestDialogScript>(), [](const auto& talk) { return talk->IsPlaying(); });
}

void TownsPerson::Settle() {
    // with_ may still point to an entry dropped here. It shares ownership, so LeaveOff() can read
    // that entry's wish afterwards.
    std::erase_if(line_, [](const auto& entry) { return !entry->Lives(); });
    std::shared_ptr<Entry> first = First();
    if (first) {
        // From Talk upwards a hold breaks into a chat; lower ranks wait for its end and are tried
        // again next frame, as the line isn't empty.
        if (first != with_ && (first->rank >= PersonRank::Talk || !IsChatting())) GoTo(first);
        return;
    }
    // Holds are served during loading, but going home waits until it has finished.
    if (GameManager::HasInstance() && !GameManager::Instance()->isFinishLoading) return;
    int place = PlaceNow();
    // with_ still being set means that the last hold has ended and the person has yet to be sent
    // back.
    if ((with_ || place != home_) && !IsChatting()) GoHome(place);
}

// --- coming and going

/// What they did or offered there is over.
void TownsPerson::LeaveOff() {
    // home_ and with_ say what has to be undone, so they are read first and reset only at the end.
    // A negative home_ is no index and has nothing to put away.
    if (home_ >= 0) {
        const PersonPlace& left = places[size_t(home_)];
        left.things.ActivateDeactivateObjects(false);
        if (left.does) Do({});
    }
    if (with_ && with_->wish.does) Do({});
    if (Ref<Object> words = object()->Find("Small talk")) {
        // A running chat is ended before its object is switched off.
        if (Ref<QuestDialogScript> talk = words->Get<QuestDialogScript>(); talk->IsPlaying()) talk->SkipDialogue();
        words->SetActive(false);
    }
    if (Ref<NPCQuestScript> quests = Get<NPCQuestScript>()) quests->Serve("", "");
    with_ = nullptr;
    home_ = kUnsettled;
    isComing_ = false;
}

/// In place of merely standing.
void TownsPerson::Do(const Asset<AnimationClip>& clip) {
    Ref<Animator> body = object()->GetInChildren<Animator>(true);
    // Four idles are replaced, so the clip shows whichever of them the Animator is playing.
    for (const char* idle : {"Idle", "Idle Shift", "Idle Akimbo", "Idle Baru 1"}) body->ReplaceClip(idle, clip);
}

bool TownsPerson::Walks(const Ref<Object>& to) const {
    constexpr float kWorthIt = 18, kThere = 0.3f;  // metres
    const Vec3 here = object()->Position(), there = to->Position();
    const float way = Distance(here, there);
    Ref<Walker> legs = Get<Walker>();
    // Walking pays only if the player sees the start or the end and the way is between 0.3 and 18
    // metres; otherwise the caller teleports. The route is checked last, when all else allows it.
    return legs && object()->IsActive() && way > kThere && way < kWorthIt && (PlayerSees(here) || PlayerSees(there)) && legs->CanWalk(here, there);
}

void TownsPerson::Walk(const Ref<Object>& to, std::function<void()> arrived) {
    isComing_ = true;
    onTheWay_ = 0;
    Get<NPCControllerScript>()->MoveToTarget(to, {}, [self = Ref(this), arrived = std::move(arrived)] {
        // Cleared before arrived(), which may already start something new. arrived() runs even if
        // the person is gone, so the callbacks passed in check that themselves.
        if (self) self->isComing_ = false;
        arrived();
    });
}

/// Nobody waits for somebody whom they don't see, and not long for others.
void TownsPerson::WatchTheWay() {
    constexpr float kPatience = 12;  // seconds
    if (!isComing_) return;
    Ref<Walker> legs = Get<Walker>();
    onTheWay_ += Time::Delta();
    // The rest of the way is skipped after 12 seconds, or as soon as the player sees neither the
    // person nor the goal.
    if (legs->IsWalking() && (onTheWay_ > kPatience || !(PlayerSees(object()->Position()) || PlayerSees(legs->Target())))) legs->SkipWay();
}

void TownsPerson::GoTo(const std::shared_ptr<Entry>& entry) {
    LeaveOff();
    // Has to follow LeaveOff(), which clears with_ and needs the former entry to end its clip.
    with_ = entry;
    wasHere_ = true;
    // For somebody sent away onThere isn't called.
    if (entry->wish.isAway) return object()->SetActive(false);
    const Ref<Object> place = entry->wish.at;
    auto arrived = [self = Ref(this), entry] {
        // A walk takes time: by its end another hold may have the person, or this one may be over,
        // and then nothing of its wish may start.
        if (!self || self->with_ != entry || !entry->Lives()) return;
        if (entry->wish.does) self->Do(entry->wish.does);
        entry->wish.onThere ? entry->wish.onThere() : self->ChatAsEver();
    };
    Ref<NPCControllerScript> body = Get<NPCControllerScript>();
    if (place && !entry->wish.atOnce && Walks(place)) return Walk(place, arrived);
    object()->SetActive(true);
    if (place) body->TeleportNPC(place, {});
    arrived();
}

void TownsPerson::GoHome(int place) {
    // Done before anything can be put off, so the clip of an ended hold doesn't go on while the
    // person waits to leave.
    if (with_) LeaveOff();
    // True only for the first stay since the person came into being. They may then appear in plain
    // sight, as there is no earlier position to jump from.
    const bool isNew = !std::exchange(wasHere_, true);
    if (place < 0) {
        // home_ stays different from the wanted place, so a later Settle() tries again once nobody
        // is looking.
        if (!isNew && object()->IsActive() && PlayerSees(object()->Position())) return;  // later
        LeaveOff();
        home_ = kAway;
        return object()->SetActive(false);
    }
    const PersonPlace& home = places[size_t(place)];
    if (!spot_) spot_ = TheWorld().Create(object()->name + " at home", object()->Parent());
    spot_->SetPose(home.position, FromEuler({0, home.facing, 0}));
    Ref<NPCControllerScript> body = Get<NPCControllerScript>();
    // Already on the way. home_ is set on arrival only, so Settle() comes by here every frame
    // until then and must not start the walk anew.
    if (isComing_) return;
    auto arrived = [self = Ref(this), place] {
        if (self && !self->with_) self->ArriveHome(place);
    };
    if (!isNew && Walks(spot_)) {
        LeaveOff();
        return Walk(spot_, arrived);
    }
    const bool isSeen = (object()->IsActive() && PlayerSees(object()->Position())) || PlayerSees(home.position);
    // A teleport that would be seen is put off, unless it moves them by 0.3 metres or less.
    if (!isNew && isSeen && Distance(object()->Position(), home.position) > 0.3f) return;  // later
    LeaveOff();
    object()->SetActive(true);
    body->TeleportNPC(spot_, {});
    arrived();
}

void TownsPerson::ArriveHome(int place) {
    // From here on PlaceNow() and home_ agree, and the person goes back to taking turns.
    home_ = place;
    const PersonPlace& home = places[size_t(place)];
    home.things.ActivateDeactivateObjects(true);
    if (home.does) Do(home.does);
    Chat(home);
}

/// Whoever is needed where they stand anyway still has a word for who passes by.
void TownsPerson::ChatAsEver() {
    constexpr float kSamePlace = 1;  // metres
    const int place = PlaceNow();
    // Only the words are offered, without the place's things or clip, and home_ stays unsettled
    // because a hold still has them.
    if (place >= 0 && Distance(places[size_t(place)].position, object()->Position()) < kSamePlace) Chat(places[size_t(place)]);
}

void TownsPerson::Chat(const PersonPlace& home) {
    Ref<Object> chat = object()->Find("Small talk");
    if (!chat || home.says.empty()) return;
    std::vector<MultiNPCCutsceneStuff> talks;
    for (const TextKey& line : home.says) {
        MultiNPCCutsceneDialogue words;
        words.dialogueStringID = line;
        words.speaker = object()->name;
        MultiNPCCutsceneStuff& talk = talks.emplace_back();
        talk.questID = line;
        // Each line becomes a talk of its own with a single piece of dialogue, and has its key as
        // the id.
        talk.fades = false;
        talk.dialogues = {words};
    }
    chat->Get<QuestDialogScript>()->startingQuestMultiNPCCutscenes = std::move(talks);
    chat->SetActive(true);
    chat->Find("Chat")->SetActive(true);  // they may have left in the middle of the last one
}

/// Nobody sees from one end of the street who stands at the other.
void TownsPerson::SetShown(bool isNear) {
    // Only the child is switched, so the person stays active and can go on walking and being
    // settled out of sight.
    if (Ref<Object> body = object()->Find("Body")) body->SetActive(isNear);
}
