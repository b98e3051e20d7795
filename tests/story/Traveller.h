// Somebody who plays the whole game with keys and taps: walks where the trail leads, round corners and up ladders, uses what
// lies before them, reads what opens, fights, sleeps, and serves guests when money is short. Knows nothing that the screen
// doesn't tell: the followed quest, its task, and where it points.
#pragma once

#include <ranges>

#include "combat/Fighter.h"
#include "core/objects/ButtonWithSound.h"
#include "core/scenes/TeleportPlayerScript.h"
#include "engine/navigation/Navigation.h"
#include "engine/ui/Control.h"
#include "engine/ui/UiSystem.h"
#include "engine/ui/Rect.h"
#include "interaction/InteractionButtonManager.h"
#include "interaction/TriggerEventBaseClass.h"
#include "interaction/tools/TargetInteractablePickableBaseClass.h"
#include "items/InventoryManager.h"
#include "engine/physics/Physics.h"
#include "persistence/OfflineDataManager.h"
#include "player/PlayerInteractScript.h"
#include "quests/WhereToGet.h"
#include "story/StoryWorld.h"
#include "ui/dialogue/DialogueSceneInstance.h"
#include "world/map/MapScreenScript.h"

class Traveller : public StoryWorld {
  protected:
    // --- eyes and hands
    /// Also when something opens meanwhile: it is read.
    void Live(float seconds) {
        RunUntil([&] { return Attend(), false; }, seconds);
    }
    template <class Condition>
    bool LiveUntil(Condition holds, float atMostSeconds) {
        return RunUntil([&] { return Attend(), holds(); }, atMostSeconds);
    }
    bool IsFree() const { return PlayerScript::Instance()->CanMove() && !GameUIScreensManager::Instance()->IsScreenOpen() && !PlayerHold::IsHeld(kHud); }
    // The player's position lies 0.93 above the ground, while paths and places are measured on it.
    Vec3 Feet() const { return PlayerScript::Instance()->object()->Position() - Vec3(0, 0.93f, 0); }

    /// A control that a finger reaches now, by the end of its path.
    Ref<Object> OnScreen(const std::string& path) {
        // For Window/OK the name is OK. Without a slash rfind gives npos, and npos + 1 is 0, so
        // the whole path is taken as the name.
        const std::string name = path.substr(path.rfind('/') + 1);
        for (const Ref<Control>& control : world().FindAll<Control>()) {
            if (control->object()->name != name || !control->object()->PathName().ends_with(path) || !control->IsInteractable()) continue;
            return Ref<Object>(control->object());
        }
        return {};
    }
    bool Touch(const std::string& path) {
        Ref<Object> control = OnScreen(path);
        if (!control || !Ui::Tap(control)) return false;
        Frame(30);
        return true;
    }

    void CloseAll() {
        for (int i = 0; i < 6 && GameUIScreensManager::Instance()->IsScreenOpen(); ++i) {
            Input::Press("Menu");
            Frame(40);
        }
    }
    /// What keeps the player from going on.
    std::string Why() {
        std::string why;
        if (Ref<GameUIScreensManager> screens = GameUIScreensManager::Instance(); screens->IsScreenOpen()) why += " a screen;";
        if (DialogueSceneInstance::HasInstance() && DialogueSceneInstance::Instance()->IsDialogueActive()) why += " a talk;";
        // Prints the bit itself, so a hold on part 3 shows as 8.
        for (int part = 0; part < 10; ++part) why += PlayerHold::IsHeld(1u << part) ? " " + std::to_string(1 << part) : "";
        for (const Ref<Control>& control : world().FindAll<Control>()) {
            if (control->IsInteractable() && why.size() < 1500) why += "\n        " + control->object()->PathName();
        }
        return why;
    }

