/*
 * Runs one ride along a track and settles its prize. LoadRace resets the counters, shows the first
 * gate and one obstacle set, and has the motorcycle spawned with its acceleration off. After
 * StartCountdown, OnUpdate counts down and then times the ride, while the gates report to
 * CheckpointPassed. The last gate stops the clock and picks the medal, and FinishSequence has the
 * scene instance end the race after a short wait.
 */
#include "minigames/racing/MinigameRacingScript.h"

#include "core/sound/AudioManager.h"
#include "engine/Random.h"
#include "engine/Time.h"
#include "engine/Tween.h"
#include "engine/physics/Collider.h"
#include "interaction/building/BuildItem.h"
#include "items/RewardData.h"
#include "minigames/GameFade.h"
#include "minigames/racing/MinigameRacingSceneInstance.h"
#include "minigames/racing/MinigameRacingUIScript.h"
#include "persistence/OfflineDataManager.h"
#include "ui/GameUIScreensManager.h"
#include "ui/PopupTextManager.h"
#include "world/motorcycle/MotorcycleControllerScript.h"
#include "world/motorcycle/MotorcycleManager.h"

DESCRIBE(MinigameRacingRewardClass) { FIELDS(timeLimitMobile, rewards); }
DESCRIBE(MinigameRacingScript) { FIELDS(startPos, checkpointsList, randomObstacles, rewardsList); }
DESCRIBE(MinigameRacingCheckpointScript) {}

// Names just the first thing that is missing. Other code here relies on it: OnUpdate and LoadRace
// index the gates and obstacles without asking whether there are any.
bool MinigameRacingScript::IsSound() const {
    constexpr size_t kMedals = 3;
    const char* missing = rewardsList.size() != kMedals ? "gold, silver and bronze"
                          : checkpointsList.empty()     ? "a gate"
                          : randomObstacles.empty()     ? "obstacles"
                                                        : nullptr;
    if (missing) log::Error("{}: a track needs {}", object()->PathName(), missing);
    return !missing;
}

MinigameRacingUIScript& MinigameRacingScript::Hud() { return *MinigameRacingSceneInstance::Instance()->uiScript; }

// An index that fits no entry hides them all; StopRace uses -1 for that.
static void ShowOnly(const std::vector<Ref<Object>>& all, int index) {
    for (int i = 0; i < int(all.size()); ++i) all[size_t(i)]->SetActive(i == index);
}

void MinigameRacingScript::ShowCheckpoint(int index) { ShowOnly(checkpointsList, index); }

void MinigameRacingScript::LoadRace(const std::string& motorID) {
    if (isRacing) return;
    timer = 0;
    checkpointPassed = placement = 0;
    ShowCheckpoint(0);
    ShowOnly(randomObstacles, Random::Range(0, int(randomObstacles.size())));
    MotorcycleManager::Instance()->SpawnMotor(motorID, false, startPos, [] {
        Ref<MotorcycleManager> motors = MotorcycleManager::Instance();
        motors->ForceInteractPlayerInsideMotor();
        // Seated but unable to accelerate: FinishedCountdown lifts this, so nobody rides off
        // early.
        motors->SpawnedMotor()->accelerationDisabled = true;
    });
    Hud().InitRace(rewardsList);
}

void MinigameRacingScript::StartCountdown() {
    constexpr float kCountdown = 3;
    timer = kCountdown;
    // isRacing is already true during the countdown, so isCountdown has to be asked first wherever
    // the two differ. It also lets ExitRace work before the start.
    isCountdown = isRacing = true;
}

void MinigameRacingScript::FinishedCountdown() {
    isCountdown = false;
    // The same field now counts up, from zero, as the time of the ride.
    timer = 0;
    Hud().Announce("race-go", 2);
    Hud().ShowTimer();
    AudioManager::Instance()->PlaySFX("Count Go");
    if (Ref<MotorcycleControllerScript> motor = MotorcycleManager::Instance()->SpawnedMotor()) motor->accelerationDisabled = false;
}

