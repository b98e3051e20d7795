// Numbers as the player reads them: whole, with points between the thousands (1.500).
#pragma once

#include <string>

#include "core/MoneyType.h"
#include "engine/Ref.h"

namespace engine {
class Text;
}

class TextFormat {
  public:
    static std::string CurrencyDigit(float val);
    static std::string CurrencyDigit(int val);
    /// "Lp 1.500", "25 Crystal". shortened: "Lp 1.5K".
    static std::string CurrencyMoney(float val, MoneyType moneyType, bool shortened = false);
    static std::string GetPrefix(MoneyType moneyType);
    static std::string GetSuffix(MoneyType moneyType);
    static std::string Level(int level);         ///< "Lv. 3", in the player's language
    /// The same on a label, which follows the player's language from then on; and "From Lv. 3".
    static void ShowLevel(const engine::Ref<engine::Text>& label, int level, const std::string& after = "");
    static void ShowLevelNeeded(const engine::Ref<engine::Text>& label, int level);
    /// 1.23M, 1.5K, 999
    static std::string ConvertNumber(float num);
};
