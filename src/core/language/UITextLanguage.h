// Gives the Text on its object a text of the text table, in the player's language.
//
//     "Label": {"UITextLanguage": {"StringID": "general_ok"}}
//
// Works on the labels of all templates of the screen.
#pragma once

#include "core/language/Language.h"
#include "core/language/SubstituteText.h"
#include "core/language/TextKey.h"
#include "engine/ui/Text.h"

using namespace engine;

class UITextLanguage : public Component {
    COMPONENT(UITextLanguage, Component);

  public:
    TextKey _stringID;  ///< "StringID" in files
    std::vector<SubstituteText> ListSubstituteText;
    std::string prefixString, postfixString;

    const std::string& StringID() const { return _stringID; }
    /// Renders at once. An empty key leaves the text alone.
    void SetStringID(std::string stringID);
    void ChangeLanguage(Language lang);

    /// The Text on its object; added when there is none.
    Ref<Text> Label();
    /// A text of no key, as it is: a name, a number. It stays until a key is set.
    void SetText(std::string text);
    void SetColor(Color color) { Label()->color = color; }

    // Each answers the label itself, so that calls can be chained.
    UITextLanguage& SetListSubText(std::vector<SubstituteText> listSubText, const std::string& prefix = "",
                                   const std::string& postfix = "", bool refreshText = true);
    UITextLanguage& SetSubText(const SubstituteText& subText, const std::string& prefix = "",
                               const std::string& postfix = "", bool refreshText = true);
    UITextLanguage& SetStringIDText(const std::string& stringID, std::vector<SubstituteText> listSubText,
                                    const std::string& prefix = "", const std::string& postfix = "");
    UITextLanguage& SetStringIDText(const std::string& stringID, const SubstituteText& subText,
                                    const std::string& prefix = "", const std::string& postfix = "");

  protected:
    void OnEnabled() override;
    void OnDisabled() override;

  private:
    void Render();  ///< in the saved language
};