    /// Whatever wants an answer before one can go on gets the friendliest one.
    void Attend() {
        // Looks only on every 20th call and gives at most one answer per look, so the screen has
        // time to change before the next.
        if (++sinceLook_ < 20) return;
        sinceLook_ = 0;
        if (DialogueSceneInstance::HasInstance() && DialogueSceneInstance::Instance()->IsDialogueActive()) return Input::Press("Talk On");
        if (IsFree()) return void(stuck_ = 0);
        if (Ref<Object> answer = OnScreen(refuses_ ? "Answer 2" : "Answer 1"); answer && Ui::Tap(answer)) return;
        for (const char* button : {"Window/OK", "Turn/On", "Container/Claim", "Window/Wake", "Continue", "Buttons/OK", "Buttons/Yes"}) {
            if (Ref<Object> control = OnScreen(button); control && Ui::Tap(control)) return;
        }
        // Reached only when there was nothing to tap. On every 20th such look, some 400 calls,
        // Menu is pressed to get out of a screen that none of these buttons closes; being free
        // sets the count back.
        if (++stuck_ % 20 == 0 && GameUIScreensManager::Instance()->IsScreenOpen()) Input::Press("Menu");
    }

    // --- feet
    void LookAt(Vec3 at) { Fighter::LookAt(Camera::Main()->object()->Position(), at); }
    void StandStill() {
        Input::SetAxis("Movement", Vec2(0));
        Input::SetAxis("Mouse Look", Vec2(0));
        Input::Release("Sprint");
    }
    /// Paths are made without people. One whom somebody blocks keeps them in mind for a moment, and finds another way.
    void MindThoseAround() {
        mindedUntil_ = Time::Now() + 4;
        for (const Ref<Collider>& near : Physics::OverlapSphere(Feet() + Vec3(0, 1, 0), 1.2f)) {
            const std::string path = near->object()->PathName();
            if (path.find("People/") == std::string::npos && path.find("Staff/") == std::string::npos) continue;
            const Vec3 at = near->WorldBounds().Center();
            if (std::ranges::any_of(minded_, [&](const auto& one) { return one && glm::distance(one->Position(), at) < 0.2f; })) continue;
            // A body in the person's place, so that the next FindPath goes round it. It belongs to
            // minded_ and stays in the world until ForgetThem destroys it.
            Ref<CapsuleCollider> shape = Make<CapsuleCollider>("Somebody");
            shape->SetRadius(0.3f);
            shape->SetHeight(1.6f);
            shape->object()->SetPosition(at);
            minded_.push_back(Ref<Object>(shape->object()));
        }
    }
    void ForgetThem() {
        for (const Ref<Object>& one : minded_) if (one) one->Destroy();
        minded_.clear();
    }
    /// The corner to walk to now; none near its end.
    std::optional<Vec3> NextOn(const NavPath& path) const {
        for (const Vec3& corner : path.corners | std::views::drop(1)) {  // the first is where it began
            // Corners within half a metre count as reached. Nothing is returned when all are that
            // near or the path is empty, and GoTo then heads straight for the goal.
            if (std::hypot(corner.x - Feet().x, corner.z - Feet().z) >= 0.5f) return corner;
        }
        return {};
    }
    /// There on foot, and through the doors, ladders and holes that lead on. False when no way does, or something holds one up.
    bool GoTo(Vec3 goal, float near = 1.3f, float atMostSeconds = 150) {
        // Without a whole way on foot it looks for one passage that can be reached from here and
        // whose far end leads to the goal. Two passages in a row are not found.
        if (!Navigation::FindPath(Feet(), goal).IsComplete()) {
            for (const auto& way : world().FindAll<TeleportPlayerScript>()) {
                if (!way->targetTeleport || !Navigation::FindPath(way->targetTeleport->Position(), goal).IsComplete()) continue;
                if (!Navigation::FindPath(Feet(), way->object()->Position()).IsComplete()) continue;
                Vec3 before = Feet();
                if (!Use(Ref<Object>(way->object()))) continue;
                LiveUntil([&] { return glm::distance(Feet(), before) > 5; }, 4);
                Live(1);
                break;
            }
        }
        float stood = 0, untilPath = 0;
        float aside = 1;
        double backUntil = 0;
        int held = 0;
        Vec3 last = Feet();
        NavPath path;
        bool arrived = LiveUntil([&] {
            Vec3 way = goal - Feet();
            // The height is checked apart, so that standing right below the goal on another floor
            // doesn't count as being there.
            if (std::hypot(way.x, way.z) < near && std::abs(way.y) < 2.5f) return true;
            // Returning here also stops the path timer and the standing time, so reading a window
            // is not taken for being stuck.
            if (!IsFree()) return StandStill(), false;
            if (Time::Now() > mindedUntil_) ForgetThem();  // they walk on
            if ((untilPath -= Time::Delta()) <= 0) {
                untilPath = 0.5f;
                path = Navigation::FindPath(Feet(), goal);
            }
            const Vec3 next = NextOn(path).value_or(goal);
            Vec3 eye = Camera::Main()->object()->Position();
            LookAt(Vec3(next.x, eye.y, next.z));
            Vec3 ahead = Camera::Main()->object()->Forward(), wanted = next - Feet();
            // The turn still missing, wrapped to at most half a circle: headings of 3.0 and -3.0
            // lie 6.0 apart, which becomes 0.28 and not nearly a full turn.
            float off = std::abs(std::remainder(std::atan2(wanted.x, wanted.z) - std::atan2(ahead.x, ahead.z), glm::two_pi<float>()));
            // Time adds up until more than 0.4 has been covered since the last mark; then the mark
            // moves here and the time starts again at 0.
            stood = glm::distance(Feet(), last) > 0.4f ? last = Feet(), 0 : stood + Time::Delta();
            if (stood > 1.2f) {  // somebody stands there, a door is shut, a thing lies about
                stood = 0;
                Input::Press("Jump");
                // Held is 0, 3 and 6 on the first, fourth and seventh stall, so a door that was
                // just opened is not shut again by the very next press.
                if (!InteractionButtonManager::Instance()->ShownButtons().empty() && held % 3 == 0) Input::Press("Interact");
                MindThoseAround();
                untilPath = 0;
                aside = aside > 0 ? -1.f : 1.f;
                // Stalls 1 and 3 rely on the jump alone, 2 and 4 also step back for half a second.
                if (++held % 2 == 0) backUntil = Time::Now() + 0.5;  // else the jump gets over it
            }
            if (Time::Now() < backUntil) return Input::SetAxis("Movement", Vec2(aside, -0.6f)), false;
            // Walks only when it faces within 0.6 radians, about 34 degrees, of the next corner;
            // until then it turns on the spot and doesn't drift into a wall.
            Input::SetAxis("Movement", Vec2(0, off < 0.6f ? 1 : 0));
            std::hypot(wanted.x, wanted.z) > 4 ? Input::Hold("Sprint") : Input::Release("Sprint");
            return false;
        }, atMostSeconds);
        // Axes keep their value until they are set again, so without this the player would walk on
        // after an arrival or a timeout.
        StandStill();
        ForgetThem();
        if (!arrived && atMostSeconds > 60) {
            std::string around;
            for (const Ref<Collider>& near : Physics::OverlapSphere(Feet() + Vec3(0, 1, 0), 0.8f)) around += " " + near->object()->PathName();
            fmt::print("  held up at {:.1f} {:.1f} {:.1f} on the way to {:.1f} {:.1f} {:.1f}, by{}\n", Feet().x, Feet().y, Feet().z, goal.x, goal.y, goal.z, around);
        }
        return arrived;
    }
    static Vec3 Middle(const Ref<Object>& thing) {
        Ref<Collider> shape = thing->Get<Collider>();
        if (!shape) shape = thing->GetInChildren<Collider>();
        return shape ? shape->WorldBounds().Center() : thing->Position();
    }
    bool IsAimedAtFrom(const Ref<Object>& thing, Vec3 feet) const {
        Ref<PlayerInteractScript> aim = PlayerScript::Instance()->playerInteractScript;
        // The eye as it would be at that place: the camera's present height over the feet, put on
        // the other ground.
        const Vec3 eye = feet + Vec3(0, Camera::Main()->object()->Position().y - Feet().y, 0);
        Hit hit = Physics::CastRay(eye, Middle(thing) - eye, aim->raycastDist, aim->raycastLayerMask, Triggers::Include);
        // A part of the thing counts as the thing. One without a collider of its own may also be
        // met through a larger body it belongs to.
        auto isIt = [&](const Hit& one) { return one.object->IsChildOf(thing.Get()) || (!thing->Get<Collider>() && thing->IsChildOf(one.object.Get())); };
        const LayerMask walls = LayerMask::All().Without({PlayerScript::Instance()->object()->Layer()});
        // The aim's own mask may leave out what blocks the view, so a second line, over all layers
        // but the player's, asks whether something lies more than 0.1 in front of the hit.
        Hit wall = Physics::CastLine(eye, Middle(thing), walls);
        return hit && isIt(hit) && (!wall || wall.distance > hit.distance - 0.1f || wall.object->IsChildOf(thing.Get()));
    }
    /// Around it, where one can stand: those with a free sight first, and of these the nearest.
    std::vector<Vec3> PlacesAround(const Ref<Object>& object) const {
        const Vec3 thing = Middle(object);
        std::vector<std::pair<float, Vec3>> places;
        for (float away : {1.1f, 1.8f, 2.6f}) {
            for (int i = 0; i < 12; ++i) {
                const float angle = float(i) * glm::two_pi<float>() / 12;
                const Vec3 there = thing + Vec3(std::sin(angle), 0, std::cos(angle)) * away;
                // Things may hang high, so ground is sought at their own height, then 1 and 2
                // below. The first ground found ends the search at this angle, even if no path
                // leads there.
                for (float below : {0.f, 1.f, 2.f}) {
                    std::optional<Vec3> ground = Navigation::Sample(there - Vec3(0, below, 0), 0.8f);
                    if (!ground) continue;
                    NavPath path = Navigation::FindPath(Feet(), *ground);
                    if (path.IsComplete() && glm::distance(path.corners.back(), *ground) < 0.3f) places.push_back({path.Length() + away, *ground});
                    break;
                }
            }
        }
        std::ranges::sort(places, {}, [](const auto& place) { return place.first; });
        std::vector<Vec3> sorted;
        for (const auto& [length, place] : places) {
            // The places are sorted by now, so of two less than 0.9 apart the one with the shorter
            // way is kept. The stable partition below keeps that order within both groups.
            if (std::ranges::none_of(sorted, [&](Vec3 other) { return glm::distance(place, other) < 0.9f; })) sorted.push_back(place);
        }
        std::ranges::stable_partition(sorted, [&](Vec3 place) { return IsAimedAtFrom(object, place); });
        return sorted;
    }
    bool Face(const Ref<Object>& thing, float seconds = 1) {
        int steady = 0;
        RunUntil([&] {
            if (!thing) return true;
            LookAt(Middle(thing));
            Vec3 eye = Camera::Main()->object()->Position(), wanted = Normalized(Middle(thing) - eye);
            // 0.9995 is the cosine of about 1.8 degrees. Seven such frames in a row are needed, so
            // a view that merely swings past doesn't count.
            steady = glm::dot(wanted, Camera::Main()->object()->Forward()) > 0.9995f ? steady + 1 : 0;
            return steady > 6;
        }, seconds);
        Input::SetAxis("Mouse Look", Vec2(0));
        // Tells whether the thing still exists, not whether it came into view.
        return bool(thing);
    }

