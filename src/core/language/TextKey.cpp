#include "core/language/TextKey.h"

#include "core/language/LanguageLibraryManager.h"

void TextKey::Check(const engine::Reader& in) const {
    if (empty() || !in.Scope().IsStrict()) return;
    // Read once in each world, by whoever reads the first data file with a key.
    static PerWorld<std::shared_ptr<std::unordered_map<std::string, LanguageLibraryManager::Texts>>> table;
    if (!*table) *table = std::make_shared<std::unordered_map<std::string, LanguageLibraryManager::Texts>>(LanguageLibraryManager::ReadTable());
    if (!(*table)->contains(*this)) in.Complain("no text \"" + *this + "\" in assets/LanguageLibrary");
}
