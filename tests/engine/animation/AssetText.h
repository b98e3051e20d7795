// Data assets written out in a test.
#pragma once

#include "engine/Asset.h"

// Fills a new T from text by its static type; T must derive from DataAsset for the cast.
template <class T>
std::shared_ptr<T> AssetFromText(std::string_view text) {
    auto asset = std::make_shared<T>();
    engine::ParseText(text, "test", true, [&](const engine::Reader& in) {
        engine::detail::ReadRecord(static_cast<engine::DataAsset*>(asset.get()), T::StaticType(), in);
    });
    return asset;
}