    /// The button of something that is looked at or stood in.
    static Ref<Object> ButtonOf(const Ref<Object>& thing) {
        for (const InteractionButton& option : InteractionButtonManager::Instance()->ShownButtons()) {
            if (option.triggerEvent && thing && option.triggerEvent->object()->IsChildOf(thing.Get())) return Ref<Object>(option.interactionButton->object());
        }
        return {};
    }
    /// Walks up to it, looks at it, and presses its button.
    bool Use(const Ref<Object>& thing) {
        if (!thing) return false;
        auto press = [&] {
            Ref<Object> button = ButtonOf(thing);
            return button && Ui::Tap(button) && (Frame(20), true);
        };
        if (ButtonOf(thing) && press()) return true;
        int tries = 0;
        for (Vec3 place : PlacesAround(thing)) {
            if (++tries > 6) break;
            // Whether it arrived is not asked, since the button may show from wherever the walk
            // ended.
            GoTo(place, 0.5f, 150);
            if (!thing || !thing->IsActive()) return false;
            Face(thing);
            if (RunUntil([&] { return bool(ButtonOf(thing)); }, 0.4f) && press()) return true;
        }
        return false;
    }

    // --- tools, as the wheel has them
    enum Tool { Broom = 1, Scissors = 2, Bat = 3, Can = 4 };
    // The tool's number is that of its button on the wheel, so Bat touches Wheel/Tool 3. held_
    // remembers the last choice, but the hand is looked at too, since a tool can leave it by other
    // ways than PutToolAway.
    bool Take(Tool tool) {
        auto inHand = [&] {
            Ref<Object> held = PlayerScript::Instance()->pickupScript->GetCurrHeldItem();
            return held && held->GetInChildren<InteractableHeldPickableBaseClass>();
        };
        if (held_ == tool && inHand()) return true;
        Input::Press("Tool Wheel");
        Frame(45);
        bool taken = RunUntil([&] { return Touch("Wheel/Tool " + std::to_string(int(tool))); }, 4);  // a fade may still lie over it
        Frame(45);
        held_ = tool;
        return taken;
    }
    void PutToolAway() {
        if (!held_) return;
        Input::Press("Tool Wheel");
        Frame(45);
        RunUntil([&] { return Touch("Wheel/Hand"); }, 4);
        Frame(45);
        held_ = {};
    }
    /// Cuts, sweeps or waters it.
    bool WorkOn(const Ref<Object>& thing, Tool tool) {
        if (!Take(tool)) return false;
        int tries = 0;
        for (Vec3 place : PlacesAround(thing)) {
            if (++tries > 6) break;
            bool there = GoTo(place, 0.5f);
            if (thing) Face(thing);
            if (!there || !thing || !thing->IsActive()) break;
            Input::Press("Fire");
            if (RunUntil([&] { return !thing || !thing->IsActive(); }, 1.5f)) break;
        }
        // Being gone or switched off is the sign that the work is done, so a thing that vanished
        // on the way there counts as well.
        return !thing || !thing->IsActive();
    }

