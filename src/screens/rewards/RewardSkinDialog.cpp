// A skin for the fleet that the player has just received, or experience for one they had. Its bar fills up from
// where it was, level by level.

#include "StaticData/StaticFleetSkin.h"
#include "StaticData/StaticFleetSkinUpLevel.h"
#include "StaticData/StaticShipAttribute.h"
#include "StaticData/StaticTranslationText.h"
#include "engine/animation/Tween.h"
#include "engine/controls/Image.h"
#include "engine/controls/Slider.h"
#include "engine/controls/Text.h"
#include "engine/object/Register.h"
#include "engine/time/Clock.h"
#include "model/UserModel.h"
#include "rules/Numbers.h"
#include "ui/BaseDialog.h"
#include "ui/DialogManager.h"
#include "ui/UnityHelper.h"

class RewardSkinDialog : public BaseDialog {
  public:
    void Started() override;
    void Update() override;

    FIELDS(mNew, mIcon, mName, mStar, mCount, mUp, mAddName, mNormalPanel, mAddNum, mAddCount, mUpPanel, mPreAddNum,
           mCurAddNum, mPreAddCount, mCurAddCount, mStarAnim, mUpSpeedM)

  private:
    static FleetSkinInfo Before(FleetSkinInfo skin, int64_t gained);
    std::string Bonus(int level) const;
    static std::string EquipCount(int level);
    void ShowLevel();
    void ShowLevelUp();

    Ref<Object> mNew;
    Ref<Image> mIcon;
    Ref<Slider> mUp;  // the bar of its experience
    Ref<Text> mName, mStar, mCount, mAddName;
    // What the skin gives: as it is, or before and after a rise.
    Ref<Object> mNormalPanel, mUpPanel;
    Ref<Text> mAddNum, mAddCount, mPreAddNum, mCurAddNum, mPreAddCount, mCurAddCount;
    Ref<Object> mStarAnim;  // flashes up when the level rises
    // Measured in bars, not in experience, so at 1 each full level takes a second however much
    // experience it needs.
    float mUpSpeedM = 1;    // bars a second

    // mPreInfo runs after mCurInfo while the bar moves, and mCurInfo stays as Started copied it.
    FleetSkinInfo mPreInfo, mCurInfo;  // as the bar shows it, and as it is
    bool mUpActive = false;            // the bar moves
};
COMPONENT(RewardSkinDialog)

namespace {

// Beyond the last level there is nothing more to fill.
int64_t ExpOf(int level) {
    // The experience that fills this level's bar and leads to the next one.
    auto* row = StaticDataInterface::FleetSkinUpLevel->GetFleetSkinLevel(level);
    return row ? row->Exp : 0;
}

float Filled(const FleetSkinInfo& skin) {
    int64_t all = ExpOf(skin.level);
    // The comparison also guards the division: where a level has no row, all is 0 and the bar
    // counts as full.
    return skin.exp < all ? float(skin.exp) / float(all) : 1;
}

}  // namespace

void RewardSkinDialog::Started() {
    auto id = GetParameter("SkinID").Get<std::string>("");
    auto* skin = StaticDataInterface::FleetSkin->GetFleetSkin(id);
    auto* owned = UserModel::Instance().mFleetSkinInfo.Find(id);
    if (!skin || !owned) {
        LogError("不存在的SkinID：" + id);
        return void(DialogManager::Instance().DestroyDialog(this));
    }
    // The model already includes the gain, so this is the end of the animation, and its beginning
    // has to be worked out backwards.
    mCurInfo = *owned;
    mPreInfo = Before(mCurInfo, GetParameter("Exp").Get<int64_t>());
    mUpActive = true;

    UnityHelper::UpdateSprite("Common/ImageRes/ShipSkinIcon/" + skin->IconLarge + ".png", mIcon);
    mName->SetText(Translated(skin->Name));
    // A skin without a level or any experience has only just been received; otherwise the gift was
    // experience.
    mNew->SetActive(mCurInfo.level <= 0 && mCurInfo.exp <= 0);
    // Only the first attribute is named, and the skin must have at least one, or at() throws.
    auto* attribute = StaticDataInterface::ShipAttribute->GetShipAttribute(AttributeType(skin->AttributeTypes.at(0)));
    if (attribute) mAddName->SetText(Translated(attribute->Des));
    mAddNum->SetText(Bonus(mPreInfo.level));
    mAddCount->SetText(EquipCount(mPreInfo.level));
    mUp->SetValue(Filled(mPreInfo));
    ShowLevel();
}

