#include "UnityHelper.h"

#include <algorithm>

#include "engine/controls/Image.h"
#include "engine/draw/Sprite.h"
#include "model/RunningManager.h"

namespace {

// The plain path is that of the traditional Chinese picture.
std::string InLanguage(const std::string& path) {
    if (RunningManager::VersionLanguage() == RunningManager::LANGUAGE::TW) return path;
    auto& listed = RunningManager::Instance().mTranslationResourcesList;
    if (std::find(listed.begin(), listed.end(), path) == listed.end()) return path;
    return "ImageText/" + RunningManager::LanguageString() + "/" + path;
}

}  // namespace

void UnityHelper::UpdateSprite(const std::string& resPath, Ref<Image> image, bool isSetNativeSize,
                               Action<AssetRef<Picture>> callback) {
    Guard([&] {
        ResourceManager::UpdateSprite(InLanguage(resPath), image, Always([=](const AssetRef<Picture>& picture) {
                                          if (!image) return;
                                          if (isSetNativeSize && picture) image->SetNativeSize();
                                          callback(picture);
                                      }));
    });
}

void UnityHelper::UpdateSprite(const std::string& resPath, Ref<Sprite> spriteRenderer) {
    Guard([&] { ResourceManager::UpdateSprite(InLanguage(resPath), spriteRenderer); });
}