void MinigameRacingScript::OnUpdate() {
    if (isCountdown) {
        const int before = int(std::ceil(timer));
        timer -= Time::Delta();
        if (timer <= 0) return FinishedCountdown();
        Hud().Count(int(std::ceil(timer)));
        // The sound comes when the number changes: from 2.01 to 1.99 the rounded-up value goes
        // from 3 to 2. The opening 3 is shown without it.
        if (int(std::ceil(timer)) != before) AudioManager::Instance()->PlaySFX("Count");
    } else if (isRacing) {
        timer += Time::Delta();
        Hud().SetTimerText(timer);
        // The index stays in range because CheckpointPassed ends isRacing as soon as the last gate
        // is counted.
        Hud().PointTo(checkpointsList[size_t(checkpointPassed)]);
        // With limits of 30, 45 and 60 seconds, a clock of 30.1 moves placement from 0 to 1, and
        // silver grows. Exactly 30 still counts for gold, as it does when the prize is chosen.
        if (placement < int(rewardsList.size()) && timer > rewardsList[size_t(placement)].timeLimitMobile) {
            Hud().SetSizeScorePanel(++placement);
        }
    }
}

void MinigameRacingCheckpointScript::OnTriggerEnter(Ref<Collider> other) {
    static const int kBall = Layers::Number("MotorSphereRB");
    // Other colliders pass through without counting; only the motorcycle's sphere opens the next
    // gate.
    if (other->object()->Layer() != kBall) return;
    if (Ref<MinigameRacingScript> track = object()->GetInParents<MinigameRacingScript>()) track->CheckpointPassed();
}

void MinigameRacingScript::CheckpointPassed() {
    if (!isRacing || isCountdown) return;
    // Hides the gate just passed and shows the next. After the third of three gates the index is
    // 3, which fits none, so all are hidden.
    ShowCheckpoint(++checkpointPassed);
    AudioManager::Instance()->PlaySFX("Coin");
    if (checkpointPassed < int(checkpointsList.size())) return;
    isRacing = false;
    Hud().PointTo(nullptr);
    // Behind the last gate there may be water.
    if (Ref<MotorcycleControllerScript> motor = MotorcycleManager::Instance()->SpawnedMotor()) motor->stops = true;
    Hud().Announce("race-finish", 3);
    AudioManager::Instance()->PlaySFX("Cheering 3");
    // The first limit that holds wins, so the list must run from the shortest time to the longest.
    // With 30, 45 and 60, a ride of 40 seconds skips gold and takes silver.
    for (const MinigameRacingRewardClass& medal : rewardsList) {
        if (timer > medal.timeLimitMobile) continue;
        Asset<BuildSystem::BuildItem> prize = medal.rewards.GetRandomItem();
        // A draw can come up empty; the empty ID then means no prize, and the race still ends in
        // the usual way.
        return FinishSequence(prize ? prize->ItemID() : "");
    }
    PopupTextManager::Instance()->topPopup->AddNotify("popup-racing-gak-dapet-reward");
    FinishSequence("");
}

void MinigameRacingScript::FinishSequence(const std::string& rewardItemId) {
    const RewardData reward({0, 9999}, RewardTypeEnum::Item, 1, rewardItemId);
    // Received and saved before the wait, so a race that ends otherwise in those three seconds
    // doesn't cost the player the prize. Only the reward screen is left for later.
    if (!rewardItemId.empty()) reward.ReceiveReward(false);
    OfflineDataManager::Instance()->SaveAllData();
    Ref<MinigameRacingSceneInstance> races = MinigameRacingSceneInstance::Instance();
    Tween::Later(races->object(), 3, [races, reward, rewardItemId] {
        if (!races->IsInRace()) return;  // it ended in another way meanwhile
        GameFade::Play(races.Get(), 0.5f, [races, reward, rewardItemId] {
            races->DoneRace();
            if (!rewardItemId.empty()) GameUIScreensManager::Instance()->OpenRewardScreen({reward});
        });
    });
}

// Can be called twice without harm, which happens when a ride is given up: once from ExitRace and
// again from DoneRace.
void MinigameRacingScript::StopRace() {
    Hud().PointTo(nullptr);
    isCountdown = isRacing = false;
    ShowCheckpoint(-1);
}

void MinigameRacingScript::ExitRace() {
    // Past the last gate isRacing is false, so the ride can't be given up while the finish
    // sequence waits.
    if (!isRacing) return;
    // Stops the clock and the gates now, because DoneRace only follows with the fade.
    StopRace();
    GameFade::Play(this, 0.5f, [] { MinigameRacingSceneInstance::Instance()->DoneRace(); });
}
