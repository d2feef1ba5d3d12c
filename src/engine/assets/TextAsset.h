#pragma once
// A text file: tables, waves, lists.

#include "Asset.h"

namespace engine {

class TextAsset : public Asset {
  public:
    std::string text;  // UTF-8, without a byte order mark
};
template <>
std::shared_ptr<const TextAsset> LoadAsset(std::string_view path);

}  // namespace engine
