// Raises one cabin or gun of the ship by a level, without a way through its screen.

#include "BuildGate.h"
#include "StaticData/StaticGunType.h"
#include "StaticData/StaticGunUpLevel.h"
#include "StaticData/StaticShipBuild.h"
#include "StaticData/StaticShipData.h"
#include "StaticData/StaticTranslationText.h"
#include "actions/Cabins.h"
#include "core/MessageManager.h"
#include "core/Routes.h"
#include "engine/controls/Button.h"
#include "engine/controls/Image.h"
#include "engine/controls/Text.h"
#include "engine/object/Object.h"
#include "engine/object/Register.h"
#include "model/UserModel.h"
#include "rules/Ship.h"
#include "ui/BaseDialog.h"
#include "ui/DialogActionDoMoveY.h"
#include "ui/PropCosts.h"
#include "ui/UnityHelper.h"

// One dialog serves three kinds of work: guns, rooms and the remaining facilities. The buildType
// parameter decides which. Init and UpLv both ask for a gun first, and IsRoom then separates the
// other two within the build branch.
class QuickBuildDialog : public BaseDialog {
  public:
    void Started() override;
    void Close() override;
    void UpLv();

    FIELDS(mLockLvRemainTxt, mBuildIcon, mLvTxt, mNameTxt, mEffectTxt, mCosts, mBuildingObj, mBuildBtnObj,
           mUpLvLabelImg)
    HANDLERS(UpLv)

  private:
    bool IsGun() const { return Slot() > 0; }
    // Depends on the order of the enum: whatever stands at or after AnimalHouse counts as a room,
    // so a new value's position decides how it is labelled, gated and announced.
    bool IsRoom() const { return mShipBuildType >= ShipBuildType::AnimalHouse; }
    // Zero or less means that the type isn't a gun.
    int Slot() const { return GunPlace(mShipBuildType); }
    void Init() { IsGun() ? InitGun() : InitBuild(); }
    void InitBuild();
    void ShowGate(const std::string& gate);
    void InitGun();
    void InitTexts(const std::string& name, const std::string& effect, int level, int maxLevel);
    void SetUsable(bool isUsable) { mBuildBtnObj->SetStyle(isUsable ? "green" : "grey"); }
    void UpBuildLevel();
    void UpGunLv();
    void SlideOut();

    Ref<Text> mLockLvRemainTxt;  // what blocks the next level
    Ref<Image> mBuildIcon;
    Ref<Text> mLvTxt, mNameTxt, mEffectTxt;
    Ref<PropCosts> mCosts;
    Ref<Object> mBuildingObj;  // it is being built
    Ref<Button> mBuildBtnObj;
    Ref<Text> mUpLvLabelImg;
    ShipBuildType mShipBuildType = ShipBuildType::None;
};
COMPONENT(QuickBuildDialog)

using namespace StaticDataInterface;

void QuickBuildDialog::Started() {
    object->Get<DialogActionDoMoveY>()->OpenAnim();
    // Has to be read before Init, because every branch there depends on the type.
    mShipBuildType = GetParameter("buildType").Get<ShipBuildType>(ShipBuildType::None);
    Init();
    // Work on a facility is done, or more can be paid. Whoever has just paid doesn't see the price turn red.
    MessageManager::Hear(this, {Constant::MSG_NOTIFY_REFRESH_BUILDSHIP_STATEEND, Constant::MSG_UPDATE_PROPS}, [this] {
        // The redraw is postponed and the flag tested again then, because SlideOut may have been
        // called in the meantime. A dialog on its way out keeps its last look.
        After(0, [this] {
            if (!GetDestroy()) Init();
        });
    });
}

void QuickBuildDialog::InitTexts(const std::string& name, const std::string& effect, int level, int maxLevel) {
    mNameTxt->SetText(Translated(name));
    mEffectTxt->SetText(Translated(effect));
    mLvTxt->SetText(fmt::format("Lv.{}/{}", level, maxLevel));
    // A room reads "build" at every level. Anything else does so at level 0 only and reads
    // "upgrade" from level 1 on.
    mUpLvLabelImg->SetText(Translated(level > 0 && !IsRoom() ? "升级" : "建造"));
}

