// Numbers as the player reads them: whole, with points between the thousands (1.500).
#pragma once

#include <string>

#include "core/MoneyType.h"

class TextFormat {
  public:
    static std::string CurrencyDigit(float val);
    static std::string CurrencyDigit(int val);
    /// "Lp 1.500", "25 Crystal". shortened: "Lp 1.5K".
    static std::string CurrencyMoney(float val, MoneyType moneyType, bool shortened = false);
    static std::string GetPrefix(MoneyType moneyType);
    static std::string GetSuffix(MoneyType moneyType);
    static std::string Level(int level);         ///< "Lv. 3", in the player's language
    static std::string LevelNeeded(int level);   ///< "From Lv. 3"
    /// 1.23M, 1.5K, 999
    static std::string ConvertNumber(float num);
};
