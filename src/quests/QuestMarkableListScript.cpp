#include "quests/QuestMarkableListScript.h"

DESCRIBE(QuestMarkableScript) {
    FIELDS(markableIDEnum);
}
DESCRIBE(QuestMarkableListScript) {
    FIELDS(markableTargetsList);
}

Ref<Object> QuestMarkableListScript::GetMarkablePos(QuestMarkableIDEnum e) const {
    for (const Ref<QuestMarkableScript>& target : markableTargetsList) {
        if (target && target->object()->IsActive() && target->markableIDEnum == e) return Ref<Object>(target->object());
    }
    return nullptr;
}
