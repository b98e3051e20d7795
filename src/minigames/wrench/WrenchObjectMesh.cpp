/*
 * On each enabling, shows the mesh whose index equals the Scissor tier; a tier beyond the list
 * hides all.
 */
#include "minigames/wrench/WrenchObjectMesh.h"

#include "interaction/tools/ToolsManager.h"

DESCRIBE(WrenchObjectMesh) {
    FIELDS(objects);
}

void WrenchObjectMesh::OnEnabled() {
    const int tier = ToolsManager::Instance()->GetToolCurrTier(ToolsManager::ToolTypeEnum::Scissor);
    for (size_t i = 0; i < objects.size(); ++i) {
        if (objects[i]) objects[i]->SetActive(int(i) == tier);
    }
}
