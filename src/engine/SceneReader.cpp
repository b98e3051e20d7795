/*
 * Turns JSON descriptions into trees of objects with their components, for scenes, templates and
 * single objects. ReadScene, ReadTemplate and ReadObject each open a FileScope, let a Builder make
 * and fill the objects, then resolve the references collected on the way, and only then end the
 * building; a reference may thus name an object that stands later in the file. A template whose
 * references were all found is copied when used, one that lacks some is read again in its new
 * surroundings. ScenePreparation loads a scene's templates ahead in portions, inner ones before
 * those that use them.
 */
#include <algorithm>
#include <cctype>

#include "engine/Describe.h"
#include "engine/Log.h"
#include "engine/WorldState.h"

namespace engine {

namespace {

struct ObjectRepeat {
    RECORD(ObjectRepeat);
    int count = 2;  ///< with the first one
    Vec3 step{0};   ///< metres from one to the next
    Vec3 turn{0};   ///< degrees from one to the next
};
DESCRIBE(ObjectRepeat) { FIELDS(count, step, turn); }

/// One file being read: collects its references until all of its objects exist.
class FileScope : public ReadScope {
  public:
    FileScope(std::string file, Scene* scene) : file_(std::move(file)), scene_(scene) {}

    void Complain(const std::string& place, const std::string& what) override {
        if (!isReadAgain) log::Error("{}: {}: {}", file_, place, what);
    }
    void Resolve(const std::string& path, const std::string& place, std::function<void(Object*)> done) override {
        pending_.push_back({path, place, at, std::move(done)});
    }

    void ResolveAll() {
        for (const Pending& one : pending_) {
            Object* found = Look(one.path, one.from);
            if (!found) missing.push_back(one.place + ": no object \"" + one.path + "\"");
            // Called with null as well, so the asker learns that its object is missing. It must
            // not ask for another reference, as that would grow the list being walked.
            one.done(found);
        }
        pending_.clear();
    }
    /// References to nothing. A template may mean what will stand around it.
    std::vector<std::string> missing;
    void ComplainOfMissing() const {
        for (const std::string& one : missing) log::Error("{}: {}", file_, one);
    }

    Object* at = nullptr;  ///< whose fields are being read
    bool isReadAgain = false;  ///< the template at hand, whose faults were told when it was loaded

  private:
    struct Pending {
        std::string path, place;
        Object* from;
        std::function<void(Object*)> done;
    };

    // Goes from near to far: from the object up through its parents, then the scene's roots, then
    // deeper searches in the same order, last the whole world. An object on the way up may be the
    // first name itself: from a Lamp under Door, "Door/Hinge" is found by matching Door and
    // looking for "Hinge" inside it. Without a scene, as in ReadTemplate, the search ends with the
    // parents, so a template is never bound to something outside it.
    Object* Look(const std::string& path, Object* from) const {
        if (path == ".") return from;
        size_t slash = path.find('/');
        std::string first = path.substr(0, slash);
        for (Object* up = from; up; up = up->Parent().GetUnchecked()) {
            if (Ref<Object> found = up->Find(path)) return found.Get();
            if (up->name != first) continue;
            if (slash == path.npos) return up;
            if (Ref<Object> found = up->Find(path.substr(slash + 1))) return found.Get();
        }
        for (Object* root : Roots()) {
            if (root->name != first) continue;
            if (slash == path.npos) return root;
            if (Ref<Object> found = root->Find(path.substr(slash + 1))) return found.Get();
        }
        // Anywhere deeper, the nearest first.
        for (Object* up = from; up; up = up->Parent().GetUnchecked()) {
            if (Ref<Object> found = up->FindDeep(path)) return found.Get();
        }
        if (!scene_) return nullptr;
        for (Object* root : Roots()) {
            if (Ref<Object> found = root->FindDeep(path)) return found.Get();
        }
        return World::Current().Find(path).Get();
    }

    const std::vector<Object*>& Roots() const {
        static const std::vector<Object*> none;
        return scene_ ? scene_->Roots() : none;
    }

    std::string file_;
    Scene* scene_;
    std::vector<Pending> pending_;
};

}  // namespace

/// Builds objects from their description; nothing wakes before the whole file has been read.
class SceneReader::Builder {
  public:
    Builder(FileScope& scope, Scene* scene, bool asTemplate) : scope_(scope), scene_(scene), asTemplate_(asTemplate) {}

