// The catalogue of all guns, the best first.

#include "GunLook.h"
#include "StaticData/StaticGunType.h"
#include "actions/Answers.h"
#include "core/Dialogs.h"
#include "core/MessageManager.h"
#include "core/Routes.h"
#include "engine/animation/Tween.h"
#include "engine/controls/Image.h"
#include "engine/object/Object.h"
#include "engine/object/Prefab.h"
#include "engine/object/Register.h"
#include "rules/Guns.h"
#include "ui/BaseDialog.h"
#include "ui/DialogManager.h"
#include "ui/UnityHelper.h"

// A cell for one gun. Cells don't know each other: a tap announces the gun's id, and each cell
// lights or clears its own flag by comparing that id with its own.
class GunSampleWidget : public Component {
  public:
    void Created() override;
    void Init(const std::string& gunId);
    void ButtonOnclick();

    FIELDS(mLook, mUnlockRoot, mSelctFlag)
    HANDLERS(ButtonOnclick)

  private:
    Ref<GunLook> mLook;
    Ref<Object> mUnlockRoot;  // over a gun that the player doesn't have
    Ref<Object> mSelctFlag;   // on the one that was looked at last
    // Empty until Init; it is what the cell announces and compares with.
    std::string mGunID;
};
COMPONENT(GunSampleWidget)

// All guns of one quality.
class GunTechnologyItem : public Component {
  public:
    // Creates one cell per gun of the quality under its heading, each popping up from nothing.
    void Init(int quality);

    FIELDS(mQualityIcon, mGunTechnologyRoot, mGunTechnologyWidget)

  private:
    Ref<Image> mQualityIcon;
    Ref<Object> mGunTechnologyRoot;
    std::shared_ptr<const Prefab> mGunTechnologyWidget;
};
COMPONENT(GunTechnologyItem)

class GunSampleDialog : public BaseDialog {
  public:
    void Started() override;
    FIELDS(mScrollRoot, mGunTechnologyItem)

  private:
    Ref<Object> mScrollRoot;
    std::shared_ptr<const Prefab> mGunTechnologyItem;
};
COMPONENT(GunSampleDialog)

void GunSampleDialog::Started() {
    auto qualities = StaticDataInterface::GunType->GetAllGunQualitys();
    // Walked from the back, so the best come first only as long as GetAllGunQualitys gives them in
    // rising order.
    for (auto quality = qualities.rbegin(); quality != qualities.rend(); ++quality)
        Instantiate(mGunTechnologyItem, mScrollRoot.get())->Get<GunTechnologyItem>()->Init(*quality);
}

void GunTechnologyItem::Init(int quality) {
    UnityHelper::UpdateSprite(fmt::format("Common/ImageRes/QualityImages/txt_pin_{}.png", quality), mQualityIcon);
    for (auto* gun : StaticDataInterface::GunType->GetAllGunsByQuality(quality)) {
        auto* cell = Instantiate(mGunTechnologyWidget, mGunTechnologyRoot.get())->Get<GunSampleWidget>();
        cell->Init(gun->ID);
        // Hidden by scale from the start, or the cell would stand at full size during the pause.
        // It waits 0.3 s, overshoots to 1.2 and settles at 1, 0.65 s in all.
        cell->object->SetScale(0);
        Tween::Sequence()
            .Interval(0.3f)
            .Append(Tween::Scale(cell, 1.2f, 0.2f))
            .Append(Tween::Scale(cell, 1, 0.15f))
            .SetTarget(cell);
    }
}

void GunSampleWidget::Created() {
    // The id is compared when the message arrives, so listening before Init has set mGunID does no
    // harm. The cell chosen before clears its flag through the same message.
    MessageManager::Hear(this, {Constant::MSG_NOTIFY_REFRESH_GUN_SAMPLE_ITEM_SELECT},
                         [this](const Value& gun) { mSelctFlag->SetActive(gun.Get<std::string>() == mGunID); });
}

void GunSampleWidget::Init(const std::string& gunId) {
    mGunID = gunId;
    mLook->Show(gunId);
    // "New" here means that the player doesn't have the gun, and ButtonOnclick relies on the same
    // test.
    mUnlockRoot->SetActive(GameFunction::JudgeGunIsNew(gunId));
}

void GunSampleWidget::ButtonOnclick() {
    // Announced before either dialog opens, so the flag moves for owned and missing guns alike.
    ApiHelper::Announce(Constant::MSG_NOTIFY_REFRESH_GUN_SAMPLE_ITEM_SELECT, mGunID);
    // An owned gun opens with the player's aptitude and no level.
    if (!GameFunction::JudgeGunIsNew(mGunID)) return OpenOwnGun(mGunID);
    // Without newGunAptitude the dialog falls back on the gun's maximum, so a missing gun is shown
    // at its best.
    DialogManager::Instance().CreateDialog(Constant::GunInfoDialog, {{"gunID", mGunID}});
}
