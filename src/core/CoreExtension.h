// Chance on lists.
#pragma once

#include <algorithm>
#include <vector>

#include "engine/Random.h"

// Draws a list item by a random index, or shuffles a list in place. The item comes back as a
// reference into the list, so it holds only while the list keeps that element.
struct CoreExtension {
    /// The list must not be empty.
    template <class T>
    static T& GetRandomItem(std::vector<T>& list) {
        return list.at(size_t(engine::Random::Range(0, int(list.size()))));
    }
    template <class T>
    static const T& GetRandomItem(const std::vector<T>& list) {
        return list.at(size_t(engine::Random::Range(0, int(list.size()))));
    }
    template <class T>
    static void Shuffle(std::vector<T>& list) {
        std::shuffle(list.begin(), list.end(), engine::Random::OfWorld());
    }
};
