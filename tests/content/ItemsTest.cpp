// Every item that exists can be had somewhere.
#include "TestWorld.h"
#include "core/GameManager.h"
#include "interaction/building/BuildItem.h"
#include "venue/customers/CustomerSpawnerScript.h"

namespace {

/// Without what such a key holds: a text or a list.
void Cut(std::string& text, const std::string& key) {
    // The key must be written with exactly one space after its colon, or it isn't found.
    std::string wanted = "\"" + key + "\": ";
    // The key itself stays in the text, so the search goes on one character further; otherwise it
    // would find the same place for ever.
    for (size_t at = text.find(wanted); at != std::string::npos; at = text.find(wanted, at + 1)) {
        size_t begin = at + wanted.size();
        size_t end = text.find(text[begin] == '[' ? ']' : '"', begin + 1);
        text.erase(begin, end - begin + 1);
    }
}

using ItemsTest = TestWorld;

TEST_F(ItemsTest, EveryItemIsSoldFoundOrWon) {
    std::string given;
    for (const std::string& path : Assets::List("", ".json")) {
        bool isSeed = path.starts_with("Build Items/farming/");  // they say what is harvested
        // An item's own file and its translations name it without giving it to anyone, so they
        // can't count as a source.
        if ((path.starts_with("Build Items/") && !isSeed) || path.starts_with("LanguageLibrary/") || path.starts_with("models/")) continue;
        given += Assets::ReadFile(path + ".json");
    }
    // These keys name items that are asked for, not given.
    for (const char* asks : {"itemID", "itemToPlace", "requiredItems", "requiredItem", "ingredient"}) Cut(given, asks);
    for (const std::string& path : Assets::List("Build Items", ".json")) {
        std::string id = Asset<BuildSystem::BuildItem>(path)->ItemID();
        // The quotes keep an id from being found inside a longer one.
        bool isGiven = given.find("\"" + path + "\"") != std::string::npos || given.find("\"" + id + "\"") != std::string::npos;
        EXPECT_TRUE(isGiven) << path;
    }
}

TEST_F(ItemsTest, StationsOfEveryThemeFindGuests) {
    ASSERT_TRUE(world().LoadScene("Town"));
    ASSERT_TRUE(RunUntil([] { return GameManager::HasInstance() && GameManager::Instance()->isFinishLoading; }));
    for (const auto& [name, value] : EnumOf<PCPartThemeEnum>().members) {
        // A draw below 0 means that no group of guests suits the theme.
        EXPECT_GE(CustomerGroups::Draw(CustomerSpawnerScript::Instance()->customersToSpawn, PCPartThemeEnum(value), 40), 0) << name;
    }
}

}  // namespace