    /// One object, or with `repeat` as many copies, each moved and turned from the one before and numbered from 1.
    void BuildAll(const Reader& in, Object* parent) {
        if (!in.Has("repeat")) {
            Build(in, parent);
            return;
        }
        ObjectRepeat repeat;
        Codec<ObjectRepeat>::Read(repeat, in.Member("repeat"));
        for (int i = 0; i < repeat.count; ++i) {
            Object* object = Build(in, parent);
            // The offsets below count from the described place: with a count of 3 and a step of 2
            // along x, "Post 1" to "Post 3" stand 0, 2 and 4 metres from it. References are
            // resolved later and must use the numbered names.
            object->name += " " + std::to_string(i + 1);
            object->localPosition_ += repeat.step * float(i);
            object->localRotation_ = object->localRotation_ * FromEuler(repeat.turn * float(i));
        }
    }

    // Links the object to its parent before Lay reads the rest, as children built there take over
    // its layer and complaints use its path. An object from a template keeps the layer it came
    // with until a description names another.
    Object* Build(const Reader& in, Object* parent) {
        Object* object = Begin(in);
        object->parent_ = parent;
        if (parent) {
            parent->children_.push_back(object);
            if (!in.Has("template")) object->layer_ = parent->layer_;
        } else if (scene_) {
            scene_->roots_.push_back(object);
        }
        object->MoveToScene(scene_);
        Lay(object, in);
        return object;
    }

    /// A copy of the template that a description names, else an empty object.
    Object* Begin(const Reader& in) {
        Object* object = nullptr;
        if (in.Has("template")) {
            std::string path;
            in.Member("template").Read(path);
            if (Template::AssetExists(path)) {
                object = FromTemplate(path);
            } else {
                in.Member("template").Complain("no template \"" + path + "\"");
            }
        }
        // Reached also when the template is unknown or failed to load, so the rest of the
        // description still has an object to land on.
        if (!object) object = World::Current().MakeObject("Object");
        object->building_ = true;
        object->isTemplate_ = asTemplate_;
        return object;
    }

    Object* FromTemplate(const std::string& path) {
        auto original = Assets::Load<Template>(path);
        if (!original) return nullptr;
        if (original->missing.empty()) return World::Current().CopyTree(original->original.Get());
        // It names things around it: read here, they are found.
        Object* object = nullptr;
        const bool before = std::exchange(scope_.isReadAgain, true);
        // The references queue up in the scope of the file being read and are looked up once the
        // parent is set and everything around stands. Old faults stay untold, but a reference not
        // found even then still counts as missing.
        ParseText(Assets::ReadFile("templates/" + path + ".json"), path, scope_, [&](const Reader& in) {
            object = Begin(in);
            Lay(object, in);
        });
        // Put back rather than cleared, as a template read again may hold others that are read
        // again too.
        scope_.isReadAgain = before;
        return object;
    }

    /// Reads what a description says over what the object already is.
    void Lay(Object* object, const Reader& in) {
        if (!in.IsObject()) {
            in.Complain("an object in {} is expected");
            return;
        }
        if (in.Has("name")) in.Member("name").Read(object->name);
        for (const std::string& key : in.Keys()) {
            Reader value(in.Member(key).Node(), scope_, object->PathName() + ": " + key);
            // Set anew for each key, because building children or changing parts moves it to other
            // objects.
            scope_.at = object;
            if (std::isupper(static_cast<unsigned char>(key[0]))) {
                LayComponents(object, key, value);
            } else if (key == "children") {
                for (size_t i = 0; i < value.Size(); ++i) BuildChildren(value.At(i), object);
            } else if (key == "change") {
                for (const std::string& path : value.Keys()) {
                    // Lets a description alter parts that came with its template; children named
                    // for a part are added to those it has.
                    if (Ref<Object> part = object->Find(path)) {
                        Lay(part.Get(), value.Member(path));
                    } else {
                        value.Complain("nothing is named \"" + path + "\" in it");
                    }
                }
            } else if (key == "position") {
                Codec<Vec3>::Read(object->localPosition_, value);
            } else if (key == "rotation") {
                Vec3 degrees{0};
                if (Codec<Vec3>::Read(degrees, value)) object->localRotation_ = FromEuler(degrees);
            } else if (key == "scale") {
                double same = 1;
                if (!value.IsNumber()) {
                    Codec<Vec3>::Read(object->localScale_, value);
                } else if (value.Read(same)) {
                    object->localScale_ = Vec3(float(same));
                }
            } else if (key == "layer") {
                int64_t layer = 0;
                if (value.Read(layer)) SetLayer(object, int(layer));
            } else if (key == "tag") {
                value.Read(object->tag);
            } else if (key == "active") {
                value.Read(object->activeSelf_);
            } else if (key == "onGround") {
                bool on = false;
                // Shorthand for an OnGround component, whose type must be registered. A false adds
                // nothing, but doesn't take away one that a template brought.
                if (value.Read(on) && on) AddComponent(object, *TypeInfo::Find("OnGround"));
            } else if (key != "name" && key != "template" && key != "note" && key != "repeat") {
                value.Complain("objects have no such key");
            }
        }
    }

