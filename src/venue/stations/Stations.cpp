/*
 * Describes the stations as data: each constructor hands LanoraTableScript a recipe of parts with
 * their icons and traits, and the deeds that go with the station. The other classes end there,
 * while the PC also finds its tower, swaps its screens when hacked, and treats customers and
 * rejected bills differently while IsEasy() holds.
 */
#include "venue/stations/Stations.h"

#include "quests/QuestManager.h"
#include "venue/LanoraManager.h"
#include "venue/stations/PCParts.h"

DESCRIBE(PCTableScript) {}
DESCRIBE(ConsoleTableScript) {}
DESCRIBE(VRTableScript) {}
DESCRIBE(ArcadeMachineScript) {}
DESCRIBE(SmartphoneTableScript) {
    FIELDS(OnSmartphoneScreenChangeState);
}

using enum PCPartTypeEnum;

// A recipe that names no deed keeps the default for it: the PC sets neither, VR only the played
// one.
static const Deed kConsoleBuilt("console-built");
static const Deed kConsolePlayed("guest-at-console");
static const Deed kVrPlayed("guest-at-vr");
static const Deed kArcadeBuilt("arcade-built");
static const Deed kArcadePlayed("guest-at-arcade");
static const Deed kSmartphoneBuilt("smartphone-built");
static const Deed kSmartphonePlayed("guest-at-smartphone");

// Icon numbers don't follow the list: after the mouse's 4 come 7, 6 and 5. A part that moves in
// the list takes its number along. Designated initialisers must stay in the order in which the
// members are declared, so new ones can't just go at the end.
PCTableScript::PCTableScript()
    : LanoraTableScript(StationKind::PC,
                        {.parts = {{.type = PcChair, .icon = 0, .isLow = true, .isSeat = true},
                                   {.type = PcTower, .icon = 1, .mustWork = true},
                                   {.type = PcMonitor, .icon = 2},
                                   {.type = PcKeyboard, .icon = 3},
                                   {.type = PcMouse, .icon = 4},
                                   {.type = PcDeskmat, .icon = 7, .required = false},
                                   {.type = PcHeadset, .icon = 6, .required = false, .worn = Worn::OnHead},
                                   {.type = PcSpeaker, .icon = 5, .required = false}},
                         .easyInTutorial = true}) {}

ConsoleTableScript::ConsoleTableScript()
    : LanoraTableScript(StationKind::Console,
                        {.parts = {{.type = ConsoleChair, .icon = 0, .isLow = true, .isSeat = true},
                                   {.type = ConsoleTv, .icon = 1},
                                   {.type = ConsoleController, .icon = 3, .worn = Worn::InRightHand},
                                   {.type = ConsoleConsole, .icon = 2}},
                         .built = kConsoleBuilt,
                         .played = kConsolePlayed}) {}

// The tower is the same part type as the PC's, but here it isn't marked mustWork. The mat plays
// the part that the chair has elsewhere: low, and the seat.
VRTableScript::VRTableScript()
    : LanoraTableScript(StationKind::VR,
                        {.parts = {{.type = VrMat, .icon = 0, .isLow = true, .isSeat = true},
                                   {.type = PcTower, .icon = 3},
                                   {.type = VrController, .icon = 1, .worn = Worn::InBothHands},
                                   {.type = VrHeadset, .icon = 2, .worn = Worn::OnHead}},
                         .played = kVrPlayed}) {}

ArcadeMachineScript::ArcadeMachineScript()
    : LanoraTableScript(StationKind::Arcade, {.built = kArcadeBuilt, .played = kArcadePlayed}) {}

SmartphoneTableScript::SmartphoneTableScript()
    : LanoraTableScript(StationKind::Smartphone,
                        {.parts = {{.type = SmartphoneSmartphone, .icon = 0, .worn = Worn::InRightHand},
                                   {.type = SmartphoneCharger, .icon = 1, .isLow = true}},
                         .built = kSmartphoneBuilt,
                         .played = kSmartphonePlayed,
                         .easyInTutorial = true}) {}

// --- what only the PC does ---

Ref<PCPartTowerScript> PCTableScript::GetTowerBeingUsed() const {
    return Parts(PcTower).LastBest().As<PCPartTowerScript>();
}

void PCTableScript::SetMonitorHacked() {
    SetScreens({LanoraManager::Instance()->pcBeingHackedMat});
}

// Nothing remembers what was shown before the hack; the screens get the manager's current in-use
// set.
void PCTableScript::ReturnMonitorHackedToNormal() {
    SetScreens(LanoraManager::Instance()->monitor.inUse);
}

/// After its first billing the tutorial wants the player elsewhere.
bool PCTableScript::MayCallCustomer() const {
    // Only an easy station between the two quests gets false: before the reward of Story0-10 is
    // claimed customers may come, then not, and once that of Story0-14 is claimed they may again.
    const QuestManager& quests = *QuestManager::Instance();
    return !IsEasy() || !quests.IsCompletedQuestClaimed("Story0-10") || quests.IsCompletedQuestClaimed("Story0-14");
}

void PCTableScript::RejectBilling() {
    // At an easy station the rejection stops here and the base class never runs its part.
    if (!IsEasy()) LanoraTableScript::RejectBilling();
}
