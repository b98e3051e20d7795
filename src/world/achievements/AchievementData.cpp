/*
 * Finds the text key that says what an achievement asks for. Special cases come first, then a
 * table of id ranges that share one text, and last a key made from the id's own name. Ranges are
 * compared by enum value, so the result depends on the order of the ids in AchievementID.
 */
#include "world/achievements/AchievementData.h"

#include <fmt/core.h>

DESCRIBE(AchievementData) {
    FIELDS(achievementID, group, icon, achievementMax, rewards, isHidden, showHiddenWhenComplete, hideProgress);
}

std::string AchievementData::AchievementDescriptionID() const {
    struct Kind {
        AchievementID first, last;
        const char* description;
    };
    using enum AchievementID;
    // Both ends of a range belong to it, and a single id stands as both. A new id placed between
    // two ends in the enum would take that row's text.
    static constexpr Kind kKinds[] = {
        {achievementBuyitem1, achievementBuyitem3, "achievement-buyitem-1-desc"},
        {achievementBilling1, achievementBilling3, "achievement-billing-1-desc"},
        {achievementServe1, achievementServe3, "achievement-serve-1-desc"},
        {achievementUsirCustomerRusuh1, achievementUsirCustomerRusuh3, "achievement-usir-customer-rusuh-1-desc"},
        {achievementUsirPencuri1, achievementUsirPencuri3, "achievement-usir-pencuri-1-desc"},
        {achievementUsirHantu1, achievementUsirHantu3, "achievement-usir-hantu-1-desc"},
        {achievementIsiBensin1, achievementIsiBensin3, "achievement-isi-bensin-1-desc"},
        {achievementPreman1, achievementPreman3, "achievement-preman-1-desc"},
        {achievementPlant1, achievementPlant3, "achievement-plant-1-desc"},
        {achievementDefuseBomb1, achievementDefuseBomb3, "achievement-defuse-bomb-1-desc"},
        {achievementStain1, achievementStain3, "achievement-stain-1-desc"},
        {achievementCasino1, achievementCasino3, "achievement-card-1-desc"},
        {achievementTrain1, achievementTrain3, "achievement-train-1-desc"},
        {achievementMaxRelationship1, achievementMaxRelationship3, "achievement-max-relationship-1-desc"},
        {achievementFishing1, achievementFishing3, "achievementFishing1-desc"},
        {achievementEasterEggBruntel, achievementEasterEggBruntel, "achievementBruntel-desc"},
        {achievementEasterEggBeggar, achievementEasterEggBeggar, "achievementBeggar-desc"},
        {achievementEasterEggLubang, achievementEasterEggLubang, "achievementLubang-desc"},
        {achievementEasterEggAyam, achievementEasterEggAyam, "achievementAyam-desc"},
        {achievementEasterDeveloperRoom, achievementEasterDeveloperRoom, "achievementDeveloperRoom-desc"},
    };
    // Without this, NONE would reach the last line and get a key of its own.
    if (achievementID == NONE) return "";
    if (achievementID >= achievementRating1 && achievementID <= achievementRating10) {
        // The ratings have a text each, numbered from 1: achievementRating3 lies 2 after the
        // first, which gives achievement-rating3-desc.
        return fmt::format("achievement-rating{}-desc", int(achievementID) - int(achievementRating1) + 1);
    }
    for (const Kind& kind : kKinds) {
        // For example, achievementServe2 lies between achievementServe1 and achievementServe3 and
        // gets achievement-serve-1-desc.
        if (achievementID >= kind.first && achievementID <= kind.last) return kind.description;
    }
    // Reached by ids that no row covers: achUnlockStaff becomes achUnlockStaff-desc.
    return EnumName(achievementID) + "-desc";
}
