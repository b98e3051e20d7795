/*
 * Drives vehicles round a closed line of points. OnStarted measures the round and spreads the
 * vehicles over it. OnUpdate hides or shows each one, looks at the street before it, adjusts its
 * speed and advances its distance along the round, which Place turns into a pose. drives and
 * vehicles share their indices, so vehicles mustn't grow after the start.
 */
#include "world/traffic/Traffic.h"

#include <algorithm>

#include "core/sound/AudioManager.h"
#include "engine/Time.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Layers.h"
#include "engine/physics/Physics.h"
#include "game/GameInputManager.h"
#include "minigames/racing/MinigameRacingSceneInstance.h"
#include "player/PlayerScript.h"

DESCRIBE(Traffic) { FIELDS(way, vehicles, speed, size); }

void Traffic::OnStarted() {
    for (const Object* point : way->Children()) points.push_back(point->Position());
    for (size_t i = 0; i < points.size(); ++i) length += Distance(points[i], points[(i + 1) % points.size()]);
    drives.resize(vehicles.size());
    for (size_t i = 0; i < vehicles.size(); ++i) {
        // Four vehicles on a round of 100 m begin at 12.5, 37.5, 62.5 and 87.5 m.
        drives[i].along = length * (float(i) + 0.5f) / float(vehicles.size());
        Place(i);
    }
}

Vec3 Traffic::PointAt(float along) const {
    // fmod keeps the sign of its first operand, so length is added first: on 100 m, a rear axle at
    // -1.3 becomes 98.7.
    along = std::fmod(along + length, length);
    for (size_t i = 0; i < points.size(); ++i) {
        Vec3 from = points[i], to = points[(i + 1) % points.size()];
        float part = Distance(from, to);
        // The lower bound prevents a division by zero when two points coincide.
        if (along <= part) return Lerp(from, to, along / std::max(part, 0.001f));
        along -= part;
    }
    return points.front();
}

/// Both axles are on the way, which is what lets it go round corners as cars do.
void Traffic::Place(size_t vehicle) {
    const float axle = size.z * 0.32f;
    Vec3 front = PointAt(drives[vehicle].along + axle), back = PointAt(drives[vehicle].along - axle);
    vehicles[vehicle]->SetPose((front + back) * 0.5f, LookRotation(front - back));
}

bool Traffic::IsFree(const Object& vehicle, float ahead) const {
    const LayerMask all = LayerMask::Named({"Default", "Player", "CustAndPed", "MotorSphereRB", "Pickables", "Placeable"});
    constexpr float kOverStreet = 0.45f;  // metres: kerbs and what lies flat don't count
    // The box covers the vehicle's own place as well as the way ahead. With a length of 4.2 m and
    // 1.2 m ahead it is 5.4 m long and its centre lies 0.6 m forward; with 0 ahead it is just the
    // vehicle's place.
    Vec3 middle = vehicle.Position() + vehicle.Forward() * (ahead / 2) + kUp * (kOverStreet + size.y / 2);
    auto there = Physics::OverlapBox(middle, {size.x, size.y, size.z + ahead}, vehicle.Rotation(), all);
    return std::ranges::all_of(there, [&](const Ref<Collider>& one) { return one->object()->IsChildOf(&vehicle); });
}

bool Traffic::IsStreetTaken() const {
    return GameInputManager::Instance()->IsInTimelineCutscene() || MinigameRacingSceneInstance::Race();
}

void Traffic::OnUpdate() {
    constexpr float kGap = 1.2f, kThinks = 0.7f;       // metres; seconds of way to stop in
    constexpr float kBrakes = 9, kAccelerates = 2;     // metres a second, each second
    constexpr float kPatience = 4;                     // seconds to the horn
    const bool isTaken = IsStreetTaken();
    for (size_t i = 0; i < vehicles.size(); ++i) {
        Object& vehicle = *vehicles[i];
        Drive& drive = drives[i];
        if (!vehicle.IsActiveSelf()) {
            // A hidden vehicle returns where it left, with its old speed, once nothing stands in
            // its place.
            if (!isTaken && IsFree(vehicle, 0)) vehicle.SetActive(true);
            continue;
        }
        if (isTaken) {
            vehicle.SetActive(false);
            continue;
        }
        // At 5 m/s it looks 1.2 + 5 * 0.7 = 4.7 m ahead, while braking at 9 m/s² takes about 1.4
        // m. In a dialogue every street counts as blocked, so the cars brake to a halt.
        const bool isFree = IsFree(vehicle, kGap + drive.speed * kThinks) && !GameInputManager::Instance()->IsInDialogueCutscene();
        drive.speed = MoveTowards(drive.speed, isFree ? speed : 0, (isFree ? kAccelerates : kBrakes) * Time::Delta());
        drive.waits = isFree ? 0 : drive.waits + Time::Delta();
        if (drive.waits > kPatience) {
            // Counting from -4 makes the next horn take 8 seconds of further waiting instead of 4;
            // a free street sets it back to 0.
            drive.waits = -kPatience;
            constexpr float kNear = 9;  // metres: nobody hoots at a parked motorcycle for ever
            const bool isPlayerThere = Distance(PlayerScript::Instance()->object()->Position(), vehicle.Position()) < kNear;
            if (isPlayerThere) AudioManager::Instance()->PlaySFXAtPoint("Horn", vehicle.Position());
        }
        if (drive.speed <= 0) continue;
        drive.along = std::fmod(drive.along + drive.speed * Time::Delta(), length);
        Place(i);
    }
}
