// What the save knows of the town's oddities: how far each is, and which are done for good.
#pragma once

#include <string>

namespace EasterEggSave {

inline constexpr float kEnough = 100;  ///< points that each oddity takes

bool IsComplete(const std::string& easterEggID);
void Complete(const std::string& easterEggID);
float Points(const std::string& easterEggID);
void SavePoints(const std::string& easterEggID, float points);

}  // namespace EasterEggSave
