// Tells whoever writes a scene of a button or picture that nobody will ever see.
#include "engine/Log.h"
#include "engine/World.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Control.h"

namespace engine {

namespace {

/// One line for each tree: what is below has the same fault.
void Check(const std::string& scene, const Object& object) {
    if (object.Get<Canvas>()) return;
    if (object.Get<Control>() || object.Get<Graphic>()) {
        log::Error("scenes/{}: {}: stands on no canvas, so that it is neither seen nor pressed", scene, object.PathName());
        return;
    }
    for (const Object* child : object.Children()) Check(scene, *child);
}

class CanvasCheck : public System {
  public:
    CanvasCheck() {
        TheWorld().onSceneLoaded.Add(nullptr, [](std::string name, LoadMode) {
            const Scene* scene = TheWorld().FindScene(name);
            for (const Object* root : scene->Roots()) Check(name, *root);
        });
    }
};
REGISTER_SYSTEM(CanvasCheck, 500);

}  // namespace

}  // namespace engine
