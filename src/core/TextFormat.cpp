/*
 * Turns amounts and levels into text for the player. CurrencyMoney puts a prefix or suffix around
 * a number from CurrencyDigit or ConvertNumber, and both CurrencyDigit versions leave the points
 * to Group. Level returns a finished string, while ShowLevel and ShowLevelNeeded hand a text id
 * and the level to the label's UITextLanguage.
 */
#include "core/TextFormat.h"

#include <fmt/core.h>

#include <cmath>

#include "core/language/LanguageLibraryManager.h"
#include "core/language/UITextLanguage.h"

/// With a point between the thousands.
static std::string Group(std::string digits, bool negative) {
    // Goes from the back, so that places still to come don't shift: "1234567" gets a point at 4,
    // then at 1, and reads "1.234.567". Stopping at 0 keeps "100" free of a leading point.
    for (int at = int(digits.size()) - 3; at > 0; at -= 3) digits.insert(size_t(at), ".");
    return negative ? "-" + digits : digits;
}

std::string TextFormat::CurrencyDigit(float val) {
    // Halves go away from zero, -2.5 to -3. The sign is taken after rounding, so -0.4 reads "0"
    // and not "-0".
    double whole = std::round(double(val));
    return Group(fmt::format("{:.0f}", std::abs(whole)), whole < 0);
}

std::string TextFormat::CurrencyDigit(int val) {
    // Widened first, since the lowest int has no positive counterpart in an int.
    return Group(fmt::format("{}", std::abs(int64_t(val))), val < 0);
}

static SubstituteText Number(int level) {
    return {"{level}", std::to_string(level)};
}

std::string TextFormat::Level(int level) {
    return Substitute(LanguageLibraryManager::GetText("level-short"), {Number(level)});
}

void TextFormat::ShowLevel(const Ref<Text>& label, int level, const std::string& after) {
    label->object()->GetOrAdd<UITextLanguage>()->SetStringIDText("level-short", Number(level), "", after);
}

void TextFormat::ShowLevelNeeded(const Ref<Text>& label, int level) {
    label->object()->GetOrAdd<UITextLanguage>()->SetStringIDText("level-from", Number(level));
}

std::string TextFormat::CurrencyMoney(float val, MoneyType moneyType, bool shortened) {
    return GetPrefix(moneyType) + (shortened ? ConvertNumber(val) : CurrencyDigit(val)) + GetSuffix(moneyType);
}

std::string TextFormat::GetPrefix(MoneyType moneyType) {
    return moneyType == MoneyType::Lp ? "Lp " : "";
}

std::string TextFormat::GetSuffix(MoneyType moneyType) {
    return moneyType == MoneyType::Crystal ? " " + LanguageLibraryManager::GetText("crystal") : "";
}

std::string TextFormat::ConvertNumber(float num) {
    // Divided in single precision; halves go to the even digit.
    auto shorten = [&](float unit, const char* letter) {
        // 1125 gives 1.125, then 112.5, which goes to the even 112 and reads 1.12K.
        return fmt::format("{}{}", std::nearbyint(double(num / unit) * 100) / 100, letter);
    };
    if (num >= 1'000'000) return shorten(1'000'000, "M");
    if (num >= 1'000) return shorten(1'000, "K");
    return fmt::format("{}", num);
}
