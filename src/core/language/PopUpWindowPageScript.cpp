/*
 * Fills a popup page from its content: it activates the panel of the page type, then sets the
 * texts, then the pictures.
 */
#include "core/language/PopUpWindowPageScript.h"

#include "core/language/UITextLanguage.h"
#include "ui/PopUpWindowContent.h"

DESCRIBE(PopUpWindowPageScript) {
    FIELDS(panels, texts, images);
}

void PopUpWindowPageScript::SetUI(const PopUpWindowContent& content) {
    for (size_t i = 0; i < panels.size(); ++i) panels[i]->SetActive(i == size_t(content.pageType));
    // Without a key the labels keep what they show.
    if (!content.contentStringID.empty()) {
        for (const Ref<UITextLanguage>& text : texts) text->SetStringIDText(content.contentStringID, content.contentSubText);
    }
    if (content.pageType == PopUpWindowPageType::TextOnly) return;
    // An image set directly wins over `spritePath`. When both are empty, the old sprites stay.
    Asset<Sprite> picture = !content.image.Path().empty() ? content.image : Asset<Sprite>(content.spritePath);
    if (picture.Path().empty()) return;
    for (const Ref<Image>& image : images) image->sprite = picture;
}
