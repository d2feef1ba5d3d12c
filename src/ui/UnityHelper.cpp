/*
 * Helpers that load pictures by language, fade whole object trees, turn a tween into a task and
 * pass pointer events on. Both forms of UpdateSprite pick the path with InLanguageIfListed and
 * load inside Guard, so a failure there doesn't reach the caller.
 */
#include "UnityHelper.h"

#include <algorithm>

#include "engine/controls/Image.h"
#include "engine/controls/Text.h"
#include "engine/draw/Sprite.h"
#include "model/RunningManager.h"

namespace {

// The plain path is that of the traditional Chinese picture.
std::string InLanguageIfListed(const std::string& path) {
    // In any other language a listed "UI/a.png" becomes, for EN, "ImageText/EN/UI/a.png"; what
    // isn't listed keeps its plain path.
    if (RunningManager::VersionLanguage() == RunningManager::LANGUAGE::TW) return path;
    auto& listed = RunningManager::Instance().mTranslationResourcesList;
    if (std::find(listed.begin(), listed.end(), path) == listed.end()) return path;
    return "ImageText/" + RunningManager::LanguageString() + "/" + path;
}

}  // namespace

namespace UnityHelper {

void UpdateSprite(const std::string& resPath, Ref<Image> image, bool isSetNativeSize,
                  Action<AssetRef<Picture>> callback) {
    Guard([&] {
        ResourceManager::UpdateSprite(InLanguageIfListed(resPath), image, Always([=](const AssetRef<Picture>& picture) {
                                          if (!image) return;
                                          // The size can only follow a picture that has arrived;
                                          // without one the control keeps its size.
                                          if (isSetNativeSize && picture) image->SetNativeSize();
                                          callback(picture);
                                      }));
    });
}

void UpdateSprite(const std::string& resPath, Ref<Sprite> spriteRenderer) {
    Guard([&] { ResourceManager::UpdateSprite(InLanguageIfListed(resPath), spriteRenderer); });
}

// Goes down the tree by calling itself for children that have children. If there is nothing to
// fade, callBack is never called.
void SetObjectFadeOut(Object* gameObj, float time, Action<> callBack) {
    auto fade = [&](Panel* control) {
        if (control) Tween::FadeColour(control, 0, time).OnComplete(callBack);
    };
    fade(gameObj->Get<Image>());
    for (auto* child : gameObj->Children()) {
        fade(child->Get<Image>());
        fade(child->Get<Text>());
        if (!child->Children().empty()) SetObjectFadeOut(child, time, callBack);
    }
}

Task<> WaitUntilTweenCompeletd(Tween tween) {
    Task<> completed;
    tween.OnComplete(Always([completed] { completed.Complete(); }));
    return completed;
}

void PassEvent(const PointerEvent& data, void (PointerTarget::*function)(const PointerEvent&)) {
    // The control that got the event is left out of the search, or it could be found again.
    Object* next = Input::HitAt(data.position, data.hit.get());
    if (!next) return;
    // A copy, because a handler may add or remove components while the loop runs.
    auto components = next->Components();
    for (auto* component : components)
        if (auto* target = dynamic_cast<PointerTarget*>(component)) (target->*function)(data);
}

}  // namespace UnityHelper
