/*
 * Shows pictures, skeletons and texts in the player's language. The shared Created listens for the
 * change of language and runs Update once at the start; each component's Update then loads or
 * writes its own content again. The paths of pictures and skeletons go through InLanguage first.
 */
#include "TranslationComponents.h"

#include "StaticData/StaticTranslationText.h"
#include "UnityHelper.h"
#include "core/MessageManager.h"
#include "core/Routes.h"
#include "engine/animation/Rig.h"
#include "engine/controls/Image.h"
#include "engine/controls/Text.h"
#include "engine/draw/Sprite.h"
#include "engine/object/Register.h"
#include "model/RunningManager.h"

COMPONENT(OnComponentTranslationImage)
COMPONENT(OnComponentTranslationSpriteRender)
COMPONENT(OnComponentTranslationSpine)

namespace {

// With the language EN, "Assets/Game/UI/a.png" becomes "ImageText/EN/UI/a.png"; with TW it is just
// "UI/a.png". A path without the root is taken as it is.
std::string InLanguage(std::string_view path) {
    constexpr std::string_view root = "Assets/Game/";
    if (path.starts_with(root)) path.remove_prefix(root.size());
    std::string language = RunningManager::LanguageString();
    return (language == "TW" ? "" : "ImageText/" + language + "/") + std::string(path);
}

}  // namespace

void TranslationComponent::Created() {
    MessageManager::Hear(this, {Constant::MSG_CHANGE_LANGUAGE}, [this] { Update(); });
    Update();
}

void OnComponentTranslationImage::Update() {
    auto* image = object->Get<Image>();
    // The language's folder is put in here without asking whether the picture is listed.
    if (image && !mImagePath.empty()) UnityHelper::UpdateSprite(InLanguage(mImagePath), image);
}

void OnComponentTranslationSpriteRender::Update() {
    auto* sprite = object->Get<Sprite>();
    if (sprite && !mImagePath.empty()) UnityHelper::UpdateSprite(InLanguage(mImagePath), sprite);
}

void OnComponentTranslationSpine::Update() {
    // A Ref, not a bare pointer: the load ends later, and by then the rig may be gone.
    Ref<Rig> rig = object->Get<Rig>();
    if (!rig || mSkeletonPath.empty()) return;
    auto show = [rig](const AssetRef<RigData>& data) {
        // If nothing could be loaded, the old figure stays.
        if (!rig || !data) return;
        // Noted before the data is swapped, so that the same animation can be started on the new
        // figure.
        auto playing = rig->Current();
        rig->SetRig(data);
        if (playing) rig->Play(0, playing.name, playing.loop);
    };
    ResourceManager::LoadResourceAsync<RigData>(InLanguage(mSkeletonPath), On(this, show));
}

// Shows the text of that key, whatever has been written in its place. Other texts need no such component:
// OnComponentTranslationText is on all of them.
class TranslationTextComponent : public TranslationComponent {
  public:
    void Update() override {
        if (auto* text = object->Get<Text>()) text->SetText(Translated(TextID));
    }
    FIELDS(TextID)

  private:
    std::string TextID;
};
COMPONENT(TranslationTextComponent)
