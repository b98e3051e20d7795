// What quests count and what the game reports are the same names.
#include <regex>

#include "TestWorld.h"
#include "quests/Deed.h"
#include "quests/QuestNPC.h"

namespace {

class DeedsTest : public TestWorld {};

TEST_F(DeedsTest, QuestsCountWhatIsReportedAndNothingElseIs) {
    std::set<std::string> reported = Deed::Announced(), counted;
    // Takes the name from "deed", from "do", or from the "with" that follows a "do" of
    // QuestManager.DeedDone. Only small letters and hyphens match, so a deed spelt otherwise in a
    // template would go unnoticed.
    const std::regex inData(R"re("(?:deed|do)"\s*:\s*"(?:QuestManager\.DeedDone"\s*,\s*"with"\s*:\s*")?([a-z-]+)")re");
    for (const std::string& path : Assets::List("templates", ".json")) {
        const std::string text = Assets::ReadFile(path + ".json");
        for (std::sregex_iterator each(text.begin(), text.end(), inData), end; each != end; ++each) reported.insert((*each)[1]);
    }
    for (const auto& chain : QuestNPCHolder::FindAll()) {
        for (const QuestNPC& quest : chain->questNPCs) counted.insert(quest.counts.begin(), quest.counts.end());
    }
    // Without enough counted names, the first loop below would pass while checking next to
    // nothing.
    EXPECT_GT(counted.size(), 10u);
    for (const std::string& deed : counted) EXPECT_TRUE(reported.contains(deed)) << "nobody reports " << deed;
    for (const std::string& deed : reported) EXPECT_TRUE(counted.contains(deed)) << "no quest counts " << deed;
}

}  // namespace
