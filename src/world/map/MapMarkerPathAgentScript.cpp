/*
 * Sends an agent over the navigation mesh ahead of the player while particle emitters draw the
 * trail. StartShowingDirection looks for a goal that can be walked to; Begin then picks the
 * effect, warps the agent to the player, sets it walking and decides whether sparks are due.
 * OnUpdate repeats search and warp for quests and for targets that move. The field target is
 * shared by the walking routine, the warp and the measuring of the way, so it is set before they
 * run. While isLookingFor is set there is no goal yet, and the timer serves the search alone.
 */
#include "world/map/MapMarkerPathAgentScript.h"

#include "engine/Time.h"
#include "engine/navigation/NavAgent.h"
#include "engine/physics/Layers.h"
#include "engine/physics/Physics.h"
#include "engine/render/ParticleEmitter.h"
#include "game/GameInputManager.h"
#include "player/PlayerScript.h"
#include "player/controller/Player.h"
#include "quests/QuestManager.h"
#include "quests/QuestMarkableListScript.h"
#include "quests/QuestNPC.h"
#include "story/StoryReferenceManager.h"

DESCRIBE(MapMarkerPathAgentScript) {
    FIELDS(nmAgent, particleParent, movingTrail, laidTrail, continousSetDestinationDelay, restartFromPlayerDelay,
           restartInFrontOfPlayerDistance, restartInFrontOfPlayerMinDistance, minDistToTargetToShowMarker);
}

static Ref<Object> Walker() { return Ref<Object>(PlayerScript::Instance()->playerMovementScript->object()); }

/// What one stands on there: tables and beds can be walked on too, but no way leads down from them.
static Vec3 Floor(Vec3 point) {
    // The ray starts half a metre above the point and is 3 metres long, so it finds ground down to
    // 2.5 metres below. Without a hit the point itself is used.
    constexpr float kAbove = 0.5f, kBelow = 3;  // metres
    Hit floor = Physics::CastRay(point + kUp * kAbove, -kUp, kBelow, {layer::kDefault});
    return floor ? floor.point : point;
}

std::optional<Vec3> MapMarkerPathAgentScript::GetPosOnNavMesh(Vec3 point) {
    constexpr float kWithin = 10;  // metres
    return Navigation::Sample(Floor(point), kWithin);
}

NavPath MapMarkerPathAgentScript::PathFromPlayer(Vec3 to) const {
    std::optional<Vec3> from = GetPosOnNavMesh(Walker()->Position());
    return from ? Navigation::FindPath(*from, to, nmAgent->areas) : NavPath();
}

static Ref<Object> OfStories(QuestMarkableIDEnum target) {
    return StoryReferenceManager::HasInstance() ? StoryReferenceManager::Instance()->GetMarkablePos(target) : nullptr;
}

// Tries the story's goal, then the quest's spots, then its markables in the active scene, and
// takes the first with a complete path from the player. When none has one, the goal is still
// returned if it lies near the mesh. An unknown quest gives none.
std::optional<Vec3> MapMarkerPathAgentScript::GetQuestTargetMarkable() const {
    const QuestNPC* quest = QuestManager::Instance()->GetQuestNPC(targetedQuest);
    if (!quest) return std::nullopt;
    std::optional<Vec3> goalPoint;  // a gate that has just been opened is no way yet: then it leads up to there
    if (Ref<Object> goal = StoryReferenceManager::GoalOf(targetedQuest)) {
        goalPoint = GetPosOnNavMesh(goal->Position());
        if (goalPoint && PathFromPlayer(*goalPoint).IsComplete()) return goalPoint;
    }
    for (const Ref<Object>& spot : StoryReferenceManager::SpotsOf(targetedQuest)) {  // down the ladder it isn't the ladder
        std::optional<Vec3> point = GetPosOnNavMesh(spot->Position());
        if (point && PathFromPlayer(*point).IsComplete()) return point;
    }
    if (!QuestMarkableListScript::HasInstance()) return goalPoint;
    for (const QuestMarkableContainer& markable : quest->markableList) {
        if (markable.sceneLocation != TheWorld().ActiveScene().name) continue;
        // A place that the stories supply goes before the one in the scene's own list.
        Ref<Object> place = OfStories(markable.markableTargetIDEnum);
        if (!place) place = QuestMarkableListScript::Instance()->GetMarkablePos(markable.markableTargetIDEnum);
        if (!place) continue;
        std::optional<Vec3> point = GetPosOnNavMesh(place->Position());
        if (point && PathFromPlayer(*point).IsComplete()) return point;
    }
    return goalPoint;
}

void MapMarkerPathAgentScript::StartShowingDirection(const QuestNPC& questNPC, bool isMoving) {
    targetedQuest = questNPC.QuestID;
    if (std::optional<Vec3> found = GetQuestTargetMarkable()) return Begin(*found, isMoving);
    // Whoever it leads to may be on the way, or a story not yet begun: it looks again.
    object()->SetActive(true);
    isTargetMoving = isMoving;
    // The first new search comes one second from now, in OnUpdate. Until it succeeds HasTarget()
    // is false, so that the map shows no goal from an earlier trail.
    timer = 0;
    isLookingFor = true;
    SetParticles(false);
}

// The emptied quest id is what makes OnUpdate follow the transform. If there is no ground near it,
// no trail is begun.
void MapMarkerPathAgentScript::StartShowingDirection(Ref<Object> transform, bool isMoving) {
    targetedTransform = transform;
    targetedQuest.clear();
    if (std::optional<Vec3> found = GetPosOnNavMesh(transform->Position())) Begin(*found, isMoving);
}

