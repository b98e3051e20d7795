#pragma once

#include <set>

#include "core/language/TextKey.h"
#include "engine/World.h"

using namespace engine;

/// Somebody who is simply about in town, and good for a few words. Away while a story has a person of their name.
class TownsPerson : public Component {
    COMPONENT(TownsPerson, Component);

  public:
    std::vector<TextKey> says;             ///< one of them at a time
    std::vector<std::string> alsoKnownAs;  ///< their disguises

    /// `inStories`: the names of all who are about in stories and cutscenes.
    static void ComeAndGo(const std::set<std::string>& inStories);

  protected:
    void OnCreated() override;
    void OnUpdate() override;
};