    void Fight() {
        Take(Bat);
        Fighter fighter(Fighter::kDecent);
        RunUntil([&] {
            // Chosen anew on each check, so the fight turns to whoever is nearest. It ends when
            // nobody is left or the player isn't free, for instance because a window opened.
            Ref<EnemyBaseClass> nearest;
            for (const auto& enemy : world().FindAll<EnemyBaseClass>()) {
                if (enemy->IsDead() || !IsAfterMe(*enemy)) continue;
                if (!nearest || glm::distance(enemy->object()->Position(), Feet()) < glm::distance(nearest->object()->Position(), Feet())) nearest = enemy;
            }
            if (!nearest || !IsFree()) return true;
            fighter.Play(*nearest);
            return false;
        }, 240);
        fighter.LetGo();
    }
    static bool IsAfterMe(EnemyBaseClass& enemy) {
        // A thug counts once he has left Idle, a boss at once, and other kinds of enemy not at
        // all.
        if (auto thug = dynamic_cast<EnemyPreman*>(&enemy)) return thug->State() != EnemyState::Idle;
        return dynamic_cast<BossBaseClass*>(&enemy) != nullptr;
    }

    bool refuses_ = false;  ///< what a thug asks for
    Tool held_{};

  private:
    int sinceLook_ = 0;  ///< frames
    int stuck_ = 0;      ///< looks
    std::vector<Ref<Object>> minded_;
    double mindedUntil_ = 0;
};
