/*
 * Keeps the state flags that events share, and turns them into a line of text for the save and
 * back. Starting sets eventActive; clearing and completing are separate ends, and neither reports
 * by itself. A derived event calls ReportEnd from the end that counts for it, which tells the
 * scheduler and the event groups, where they exist.
 */
#include "events/EventBaseClass.h"

#include "core/CoreExtension.h"
#include "core/SavedFields.h"
#include "events/EventGroupManager.h"
#include "events/EventManager.h"
#include "quests/QuestManager.h"
#include "ui/PopupTextManager.h"

namespace SorvendaStudio::Event {

DESCRIBE(EventBaseClass) {
    FIELDS(eventID, NPCPrefab, clearOnInteract);
}

bool EventBaseClass::IsAwaited() const { return QuestManager::IsAwaited(eventID); }

void EventBaseClass::InitializeEvent() {
    eventActive = true;
    eventStart = eventComplete = false;
}

void EventBaseClass::EventCleared() {
    eventActive = eventStart = false;
}

void EventBaseClass::EventComplete() {
    // eventActive stays set here; only EventCleared takes it back.
    eventStart = false;
    eventComplete = true;
}

void EventBaseClass::DespawnNPC(const Ref<Object>& npc) { ::Destroy(npc); }

void EventBaseClass::ReportEnd() {
    if (EventManager::HasInstance()) EventManager::Instance()->FinishEvent(eventID);
    if (EventGroupManager::HasInstance()) EventGroupManager::Instance()->EventCleared(eventID);
}

void EventBaseClass::TellLoss(const std::string& textID, const std::string& what) {
    constexpr float kSeconds = 4;
    PopupTextManager::Instance()->topPopup->AddNotify(textID, "", true, {}, kSeconds, {{"{item}", what}});
}

void EventBaseClass::WithdrawNotice(PermanentNotifyID notice) {
    if (PopupTextManager::HasInstance()) PopupTextManager::Instance()->leftPopup->RemoveNotify(notice);
}

std::string EventBaseClass::SaveEventPropertyData() const {
    auto word = [](bool flag) { return flag ? "True" : "False"; };
    // The order is fixed, as loading reads by position: an event "x" that is active but not yet
    // visible gives "x|True|False|False".
    return fmt::format("{}|{}|{}|{}", eventID, word(eventActive), word(eventStart), word(eventComplete));
}

void EventBaseClass::LoadEventPropertyData(const std::string& data) {
    std::vector<std::string> fields = SavedFields(data);
    // Too few fields leave the whole state as it was. Further ones are ignored here, which leaves
    // room for those of derived events.
    if (fields.size() < 4) return;
    auto read = [](std::string word, bool& flag) {
        // Lower case makes "True" and "true" equal. The unsigned char is needed because
        // std::tolower is undefined for negative values.
        std::ranges::transform(word, word.begin(), [](unsigned char c) { return char(std::tolower(c)); });
        if (word == "true" || word == "false") flag = word == "true";
    };
    read(fields[1], eventActive);
    read(fields[2], eventStart);
    read(fields[3], eventComplete);
}

bool EventBaseClass::IsThisActiveEvent(const std::string& savedString) const {
    // The whole first field must match, so the ID "x" doesn't claim a line that begins with "x2|".
    return !savedString.empty() && SavedFields(savedString)[0] == eventID;
}

Asset<Template> EventBaseClass::GetNPCPrefab() const {
    // The empty list is handled here, so a random item is asked for only when there is one.
    return NPCPrefab.empty() ? Asset<Template>() : CoreExtension::GetRandomItem(NPCPrefab);
}

}  // namespace SorvendaStudio::Event