void MapMarkerPathAgentScript::Begin(Vec3 to, bool isMoving) {
    object()->SetActive(true);
    isTargetMoving = isMoving;
    timer = 0;
    isLookingFor = false;
    SetParticles(false);
    for (const Ref<ParticleEmitter>& particles : particleParent->GetAllInChildren<ParticleEmitter>(true)) {
        particles->effect = isMoving ? movingTrail : laidTrail;
        // Sparks of the former trail would otherwise linger beside the new one, and those of a
        // laid trail last long.
        particles->Clear();
    }
    // Has to come before WarpToPlayer, which checks whether this point can be reached from the
    // spot in front of the player.
    target = to;
    WarpToPlayer();
    SetDestination(to);
    DecideTrail();
}

void MapMarkerPathAgentScript::StopShowingDirection() {
    SetParticles(false);
    setDestinationRoutine.Stop();
    nmAgent->SetEnabled(false);
    targetedQuest.clear();
    isLookingFor = false;
    object()->SetActive(false);
}

void MapMarkerPathAgentScript::SetDestination(Vec3 point) {
    target = point;
    // Two routines at once would both keep giving orders to the agent.
    setDestinationRoutine.Stop();
    setDestinationRoutine = StartRoutine(KeepWalking());
}

Routine MapMarkerPathAgentScript::KeepWalking() {
    while (true) {
        // Reads the field anew in each round, so OnUpdate can move the target without starting the
        // routine again.
        nmAgent->SetDestination(target);
        co_await Seconds(continousSetDestinationDelay);
    }
}

void MapMarkerPathAgentScript::WarpToPlayer() {
    Ref<Object> player = Walker();
    float ahead = restartInFrontOfPlayerDistance;
    if (Hit hit = PlayerScript::Instance()->GetRaycastHitInFrontOfPlayer(ahead, false)) {
        Vec3 way = hit.point - player->Position();
        // A wall 2 metres ahead, measured level, lets the trail begin 1.5 metres ahead. At 0.3
        // metres the difference is negative and becomes 0, which is where the player stands.
        ahead = std::max(Length({way.x, 0, way.z}) - restartInFrontOfPlayerMinDistance, 0.f);
    }
    // OnUpdate switches the agent off on arrival, so it has to be switched on again before each
    // warp.
    nmAgent->SetEnabled(true);
    std::optional<Vec3> start = GetPosOnNavMesh(player->Position() + player->Forward() * ahead);
    // The spot ahead may lie across a gap or behind a fence. It is taken only if a complete path
    // leads from it to the target; otherwise the trail begins on the floor below the player.
    if (start && Navigation::FindPath(*start, target, nmAgent->areas).IsComplete()) {
        nmAgent->Warp(*start);
    } else {
        nmAgent->Warp(Floor(player->Position()));
    }
}

void MapMarkerPathAgentScript::DecideTrail() {
    const QuestNPC* quest = targetedQuest.empty() ? nullptr : QuestManager::Instance()->GetQuestNPC(targetedQuest);
    NavPath path = PathFromPlayer(target);
    // Measured from the player and not from the agent, which is ahead. A way of 4.9 metres gets no
    // trail and one of 5 does; if there is no path to measure, it counts as far. A quest must also
    // be at its available time.
    bool isFar = path.status == NavPath::Status::None || path.Length() >= minDistToTargetToShowMarker;
    SetParticles(isFar && (!quest || quest->IsQuestAvailableTime()));
}

void MapMarkerPathAgentScript::SetParticles(bool isEmitting) {
    for (const Ref<ParticleEmitter>& particles : particleParent->GetAllInChildren<ParticleEmitter>(true)) {
        isEmitting ? particles->Play() : particles->Stop();
    }
}

bool MapMarkerPathAgentScript::IsTrailShown() const {
    // One emitter can speak for the others because SetParticles switches them together.
    Ref<ParticleEmitter> first = particleParent->GetInChildren<ParticleEmitter>();
    return first && first->IsPlaying();
}

void MapMarkerPathAgentScript::OnUpdate() {
    Ref<GameInputManager> modes = GameInputManager::Instance();
    particleParent->SetActive(!isHidden && !modes->IsInDialogueCutscene() && !modes->IsInTimelineCutscene());  // nothing flies through the picture
    if (nmAgent->HasArrived()) {
        nmAgent->SetEnabled(false);  // people would go round somebody who stands there
        // A laid trail is complete now. One that moves goes on until the timer starts it again at
        // the player.
        if (!isTargetMoving) SetParticles(false);
    }
    constexpr float kLookAgain = 1;  // second
    timer += Time::Delta();
    if (timer < (isLookingFor ? kLookAgain : restartFromPlayerDelay)) return;
    timer = 0;
    std::optional<Vec3> found;
    if (!targetedQuest.empty()) {
        found = GetQuestTargetMarkable();  // when there is none now, it walks on to where the target was last
        // Begin is needed here and not just a warp: the search left the effect unset and the
        // walking routine unstarted.
        if (found && isLookingFor) return Begin(*found, isTargetMoving);
    } else if (isTargetMoving && targetedTransform) {
        found = GetPosOnNavMesh(targetedTransform->Position());
    }
    // A trail laid to a marked point ends here each time, since nothing above looks for a new
    // target. That is why it isn't drawn again from the player.
    if (!found) return;
    target = *found;
    SetParticles(false);
    WarpToPlayer();
    // Given at once, since the routine may not repeat the order for another half second.
    nmAgent->SetDestination(target);
    DecideTrail();
}
