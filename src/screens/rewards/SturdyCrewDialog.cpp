// Presents a sailor who has just joined the crew.

#include "StaticData/StaticHero.h"
#include "StaticData/StaticTranslationText.h"
#include "engine/animation/Tween.h"
#include "engine/controls/Image.h"
#include "engine/controls/Text.h"
#include "engine/object/Register.h"
#include "model/HeroBaseInfo.h"
#include "ui/BaseDialog.h"
#include "ui/DialogManager.h"
#include "ui/HeroUISkeletonCtr.h"
#include "ui/UnityHelper.h"

class SturdyCrewDialog : public BaseDialog {
  public:
    void Started() override;
    void Close() override;

    FIELDS(mSlotTran, mNameBgTran, mHeroPrefab, mHeroQualityIcon, mHeroQualityLight, mHeroName)

  private:
    void Init(const HeroBaseInfo& heroBaseInfo);
    void PlayAnim();

    Ref<Object> mSlotTran, mNameBgTran;  // the figure's place, and the plate of its name
    Ref<HeroUISkeletonCtr> mHeroPrefab;
    Ref<Image> mHeroQualityIcon, mHeroQualityLight;
    Ref<Text> mHeroName;
    // Kept as a member so that Close can ask whether the entrance is still running.
    Tween mSequeue;
};
COMPONENT(SturdyCrewDialog)

void SturdyCrewDialog::Started() {
    // Comes before Init because it shrinks the parts to nothing at once, and they are filled while
    // still unseen.
    PlayAnim();
    // Whoever opens the dialog has to pass the sailor's record, for the pointer is followed
    // straight away and has no default.
    Init(*GetParameter("heroBaseInfo").Get<std::shared_ptr<HeroBaseInfo>>());
}

void SturdyCrewDialog::Init(const HeroBaseInfo& heroBaseInfo) {
    auto* row = StaticDataInterface::Hero->GetData(heroBaseInfo.heroID);
    // Without a row the figure, pictures and name are not set. The entrance was started before and
    // plays regardless, so the dialog can still be closed.
    if (!row) return LogError("不存在的" + heroBaseInfo.heroID);
    mHeroPrefab->Init(row->SpineIndex);
    // Both pictures share this pattern and differ in the middle part: quality 4 gives
    // "img_tongyong_pinzhizi4.png" and "img_tongyong_pinzhiguang4.png".
    static constexpr char path[] = "Common/ImageRes/QualityImages/img_tongyong_{}{}.png";
    UnityHelper::UpdateSprite(fmt::format(path, "pinzhizi", row->Quality), mHeroQualityIcon);
    UnityHelper::UpdateSprite(fmt::format(path, "pinzhiguang", row->Quality), mHeroQualityLight);
    mHeroName->SetText(Translated(row->Name));
}

void SturdyCrewDialog::PlayAnim() {
    mSlotTran->SetScale(0);
    mHeroQualityIcon->object->SetScale(0);
    // Only the height starts at 0, so the plate unfolds upright at its full width, matching the
    // ScaleY below.
    mNameBgTran->SetScale({1, 0, 1});
    // After 0.4 seconds the figure, the quality icon and the plate start together, as Join runs
    // beside the appended tween. The icon is done at 0.6 seconds, the other two at 0.7, and until
    // then Close does nothing.
    mSequeue = Tween::Sequence()
                   .Interval(0.4f)
                   .Append(Tween::Scale(mSlotTran, 1, 0.3f).SetEase(Ease::OutBack))
                   .Join(Tween::Scale(mHeroQualityIcon, 1, 0.2f))
                   .Join(Tween::ScaleY(mNameBgTran, 1, 0.3f).SetEase(Ease::OutBack));
}

void SturdyCrewDialog::Close() {
    if (mSequeue.IsRunning()) return;  // first the player sees who it is
    GetParameter("callback").Get<Action<>>({})();
    DialogManager::Instance().DestroyDialog(this);
}
