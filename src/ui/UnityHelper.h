#pragma once
// Shows pictures that may hold words: where there is one for the player's language, that one is taken.

#include "core/ResourceManager.h"

namespace UnityHelper {

// The callback gets the picture (null: there is none), unless the control is gone by then.
void UpdateSprite(const std::string& resPath, Ref<Image> image, bool isSetNativeSize = false,
                  Action<AssetRef<Picture>> callback = nullptr);
void UpdateSprite(const std::string& resPath, Ref<Sprite> spriteRenderer);

}  // namespace UnityHelper
