/*
 * Finds a text by its stem and reads it whole; an empty file gives an empty text, not null.
 */
#include "TextAsset.h"

namespace engine {

template <>
std::shared_ptr<const TextAsset> LoadAsset(std::string_view path) {
    auto asset = std::make_shared<TextAsset>();
    asset->path = FindContent(path);
    if (asset->path.empty() || !ReadContent(asset->path, asset->text)) return nullptr;
    if (asset->text.starts_with("\xEF\xBB\xBF")) asset->text.erase(0, 3);
    return asset;
}

}  // namespace engine
