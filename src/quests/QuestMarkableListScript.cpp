/*
 * Lets a scene's marker targets be found by id: they enter one shared list as they are created,
 * and a lookup takes the first match in that order.
 */
#include "quests/QuestMarkableListScript.h"

DESCRIBE(QuestMarkableScript) {
    FIELDS(markableIDEnum);
}
DESCRIBE(QuestMarkableListScript) {}

void QuestMarkableScript::OnCreated() {
    QuestMarkableListScript::Instance()->markableTargetsList.push_back(Ref<QuestMarkableScript>(this));
}

Ref<Object> QuestMarkableListScript::GetMarkablePos(QuestMarkableIDEnum e) const {
    for (const Ref<QuestMarkableScript>& target : markableTargetsList) {
        // Targets aren't taken off the list here, so the reference is tested before it is used.
        if (target && target->object()->IsActive() && target->markableIDEnum == e) return Ref<Object>(target->object());
    }
    return nullptr;
}
