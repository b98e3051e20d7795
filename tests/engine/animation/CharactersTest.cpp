// The people that designers made: every one can play every clip that it knows.
#include "TestWorld.h"
#include "engine/animation/Animator.h"

namespace {

using CharactersTest = TestWorld;

TEST_F(CharactersTest, EveryoneHasThePartsThatTheirClipsMove) {
    std::vector<std::string> people = Assets::List("templates/characters", ".json");
    ASSERT_FALSE(people.empty());
    for (std::string path : people) {
        if (path.starts_with("templates/")) path = path.substr(10);
        Ref<Object> person = world().Copy(Asset<Template>(path));
        ASSERT_TRUE(person) << path;
        for (const Ref<Animator>& animator : person->GetAllInChildren<Animator>(true)) {
            const AnimatorController* controller = animator->controller.Get();
            ASSERT_TRUE(controller) << path;
            EXPECT_EQ(controller->Faults(), std::vector<std::string>()) << path;
            for (; controller; controller = controller->base.Get()) {
                for (const auto& [name, asset] : controller->clips) {
                    std::shared_ptr<AnimationClip> clip = animator->FindClip(name);
                    ASSERT_TRUE(clip) << path << " " << name;
                    animator->Show(clip, clip->length / 2, 1);
                    animator->ApplyNow();  // a missing part or field is an error in the log, which fails the test
                }
            }
        }
        world().DestroyNow(person);
    }
}

}  // namespace