  private:
    /// One child, or {"templates": "stories"}: one of each template in that folder.
    void BuildChildren(const Reader& in, Object* parent) {
        if (!in.Has("templates")) return BuildAll(in, parent);
        std::string folder;
        in.Member("templates").Read(folder);
        for (const std::string& file : Assets::List("templates/" + folder, ".json")) {
            // Cuts off the first folder: "templates/stories/intro" becomes "stories/intro", the
            // form in which Begin looks templates up.
            std::string path = file.substr(file.find('/') + 1);
            ParseText("{\"template\": \"" + path + "\"}", path, scope_, [&](const Reader& one) { Build(one, parent); });
        }
    }

    /// A description's layer holds for everything below it that names none.
    static void SetLayer(Object* object, int layer) {
        object->layer_ = layer;
        for (Object* child : object->children_) SetLayer(child, layer);
    }

    void LayComponents(Object* object, const std::string& name, const Reader& value) {
        const TypeInfo* type = TypeInfo::Find(name);
        if (!type || !type->createComponent) {
            value.Complain("there is no component " + name);
            return;
        }
        // Gathered before any is added, so that the entries of a list match the components already
        // there by order: with one present and two entries, the first entry changes it and the
        // second makes a new one. An empty list changes nothing.
        std::vector<Component*> present;
        for (Component* component : object->components_) {
            if (&component->GetType() == type) present.push_back(component);
        }
        size_t count = value.IsArray() ? value.Size() : 1;
        for (size_t i = 0; i < count; ++i) {
            Component* component;
            if (i < present.size()) {
                component = present[i];
            } else {
                component = AddComponent(object, *type);
            }
            LayFields(component, *type, value.IsArray() ? value.At(i) : value);
        }
    }

    static Component* AddComponent(Object* object, const TypeInfo& type) {
        Component* component = type.createComponent();
        component->object_ = object;
        object->components_.push_back(component);
        return component;
    }

    void LayFields(Component* component, const TypeInfo& type, const Reader& in) {
        if (!in.IsObject()) {
            in.Complain("its fields in {} are expected");
            return;
        }
        for (const std::string& key : in.Keys()) {
            Reader value = in.Member(key);
            // Asked before the fields are searched, so a component's own field of this name can't
            // be reached from a description. A note is passed over only if the type has no field
            // called so.
            if (key == "enabled") {
                value.Read(component->enabled_);
            } else if (const FieldInfo* field = type.FindField(key)) {
                field->type->read(field->address(component), value);
            } else if (key != "note") {
                value.Complain(type.name + " has no such field");
            }
        }
    }

