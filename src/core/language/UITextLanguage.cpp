/*
 * Keeps a label in step with the current language. A key goes through LanguageLibraryManager for
 * its text, then through Substitute, and gets its prefix and postfix before it reaches the Text.
 * While enabled, the label listens for language changes. The chained setters store their parts
 * first and render last, so that one render sees them all.
 */
#include "core/language/UITextLanguage.h"

#include "core/language/LanguageLibraryManager.h"
#include "persistence/OfflineDataManager.h"

DESCRIBE(UITextLanguage) {
    FIELD_AS(_stringID, "StringID");
    FIELDS(ListSubstituteText, prefixString, postfixString);
    OPERATIONS(SetStringID, SetText);
}

void UITextLanguage::OnEnabled() {
    // The language may have changed while the label was disabled and not listening, so it renders
    // afresh.
    Render();
    OfflineDataManager::Instance()->onLanguagedChanged.Add(this, &UITextLanguage::ChangeLanguage);
}

void UITextLanguage::OnDisabled() {
    if (OfflineDataManager::HasInstance()) {
        OfflineDataManager::Instance()->onLanguagedChanged.Remove(this, &UITextLanguage::ChangeLanguage);
    }
}

Ref<Text> UITextLanguage::Label() {
    return object()->GetOrAdd<Text>();
}

void UITextLanguage::SetText(std::string text) {
    // Without a key, later language changes and renders leave this plain text alone.
    _stringID.clear();
    Label()->text = std::move(text);
}

void UITextLanguage::Render() {
    if (!_stringID.empty()) ChangeLanguage(OfflineDataManager::Instance()->LanguageUsed());
}

void UITextLanguage::ChangeLanguage(Language lang) {
    if (_stringID.empty()) return;
    std::string found;
    bool exists = LanguageLibraryManager::GetText(_stringID, found, lang);
    // With prefix "+ " and "{n}" replaced by "3", "Buy {n}" becomes "+ Buy 3". The message for an
    // unknown key is shown bare, without prefix, postfix or substitutions.
    Label()->text = exists ? prefixString + Substitute(std::move(found), ListSubstituteText) + postfixString : found;
}

void UITextLanguage::SetStringID(std::string stringID) {
    // Storing an empty key keeps the visible text but stops it from following the language.
    _stringID = std::move(stringID);
    Render();
}

// All three parts are replaced together: leaving out the prefix or postfix clears the one set
// before. Pass false for `refreshText` when a new key follows.
UITextLanguage& UITextLanguage::SetListSubText(std::vector<SubstituteText> listSubText, const std::string& prefix,
                                               const std::string& postfix, bool refreshText) {
    ListSubstituteText = std::move(listSubText);
    prefixString = prefix;
    postfixString = postfix;
    if (refreshText) Render();
    return *this;
}

UITextLanguage& UITextLanguage::SetSubText(const SubstituteText& subText, const std::string& prefix,
                                           const std::string& postfix, bool refreshText) {
    return SetListSubText({subText}, prefix, postfix, refreshText);
}

UITextLanguage& UITextLanguage::SetStringIDText(const std::string& stringID, std::vector<SubstituteText> listSubText,
                                                const std::string& prefix, const std::string& postfix) {
    // Rendering is put off until the key is set. Otherwise the old key would be rendered once with
    // the new substitutions.
    SetListSubText(std::move(listSubText), prefix, postfix, false).SetStringID(stringID);
    return *this;
}

UITextLanguage& UITextLanguage::SetStringIDText(const std::string& stringID, const SubstituteText& subText,
                                                const std::string& prefix, const std::string& postfix) {
    return SetStringIDText(stringID, std::vector{subText}, prefix, postfix);
}
