/*
 * Puts the version, prefixed with v, into a text at start.
 */
#include "ui/widgets/VersionTextScript.h"

#include "platform/Application.h"

DESCRIBE(VersionTextScript) { FIELDS(text); }

void VersionTextScript::OnStarted() {
    if (!text) text = Get<Text>();
    text->text = "v" + Application::Get().Version();
}
