/*
 * Hands the link from the data to the application to open.
 */
#include "core/objects/OpenUrlScript.h"

#include "platform/Application.h"

DESCRIBE(OpenUrlScript) {
    FIELDS(link);
    OPERATIONS(OpenUrl);
}

void OpenUrlScript::OpenUrl() {
    Application::Get().OpenUrl(link);
}
