/*
 * Activates the objects listed for the saved language and deactivates those of the others. On
 * enabling, a routine waits for the save file, applies the language once and only then subscribes
 * to later changes, which run the same selection again. Disabling ends the subscription.
 */
#include "core/language/SceneObjectLanguageActivator.h"

#include "persistence/OfflineDataManager.h"

DESCRIBE(LanguageSceneObject) {
    FIELDS(language, objectsToActivate);
}
DESCRIBE(SceneObjectLanguageActivator) {
    FIELDS(languageSceneObjectList);
    OPERATIONS(SetObjects, SetEnglishObjects);
}

void SceneObjectLanguageActivator::OnEnabled() {
    StartRoutine(WaitForSave());
}

void SceneObjectLanguageActivator::OnDisabled() {
    if (!OfflineDataManager::HasInstance()) return;
    OfflineDataManager::Instance()->onLanguagedChanged.Remove(this, &SceneObjectLanguageActivator::LanguageChanged);
}

Routine SceneObjectLanguageActivator::WaitForSave() {
    Ref<OfflineDataManager> hub = OfflineDataManager::Instance();
    // Until the save is loaded, the language read from it can't be relied on.
    co_await Until([hub] { return hub->hasFinishedLoadSaveFile; });
    SetObjects();
    hub->onLanguagedChanged.Add(this, &SceneObjectLanguageActivator::LanguageChanged);
}

void SceneObjectLanguageActivator::SetObjects() {
    // With records for English and Indonesia and Russian saved, the first pass hides everything
    // and returns false, and the second shows the English objects.
    if (!Show(OfflineDataManager::Instance()->LanguageUsed())) SetEnglishObjects();
}

bool SceneObjectLanguageActivator::Show(Language language) {
    bool any = false;
    for (const LanguageSceneObject& record : languageSceneObjectList) {
        bool shown = record.language == language;
        any |= shown;
        // An object listed in several records ends in the state that the last of them gives it.
        for (const Ref<Object>& object : record.objectsToActivate) {
            if (object) object->SetActive(shown);
        }
    }
    return any;
}