    FileScope& scope_;
    Scene* scene_;
    bool asTemplate_;
};

static std::unordered_map<std::string, bool (*)(Component&)>& Preparations() {
    // Made on first use, so that registrations from static initialisers of other files work in
    // whatever order these run.
    static std::unordered_map<std::string, bool (*)(Component&)> all;
    return all;
}

int detail::PrepareAhead(const char* className, bool (*prepare)(Component&)) {
    Preparations()[className] = prepare;
    return 0;
}

ScenePreparation::ScenePreparation(const std::string& scene) {
    Note(Assets::ReadFile("scenes/" + scene + ".json"));
    // So far the steps are just the templates that the scene names itself. GoOn uses the steps up,
    // yet needs these at the end to collect things from; the templates inside them are part of
    // their trees.
    for (const Step& step : steps_) own_.push_back(step.path);
}

void ScenePreparation::Collect(const Object& object) {
    if (!object.IsActiveSelf()) return;
    for (Component* component : object.Components()) {
        if (component->IsEnabled() && Preparations().contains(component->GetType().name)) things_.push_back(component);
    }
    for (const Object* child : object.Children()) Collect(*child);
}

/// Finds what a file is made of; reading all of it would take as long as making its objects.
void ScenePreparation::Note(const std::string& text) {
    constexpr std::string_view kKey = "\"template";
    // Each template gets in once, which also stops templates that name each other from going round
    // forever.
    auto add = [this](const std::string& path) {
        if (Template::AssetExists(path) && known_.insert(path).second) steps_.push_back({path, false});
    };
    for (size_t at = text.find(kKey); at != text.npos; at = text.find(kKey, at + 1)) {
        // In "template": "props/lamp" the two quotes found after the colon enclose props/lamp.
        // What follows the key then tells this form from "templates", which names a folder.
        const size_t end = at + kKey.size(), from = text.find('"', text.find(':', end)), to = text.find('"', from + 1);
        if (from == text.npos || to == text.npos) return;
        const std::string path = text.substr(from + 1, to - from - 1);
        if (text[end] == '"') {
            add(path);
        } else if (text.compare(end, 2, "s\"") == 0) {
            for (const std::string& file : Assets::List("templates/" + path, ".json")) add(file.substr(file.find('/') + 1));
        }
    }
}

/// By the size of the files and not by the clock: equal games go equally.
bool ScenePreparation::GoOn() {
    constexpr size_t kLettersPerFrame = 60'000;
    for (size_t letters = 0; !steps_.empty() && letters < kLettersPerFrame;) {
        // A template is first opened, which puts those it names on top of it, and is loaded when
        // it comes up again. With a scene naming House and House naming Door, Door is loaded
        // before House. This is a copy, since Note can make the list grow and move.
        const Step step = steps_.back();
        if (step.isOpen) {
            steps_.pop_back();
            Assets::Load<Template>(step.path);
            continue;
        }
        steps_.back().isOpen = true;
        const std::string text = Assets::ReadFile("templates/" + step.path + ".json");
        // The limit is looked at between steps only: a file of 100'000 letters is read whole, then
        // the loop ends and its loading is left to the next call.
        letters += text.size();
        Note(text);
    }
    if (!steps_.empty()) return true;
    // Emptied on the first pass, so later calls go straight on with the things collected.
    for (const std::string& path : std::exchange(own_, {})) {
        if (auto made = Assets::Load<Template>(path)) Collect(*made->original);
    }
    constexpr int kThingsPerFrame = 20;
    for (int count = 0; !things_.empty() && count < kThingsPerFrame; things_.pop_back()) {
        // Adds 1 only for a preparation that answers true; the others, and things destroyed
        // meanwhile, use up none of the 20.
        if (Ref<Component> thing = things_.back()) count += Preparations()[thing->GetType().name](*thing);
    }
    return !things_.empty();
}

std::unique_ptr<Scene> SceneReader::ReadScene(const std::string& path, const std::string& name) {
    auto scene = std::make_unique<Scene>();
    scene->name = name;
    FileScope scope(path, scene.get());
    bool good = ParseText(Assets::ReadFile(path + ".json"), path, scope, [&](const Reader& in) {
        Builder builder(scope, scene.get(), false);
        Reader objects = in.Member("objects");
        if (!objects.IsArray()) objects.Complain("a list is expected");
        for (size_t i = 0; objects.IsArray() && i < objects.Size(); ++i) builder.BuildAll(objects.At(i), nullptr);
        scope.ResolveAll();
        scope.ComplainOfMissing();
    });
    if (!good) return nullptr;
    // A copy, so that the loop holds even if the scene's own list changes while the building ends.
    std::vector<Object*> roots = scene->roots_;
    for (Object* root : roots) root->EndBuilding(false);
    return scene;
}

Object* SceneReader::ReadTemplate(const std::string& path, std::vector<std::string>& missing) {
    if (!Template::AssetExists(path)) return nullptr;
    std::string file = "templates/" + path;
    FileScope scope(file, nullptr);
    Object* object = nullptr;
    ParseText(Assets::ReadFile(file + ".json"), file, scope, [&](const Reader& in) {
        object = Builder(scope, nullptr, true).Build(in, nullptr);
        scope.ResolveAll();
    });
    // Handed to the caller instead of complained of, as FromTemplate gives these references
    // another try where the template is used.
    missing = scope.missing;
    if (object) object->EndBuilding(true);
    return object;
}

Object* SceneReader::ReadObject(std::string_view text, const std::string& name, Scene* scene) {
    FileScope scope(name, scene);
    Object* object = nullptr;
    ParseText(text, name, scope, [&](const Reader& in) {
        object = Builder(scope, scene, false).Build(in, nullptr);
        scope.ResolveAll();
        scope.ComplainOfMissing();
    });
    if (!object) return nullptr;
    object->EndBuilding(false);
    object->RefreshActive();
    return object;
}

// The new object has no parent and goes to the active scene. The result is absent when the text
// gave no object.
Ref<Object> World::CreateFrom(std::string_view description, const std::string& name) {
    return SceneReader::ReadObject(description, name, state_->active);
}

}  // namespace engine
