// Components that templates put on pictures, figures and texts to have them follow the player's language. Plain texts
// need none of them: OnComponentTranslationText is on every text.

#include "StaticData/StaticTranslationText.h"
#include "UnityHelper.h"
#include "core/Constant.h"
#include "core/MessageManager.h"
#include "engine/animation/Rig.h"
#include "engine/controls/Image.h"
#include "engine/controls/Text.h"
#include "engine/draw/Sprite.h"
#include "engine/object/Register.h"
#include "model/RunningManager.h"

namespace {

class TranslationComponent : public Component, public IMessageHandler {
  public:
    void Created() override {
        MessageManager::Instance().AddListener(Constant::MSG_CHANGE_LANGUAGE, this);
        Update();
    }
    void MessageCallbackHandler(const std::string&, const Value&) override { Update(); }

  protected:
    virtual void Update() = 0;
};

// Unlike the pictures that code sets, these have a version for every language.
std::string InLanguage(std::string_view path) {
    constexpr std::string_view root = "Assets/Game/";
    if (path.starts_with(root)) path.remove_prefix(root.size());
    std::string language = RunningManager::LanguageString();
    return (language == "TW" ? "" : "ImageText/" + language + "/") + std::string(path);
}

// Shows the text of that key, whatever has been written in its place.
class TranslationTextComponent : public TranslationComponent {
    void Update() override {
        if (auto* text = object->Get<Text>()) text->SetText(StaticTranslationText::GetText(TextID));
    }
    std::string TextID;

  public:
    FIELDS(TextID)
};

class OnComponentTranslationImage : public TranslationComponent {
    void Update() override {
        auto* image = object->Get<Image>();
        if (image && !mImagePath.empty()) UnityHelper::UpdateSprite(InLanguage(mImagePath), image);
    }
    std::string mImagePath;

  public:
    FIELDS(mImagePath)
};

class OnComponentTranslationSpriteRender : public TranslationComponent {
    void Update() override {
        auto* sprite = object->Get<Sprite>();
        if (sprite && !mImagePath.empty()) UnityHelper::UpdateSprite(InLanguage(mImagePath), sprite);
    }
    std::string mImagePath;

  public:
    FIELDS(mImagePath)
};

// A figure with words in it, on a canvas or in the sea. It goes on with what it was doing.
class OnComponentTranslationSpine : public TranslationComponent {
    void Update() override {
        Ref<Rig> rig = object->Get<Rig>();
        if (!rig || mSkeletonPath.empty()) return;
        ResourceManager::LoadResourceAsync<RigData>(InLanguage(mSkeletonPath),
                                                    On(this, [rig](const AssetRef<RigData>& data) {
                                                        if (!rig || !data) return;
                                                        auto playing = rig->Current();
                                                        rig->SetRig(data);
                                                        if (playing) rig->Play(0, playing.name, playing.loop);
                                                    }));
    }
    std::string mSkeletonPath;

  public:
    FIELDS(mSkeletonPath)
};

}  // namespace

COMPONENT(TranslationTextComponent)
COMPONENT(OnComponentTranslationImage)
COMPONENT(OnComponentTranslationSpriteRender)
COMPONENT(OnComponentTranslationSpine)
