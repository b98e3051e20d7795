/*
 * Turns held keys and pointer movement into yaw and pitch, then moves the camera's object along
 * its heading, once a frame. Pointer movement isn't multiplied by the frame time, because it is
 * already the distance covered.
 */
#include "interaction/building/BuildWalker.h"

#include <algorithm>

#include "engine/Time.h"
#include "engine/input/Input.h"

namespace BuildSystem {

DESCRIBE(BuildWalker) {
    FIELDS(MoveSpeed, RotSpeed, camAngle, mouseSpeed);
    OPERATIONS(BlockCamera);
}

static float Axis(std::string_view less, std::string_view more) {
    return float(Input::IsHeld(more)) - float(Input::IsHeld(less));
}

void BuildWalker::OnUpdate() {
    Vec2 mouse(0);
    if (!stopCamRotation && !Input::Pointers().empty()) mouse = Input::Pointers()[0].moved * mouseSpeed;
    yaw += Axis("key:Left", "key:Right") * RotSpeed * Time::Delta() + mouse.x;
    pitch = std::clamp(pitch + Axis("key:Up", "key:Down") * RotSpeed * Time::Delta() - mouse.y, -camAngle, camAngle);
    // Yaw alone steers the step, so looking down at 70 degrees neither sinks the camera nor slows
    // it.
    Quat level = FromEuler({0, yaw, 0});
    Vec3 step = level * Vec3(Axis("key:A", "key:D"), 0, Axis("key:S", "key:W"));
    object()->SetPose(object()->Position() + step * MoveSpeed * Time::Delta(), FromEuler({pitch, yaw, 0}));
}

}  // namespace BuildSystem