// Takes the gained experience off again.
FleetSkinInfo RewardSkinDialog::Before(FleetSkinInfo skin, int64_t gained) {
    // Steps down a level each time the gain exceeds what this level holds. Say levels 1 and 2 need
    // 100 and 200, and the skin is at level 3 with 30 after gaining 250. Taking 30 leaves 220 and
    // level 2 with 200, taking 200 leaves 20 and level 1 with 100, and the result is level 1 with
    // 80.
    while (skin.exp < gained && skin.level > 0) {
        gained -= skin.exp;
        skin.exp = ExpOf(--skin.level);
    }
    // At level 0 the gain may still be larger than what is left, and then the bar starts from 0.
    skin.exp = std::max<int64_t>(skin.exp - gained, 0);
    return skin;
}

void RewardSkinDialog::Update() {
    if (!mUpActive) return;
    bool isLast = mPreInfo.level >= mCurInfo.level;
    // On a level that was completed the bar runs to its end, on the present one only to the real
    // experience.
    float goal = isLast ? Filled(mCurInfo) : 1;
    mUp->SetValue(std::min(mUp->Value() + mUpSpeedM * Clock::Instance().FrameTime(), goal));
    // The number follows the bar: halfway through a level of 200 it reads "100/200".
    mPreInfo.exp = ToLong(mUp->Value() * float(ExpOf(mPreInfo.level)));
    // An exact comparison will do, because min hands over goal itself once the bar would pass it.
    if (mUp->Value() == goal) {
        if (isLast) {
            // The value computed from the bar is a rounded float, so the exact experience replaces
            // it at the end.
            mPreInfo.exp = mCurInfo.exp;
            mUpActive = false;
        } else {
            ++mPreInfo.level;
            mPreInfo.exp = 0;
            // The next level starts from an empty bar on the next frame, and what the step had
            // over is dropped.
            mUp->SetValue(0);
            ShowLevelUp();
        }
    }
    ShowLevel();
}

void RewardSkinDialog::ShowLevel() {
    mStar->SetText(std::to_string(mPreInfo.level));
    mCount->SetText(fmt::format("{}/{}", mPreInfo.exp, ExpOf(mPreInfo.level)));
}

// Called after the level has gone up, so level - 1 is the state before. The panel with both values
// replaces the plain one for good.
void RewardSkinDialog::ShowLevelUp() {
    mNormalPanel->SetActive(false);
    mUpPanel->SetActive(true);
    mPreAddNum->SetText(Bonus(mPreInfo.level - 1));
    mCurAddNum->SetText(Bonus(mPreInfo.level));
    mPreAddCount->SetText(EquipCount(mPreInfo.level - 1));
    mCurAddCount->SetText(EquipCount(mPreInfo.level));

    // With mUpSpeedM at 3 a level fills in a third of a second, less than the half second of this
    // flash. The old tweens must go before the values are set back, or they would keep changing
    // them.
    Tween::KillAll(mStarAnim);
    mStarAnim->SetScale(0.3f);
    mStarAnim->AsPanel()->alpha = 1;
    Tween::Scale(mStarAnim, 1.2f, 0.5f);
    Tween::Fade(mStarAnim, 0, 0.5f).SetEase(Ease::InQuad);
    Tween::KillAll(mUpPanel);
    mUpPanel->SetScale(1.15f);
    Tween::Scale(mUpPanel, 1, 0.3f);
}

std::string RewardSkinDialog::Bonus(int level) const {
    // Four significant digits are kept, so 12.3456 shows as "+12.35%".
    return fmt::format("+{:.4g}%", GameFunction::GetSkinAddAttribute(mCurInfo.ID, level));
}

std::string RewardSkinDialog::EquipCount(int level) {
    auto* row = StaticDataInterface::FleetSkinUpLevel->GetFleetSkinLevel(level);
    return std::to_string(row ? row->EquipCount : 0);
}
