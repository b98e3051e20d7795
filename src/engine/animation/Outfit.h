// The colours of a character: skin, hair and clothes, given to all models below its object that name them.
#pragma once

#include <map>
#include <string>
#include <vector>

#include "engine/Component.h"

namespace engine {

/// A model names its colours ("skin", "shirt"); an outfit says what they are here. Two characters with the same
/// colours share their meshes.
class Outfit : public Component {
    COMPONENT(Outfit, Component);

  public:
    using Colors = std::map<std::string, std::string>;  ///< a model's name for a colour, and a colour of the palette
    Colors colors;
    /// Of each list one entry is drawn when the character is created, and laid over `colors`.
    std::vector<std::vector<Colors>> choices;
    /// Of the objects below each of these one is drawn and shown: a hairstyle, a hat.
    std::vector<Ref<Object>> oneOf;

    void SetColor(const std::string& name, const std::string& color);
    /// After models below were added or exchanged.
    void Apply();

  protected:
    void OnCreated() override;
};

}  // namespace engine
