// Somebody of the town: there is one of each, templates/people/. They have places of their own for the hours of the day, and
// words for who passes by. Stories, counters and others borrow them with a PersonHold.
//
// Who is seen doesn't vanish: they walk when it isn't far, and else wait until nobody looks. Those far away cost nothing.
#pragma once

#include "characters/PersonHold.h"
#include "core/language/TextKey.h"
#include "core/objects/ObjectsToActivateDeactivate.h"
#include "engine/Asset.h"
#include "engine/Math.h"
#include "quests/QuestAvailableTime.h"

namespace engine {
class AnimationClip;
}

/// Where somebody is when nobody needs them.
struct PersonPlace {
    RECORD(PersonPlace);
    std::string from, until;  ///< quests: from the reward of the one on, until that of the other. Empty: always
    QuestAvailableTime hours = QuestAvailableTime::AllTheTime;
    Vec3 position{0};
    float facing = 0;                ///< degrees
    std::vector<TextKey> says;       ///< one of them at a time
    Asset<AnimationClip> does;       ///< in place of merely standing
    ObjectsToActivateDeactivate things;  ///< of theirs, while they are there
};

class TownsPerson : public Component {
    COMPONENT(TownsPerson, Component);

  public:
    std::vector<PersonPlace> places;     ///< the first that holds now; else they are away
    std::vector<std::string> disguises;  ///< as whom they are in stories: they aren't at home then

    /// Absent when nobody has this name.
    static Ref<TownsPerson> Find(const std::string& name);

    /// Goes to whoever needs them most now. Happens by itself once a frame.
    void Settle();

  private:
    friend class PersonHold;
    friend class TownsPeople;
    using Entry = PersonHold::Entry;

    std::shared_ptr<Entry> First() const;
    int PlaceNow() const;  ///< kAway when there is none
    void GoTo(const std::shared_ptr<Entry>& entry);
    void GoHome(int place);
    void LeaveOff();
    void ArriveHome(int place);
    void Chat(const PersonPlace& home);
    void ChatAsEver();
    void Do(const Asset<AnimationClip>& clip);
    void Walk(const Ref<Object>& to, std::function<void()> arrived);
    bool Walks(const Ref<Object>& to) const;
    bool IsChatting() const;
    void WatchTheWay();
    void SetShown(bool isNear);

    static constexpr int kAway = -1, kUnsettled = -2;
    std::vector<std::shared_ptr<Entry>> line_;  ///< who wants them
    std::shared_ptr<Entry> with_;               ///< who has them
    int home_ = kUnsettled;                     ///< of their places, when nobody has them
    Ref<Object> spot_;                          ///< stands in that place
    bool isComing_ = false;                     ///< to the place of the one or the other
    float onTheWay_ = 0;                        ///< seconds that they have walked
    bool wasHere_ = false;                      ///< has been settled once
};
