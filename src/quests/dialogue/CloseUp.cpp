#include "quests/dialogue/CloseUp.h"

#include "engine/animation/VirtualCamera.h"
#include "engine/physics/Physics.h"
#include "engine/render/Light.h"
#include "events/DayNightManager.h"
#include "quests/dialogue/ClearView.h"
#include "player/PlayerScript.h"

namespace {

// For a head of the usual size; smaller people are seen from nearer.
constexpr float kDistance = 2.1f, kAbove = 0.12f;  // metres from the face
constexpr float kFace = 0.2f;                      // above the neck
constexpr float kBelowFace = 0.22f;                // where the view points: the box with the words is below
constexpr float kFieldOfView = 36;                 // degrees
constexpr float kPastSpeaker = 0.45f;  // metres around the head in which nothing counts as in the way
constexpr Color kLampColor{1, 0.86f, 0.68f};  // by night a face has a little light of its own
constexpr float kLampReach = 4.5f;            // metres
constexpr float kSides[] = {18, -18, 36, -36, 0, 56, -56, 80, -80};  // degrees, the best first

Vec3 TowardsPlayer(const Object& head) {
    Vec3 way = head.Forward();
    if (PlayerScript::HasInstance()) {
        Vec3 toPlayer = PlayerScript::Instance()->object()->Position() - head.Position();
        toPlayer.y = 0;
        if (glm::length(toPlayer) > 0.3f) way = toPlayer;
    }
    way.y = 0;
    return glm::length(way) > 1e-3f ? glm::normalize(way) : kForward;
}

}  // namespace

void CloseUp::Show(Object& head, std::vector<Ref<Object>> cast) {
    if (!camera_) {
        Ref<Object> made = TheWorld().Create("Cam Cutscene Cut");
        made->SetActive(false);
        camera_ = made->Add<VirtualCamera>();
        camera_->fieldOfView = kFieldOfView;
        camera_->handheld.angle = 0.4f;
        made->Add<ClearView>();
        Ref<Light> lamp = made->Add<Light>();
        lamp->kind = Light::Kind::Point;
        lamp->color = kLampColor;
        lamp->range = kLampReach;
        lamp->intensity = 0.9f;
        lamp->shadows = false;
        lamp->always = true;
    }
    bool isNight = DayNightManager::HasInstance() && DayNightManager::Instance()->currTimeDay == TimeDay::Night;
    camera_->Get<Light>()->SetEnabled(isNight);
    float size = head.WorldScale().y;
    Vec3 middle = head.Position() + kUp * kFace * size;
    Vec3 way = TowardsPlayer(head), best(0);
    float farthest = -1;
    LayerMask seen = LayerMask::All().Without({layer::kPlayer, layer::kHeld, layer::kGhost});
    for (float side : kSides) {
        Vec3 direction = glm::angleAxis(glm::radians(side), kUp) * way;
        Vec3 place = middle + (direction * kDistance + kUp * kAbove) * size;
        Vec3 from = middle + direction * kPastSpeaker * size;
        Hit hit = Physics::CastSphere(from, 0.12f, place - from, glm::length(place - from), seen);
        float free = hit ? hit.distance : kDistance;
        if (free <= farthest + 0.01f) continue;
        farthest = free;
        best = hit ? from + glm::normalize(place - from) * hit.distance : place;
        if (!hit) break;
    }
    Ref<Object> stand = camera_->object();
    stand->SetActive(false);
    stand->SetPosition(best);
    stand->LookAt(middle - kUp * kBelowFace * size);
    stand->Get<ClearView>()->speaker = Ref<Object>(&head);
    stand->Get<ClearView>()->cast = std::move(cast);
    stand->SetActive(true);
}

void CloseUp::End() {
    if (camera_) camera_->object()->SetActive(false);
}
