#pragma once
// Small services around scene objects, their pictures and the device.

#include "core/ResourceManager.h"
#include "engine/animation/Tween.h"
#include "engine/assets/Asset.h"
#include "engine/input/Input.h"
#include "engine/object/Object.h"

namespace UnityHelper {

// Shows a picture that may hold words: where there is one for the player's language, that one is taken.
// The callback gets the picture (null: there is none), unless the control is gone by then.
void UpdateSprite(const std::string& resPath, Ref<Image> image, bool isSetNativeSize = false,
                  Action<AssetRef<Picture>> callback = nullptr);
void UpdateSprite(const std::string& resPath, Ref<Sprite> spriteRenderer);

// Fades every picture and text of the object and below it. Calls back after each fade, not once for all.
void SetObjectFadeOut(Object* gameObj, float time, Action<> callBack);
// Done when the tween is complete; the tween calls nobody else then.
engine::Task<> WaitUntilTweenCompeletd(Tween tween);
// Hands the event on to what lies under the control that got it: PassEvent(event, &PointerTarget::PointerClick).
void PassEvent(const PointerEvent& data, void (PointerTarget::*function)(const PointerEvent&));

// The built-in asset of that path, or null.
template <class T>
std::shared_ptr<const T> GetAssetConfig(const std::string& path) {
    return LoadAsset<T>(path);
}

}  // namespace UnityHelper
