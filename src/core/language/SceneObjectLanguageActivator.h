// Shows the objects made for the player's language: pictures with text in them.
#pragma once

#include "core/language/Language.h"
#include "engine/World.h"

using namespace engine;

struct LanguageSceneObject {
    RECORD(LanguageSceneObject);
    Language language = Language::English;
    std::vector<Ref<Object>> objectsToActivate;
};

class SceneObjectLanguageActivator : public Component {
    COMPONENT(SceneObjectLanguageActivator, Component);

  public:
    std::vector<LanguageSceneObject> languageSceneObjectList;

    /// The English ones when there are none for the saved language.
    void SetObjects();
    void SetEnglishObjects() { Show(Language::English); }

  protected:
    void OnEnabled() override;
    void OnDisabled() override;

  private:
    bool Show(Language language);
    void LanguageChanged(Language) { SetObjects(); }
    Routine WaitForSave();
};
