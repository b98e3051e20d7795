#pragma once

#include <string>
#include <vector>

#include "engine/Describe.h"

/// Replaces every occurrence of a placeholder such as "{price}" in a text.
struct SubstituteText {
    RECORD(SubstituteText);
    std::string KeyText;
    std::string ActualText;
};

/// In list order: a later one also sees what earlier ones put in.
std::string Substitute(std::string text, const std::vector<SubstituteText>& list);