void QuickBuildDialog::InitBuild() {
    auto& player = UserModel::Instance();
    auto* cabin = player.mShipBuildInfos.Find(mShipBuildType);
    // A facility that the player doesn't have yet has no entry and is shown from its row for level
    // 0.
    int level = cabin ? cabin->buildLevel : 0;
    auto* row = ShipBuild->GetShipBuildData(mShipBuildType, level);
    if (!row) return ShowGate("");  // the template says that there is nothing to do
    // The top level belongs to the ship's present stage, so the second number in "Lv.3/10" can
    // change when she is promoted.
    int maxLevel = ShipData->GetShipBuildIsMaxLevel(mShipBuildType, player.mShipStage);
    InitTexts(row->Name, row->Des, level, maxLevel);
    UnityHelper::UpdateSprite(IsRoom() ? "Common/ImageRes/CabinShipBuild/" + row->Icon + "_tubiao.png"
                                       : "Common/ImageRes/CabinOutShipBuild/" + row->Icon + ".png",
                              mBuildIcon);
    // While work is pending, the sign takes the button's place; one of the two is visible, not
    // both.
    bool isPending = cabin && cabin->buildStatus == TaskStatus::Pending;
    mBuildBtnObj->SetActive(!isPending);
    mBuildingObj->SetActive(isPending);
    bool isOwned = mCosts->Show(row->UseGoodsIDs, row->UseGoodsCounts, true);
    // Rooms need only the goods. Other facilities must also pass ShipBuildIsCanStartMark.
    SetUsable(isOwned && (IsRoom() || GameFunction::ShipBuildIsCanStartMark()));
    // The gate is asked for rooms at any level, but for other facilities only before they exist.
    // It is applied last, so that its grey overrides the green that SetUsable may just have set.
    std::string gate = IsRoom() || !cabin ? BuildGate(mShipBuildType) : "";
    if (!gate.empty()) ShowGate(gate);
}

// In place of the price.
void QuickBuildDialog::ShowGate(const std::string& gate) {
    mLockLvRemainTxt->SetText(gate);
    mLockLvRemainTxt->SetActive(true);
    mCosts->SetActive(false);
    SetUsable(false);
}

// An empty slot, or a gun without a type row, leaves the dialog as it was before the call.
void QuickBuildDialog::InitGun() {
    auto* gun = UserModel::Instance().mGunSlotInfos.Find(Slot());
    auto* type = gun ? StaticDataInterface::GunType->GetGunTypeData(gun->gunID) : nullptr;
    if (!type) return;
    InitTexts(type->Name, type->Describes, gun->gunLevel, GunUpLevel->GetGunMaxLevel());
    UnityHelper::UpdateSprite("Common/ImageRes/GunIcons/" + type->Icon + ".png", mBuildIcon);
    mBuildBtnObj->SetActive(true);
    // Without a cost entry for this level, price and button colour stay untouched. IDs and counts
    // are looked up by the same level and must exist in pairs. Show stands first in the condition
    // so that the price is drawn even when work can't start.
    if (auto* goods = GunUpLevel->GetCostPropIds(gun->gunLevel))
        SetUsable(mCosts->Show(*goods, *GunUpLevel->GetCostPropCounts(gun->gunLevel), true) &&
                  GameFunction::ShipBuildIsCanStartMark());
}

// SlideOut sets the destroy flag before the closing animation starts, so a tap during the
// animation sends nothing.
void QuickBuildDialog::UpLv() {
    if (GetDestroy()) return;
    if (IsGun())
        UpGunLv();
    else
        UpBuildLevel();
}

void QuickBuildDialog::UpBuildLevel() {
    // The dialog closes only after success; an error leaves it open for another try. Rooms send an
    // extra announcement, which other facilities don't.
    ApiHelper::StartUpLevelShipBuild(mShipBuildType, On(this, [this](int error) {
                                         if (error) return;
                                         ShowWorkBegun(mShipBuildType);
                                         if (IsRoom()) ApiHelper::Announce(Constant::MSG_NOTIFY_UP_LV_CABINSHIPBUILD);
                                         SlideOut();
                                     }));
}

void QuickBuildDialog::UpGunLv() {
    // BeginGunWork answers at once, unlike the request for a facility, so there is no callback
    // here. False keeps the dialog open.
    if (BeginGunWork(Slot())) SlideOut();
}

// A second call while the dialog is already sliding out does nothing, so the animation isn't
// started twice.
void QuickBuildDialog::Close() {
    if (GetDestroy()) return;
    SlideOut();
}

void QuickBuildDialog::SlideOut() {
    // The flag goes first: UpLv, Close and the postponed redraw all test it to stay quiet while
    // the animation runs.
    SetDestroy(true);
    object->Get<DialogActionDoMoveY>()->CloseAnim(this);
}
