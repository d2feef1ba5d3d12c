// The guns of the ship: raises them, builds new ones, and changes which gun stands where.

#include "ChangeGunDialog.h"
#include "GunItem.h"
#include "StaticData/StaticGunType.h"
#include "StaticData/StaticGunUpLevel.h"
#include "StaticData/StaticShipData.h"
#include "StaticData/StaticTranslationText.h"
#include "actions/Goods.h"
#include "actions/Guns.h"
#include "core/GameSettings.h"
#include "core/MessageManager.h"
#include "core/Routes.h"
#include "engine/animation/Tween.h"
#include "engine/controls/Button.h"
#include "engine/controls/Image.h"
#include "engine/controls/Text.h"
#include "engine/input/Input.h"
#include "engine/object/Object.h"
#include "engine/object/Register.h"
#include "model/RunningManager.h"
#include "model/UserModel.h"
#include "rules/Guns.h"
#include "rules/Heroes.h"
#include "rules/Numbers.h"
#include "rules/Power.h"
#include "rules/Ship.h"
#include "rules/Unlock.h"
#include "screens/ship/BuildGate.h"
#include "ui/BaseDialog.h"
#include "ui/DialogActionDoMoveY.h"
#include "ui/DialogManager.h"
#include "ui/PropCosts.h"
#include "ui/UnityHelper.h"

// The dialog has two modes over the same row of places. When raising, OnSelectGunItem shows the
// gun of the chosen place and the cost of its next level; when changing, it compares that gun with
// the one picked in mChangeGunDialog. SetChanging switches between them, and InitGun redraws
// whichever is on. Levels belong to the place and not to the gun, so a gun that is mounted takes
// over the level it finds there.
class GunDialog : public BaseDialog {
  public:
    void Started() override;
    void Close() override;
    void UpGunLevel();
    void ExchangeGun();
    void MoreDes(const std::string& which);  // the gun that is "mounted", or the "new" one
    void ChangeGun();
    void UpGun();  // back to raising
    void OnWarGun();
    void GMButtonClick(const std::string& name);

    FIELDS(mGunItems, mLook, mGunLVTxt, mBaseHurt, mNextHurt, mFeatureTxt, mBulletCountTxt, mEnergyTxt, mGunDesTxt,
           mSpecialAttrObj, mSpecailAttLabelTxt, mSpecialAttrTxt, mCosts, mGunUpLVReminTxt, mUpLevelButton, mUpLevelTxt,
           mBtnReds, mExchangeGunBtn, mChangeGunButton, mNormalMsgObjs, mChangeGunMsgPanelObj, mChangeGunDialog,
           mNewGunItemMsg1, mNewGunItemMsg2, mLvTxts, mFightPowerObj, mFightPowerValueTxt, mFightPowerSignImg,
           mButtonGunOnWar, mCurrentGunObj)
    HANDLERS(UpGunLevel, ExchangeGun, MoreDes, ChangeGun, UpGun, OnWarGun, GMButtonClick)

  private:
    // Places count from 1, while mGunItems counts from 0. The result is null for a place that the
    // ship doesn't have yet.
    const GunInfo* Slot(int index) const { return UserModel::Instance().mGunSlotInfos.Find(index); }
    void InitGun();
    void OnSelectGunItem(int slotIndex);
    void ShowGunAttributeInfo(const std::string& gunID);
    void ShowUpLevel(const GunInfo& slot);
    void Build();
    void SetChanging(bool isChanging);
    void SelectChangeGun(const std::string& gunID);
    void UpDataGunPower();
    void Mount(int slotIndex, const std::string& gunID);
    void DownWarGun(int slotIndex);

    std::vector<Ref<GunItem>> mGunItems;
    Ref<GunLook> mLook;
    Ref<Text> mGunLVTxt, mBaseHurt, mNextHurt, mFeatureTxt, mBulletCountTxt, mEnergyTxt, mGunDesTxt;
    Ref<Object> mSpecialAttrObj;
    Ref<Text> mSpecailAttLabelTxt, mSpecialAttrTxt;
    Ref<PropCosts> mCosts;
    Ref<Text> mGunUpLVReminTxt;  // the chapter that the next level needs
    Ref<Button> mUpLevelButton;
    Ref<Text> mUpLevelTxt;
    bool mIsToBuild = false;  // so it says
    Ref<Object> mBtnReds;
    Ref<Button> mExchangeGunBtn, mChangeGunButton;

    // Choosing another gun for the place:
    std::vector<Ref<Object>> mNormalMsgObjs;
    Ref<Object> mChangeGunMsgPanelObj;
    Ref<ChangeGunDialog> mChangeGunDialog;
    Ref<GunLook> mNewGunItemMsg1, mNewGunItemMsg2;  // the one that stands there, and the other one
    std::vector<Ref<Text>> mLvTxts;                 // the place's level goes for both
    Ref<Object> mFightPowerObj;                     // what the change brings
    Ref<Text> mFightPowerValueTxt;
    Ref<Image> mFightPowerSignImg;
    Ref<Button> mButtonGunOnWar;
    Ref<Object> mCurrentGunObj;
    bool isChanging = false;
    // Has to be set before SetChanging(true), which compares it at once.
    std::string mSelectChangeGunID;

    int mSelectSlotIndex = 1;
};
COMPONENT(GunDialog)

using namespace StaticDataInterface;

namespace {

std::string Damage(const std::string& gunID, int level) {
    // Without an aptitude of its own a gun is reckoned with 1, so guns that the player doesn't
    // have show a damage too: 0 becomes 1, 40 stays 40.
    int aptitude = std::max(GameFunction::GetMyGunAptitudeScoreID(gunID), 1);
    return GameFunction::GetScienceNumber(ToLong(GameFunction::GetShownGunAttack(gunID, level, aptitude)));
}

}  // namespace

void GunDialog::Started() {
    // New goods can change what is affordable, so the costs and the button are drawn again, but
    // not the gun's own figures.
    MessageManager::Hear(this, {Constant::MSG_UPDATE_PROPS}, [this] {
        for (auto& item : mGunItems) item->Refresh();
        ShowUpLevel(*Slot(mSelectSlotIndex));
    });
    MessageManager::Hear(this, {Constant::MSG_NOTIFY_REFRESH_SHIP_INFO}, [this] {
        // Guns that change sides do so while they are smallest.
        After(0.1f, [this] { InitGun(); });
        // mIsToBuild still holds what was last drawn, since InitGun comes 0.1 s later. Together
        // with a level above 0 it means that the gun has been finished just now.
        if (!mIsToBuild || Slot(mSelectSlotIndex)->gunLevel == 0) return;
        // The gun is done, and whoever taps now doesn't mean to raise it already.
        mUpLevelButton->interactable = false;
        After(0.5f, [this] { mUpLevelButton->interactable = true; });
    });
    object->Get<DialogActionDoMoveY>()->OpenAnim();
    // The largest ship decides how many places are shown, as far as there are items for them.
    // Places that the present ship lacks are shown too, and a tap on one tells which ship brings
    // it.
    int places = std::min(ShipData->GetShipMaxGunCount(), int(mGunItems.size()));
    for (int i = 0; i < int(mGunItems.size()); ++i) {
        mGunItems[i]->SetActive(i < places);
        mGunItems[i]->object->name = fmt::format("gun{}", i + 1);
        if (i < places)
            mGunItems[i]->Init(i + 1, On(this, [this](int place) { OnSelectGunItem(place); }),
                               On(this, [this](int place) { DownWarGun(place); }));
    }
    int wanted = GunPlace(GetParameter("buildType").Get<ShipBuildType>(ShipBuildType::None));
    // A place that was asked for but isn't there yet leaves the choice at place 1.
    if (Slot(wanted)) mSelectSlotIndex = wanted;
    // Also fills the dialog for the first time, as it ends in OnSelectGunItem.
    SetChanging(false);
}

void GunDialog::InitGun() {
    for (auto& item : mGunItems) item->Refresh();
    // Choosing the same place once more redraws everything that depends on it, in either mode.
    OnSelectGunItem(mSelectSlotIndex);
}

void GunDialog::OnSelectGunItem(int slotIndex) {
    auto* slot = Slot(slotIndex);
    if (!slot) {
        // Looks for the ship by the number of guns it carries: for place 5, the one that has five.
        if (auto* ship = ShipData->GetShipDataByGunCount(slotIndex))
            ApiHelper::Tip(Translated("船只类型达到{shipData}解锁", {{"shipData", Translated(ship->Name)}}));
        return;
    }
    // Refused before the choice is stored, so the place chosen before stays chosen.
    if (isChanging && slot->gunLevel == 0) return ApiHelper::Tip("请先建造该火炮");
    mSelectSlotIndex = slotIndex;
    for (auto& item : mGunItems) item->ShowSelectFlag(slotIndex);
    // The figures for raising aren't in sight now. They are drawn when SetChanging(false) chooses
    // the place again.
    if (isChanging) return UpDataGunPower();
    ShowGunAttributeInfo(slot->gunID);
    ShowUpLevel(*slot);
}

void GunDialog::ShowGunAttributeInfo(const std::string& gunID) {
    auto* slot = Slot(mSelectSlotIndex);
    auto* gun = slot ? mLook->Show(gunID) : nullptr;
    if (!gun) return;
    mGunLVTxt->SetText(fmt::format("Lv.{}", slot->gunLevel));
    mBaseHurt->SetText(Damage(gunID, slot->gunLevel));
    bool isLast = slot->gunLevel >= GunUpLevel->GetGunMaxLevel();
    // At the highest level there is no next damage, so the parent goes, and with it all that
    // surrounds the number.
    mNextHurt->object->Parent()->SetActive(!isLast);
    if (!isLast) mNextHurt->SetText(Damage(gunID, slot->gunLevel + 1));
    mFeatureTxt->SetText(GameFunction::GetHeroAttackSpeedDes(Utils::IntParseByString(gun->Feature)));
    mBulletCountTxt->SetText(fmt::format("{}/{}", gun->StartBulletCount, gun->MaxBulletCount));
    mEnergyTxt->SetText(fmt::format("{}", gun->Energy));
    mGunDesTxt->SetText(Translated(gun->Describes));
    auto special = GameFunction::GetGunSpecailAttrName(gunID);
    mSpecialAttrObj->SetActive(!special.empty());
    for (auto& [label, attribute] : special) {
        mSpecailAttLabelTxt->SetText(Translated(label));
        mSpecialAttrTxt->SetText(attribute.showValue);
    }
}

// What the next step takes, and what a press on the button does.
void GunDialog::ShowUpLevel(const GunInfo& slot) {
    // Only the colour; ChangeGun checks for itself whether the function is unlocked.
    mChangeGunButton->SetStyle(GameFunction::IsUnlockFunctionGunChange(false) ? "parchment" : "grey");
    bool isLast = slot.gunLevel >= GunUpLevel->GetGunMaxLevel();
    // The row of the present level holds what leaving it takes: at level 3 it is the price of 4.
    auto* row = GunUpLevel->GetGunData(slot.gunLevel);
    mCosts->SetActive(!isLast && row);
    // Show both draws the costs and tells whether they can be met. The tests in front keep the
    // cost lists from being read where there is no row or no further level.
    bool isOwned =
        !isLast && row &&
        mCosts->Show(*GunUpLevel->GetCostPropIds(slot.gunLevel), *GunUpLevel->GetCostPropCounts(slot.gunLevel), true);
    // Building, at level 0, isn't held back by a chapter. If the row asks for chapter 6 and the
    // player has reached 5, raising is barred, and the text says to pass 5.
    bool isBarred = row && slot.gunLevel > 0 && row->UnlcokChapterID > UserModel::Instance().mUnlockChapterID;
    mGunUpLVReminTxt->SetActive(isBarred && !isLast);
    if (isBarred)
        mGunUpLVReminTxt->SetText(Translated("通过第{chapter}章可升级", {{"chapter", row->UnlcokChapterID - 1}}));
    // The red mark needs the goods as well as GunIsUp, so it doesn't call the player to something
    // they can't pay for.
    mBtnReds->SetActive(isOwned && GameFunction::GunIsUp(slot.gunSlot, false));
    mIsToBuild = slot.gunLevel == 0;
    mUpLevelTxt->SetText(Translated(isLast ? "已满级" : slot.gunLevel > 0 ? "升级" : "建造"));
    mUpLevelButton->SetStyle(isOwned && !isBarred ? "green" : "grey");
}

void GunDialog::UpGunLevel() {
    auto* slot = Slot(mSelectSlotIndex);
    if (!slot || GetDestroy()) return;
    // Level 0 means that nothing stands there yet. Building takes its own way and closes the
    // dialog.
    if (slot->gunLevel == 0) return Build();
    auto* row = GunUpLevel->GetGunData(slot->gunLevel);
    // Goods are checked here only if the chapter allows the step. A barred place goes on to
    // UpLevelGunSlot, and an error from there leaves everything as it is.
    if (row && row->UnlcokChapterID <= UserModel::Instance().mUnlockChapterID &&
        !GameFunction::ShipWorkIsPayable(*GunUpLevel->GetCostPropIds(slot->gunLevel),
                                         *GunUpLevel->GetCostPropCounts(slot->gunLevel), true))
        return;
    ApiHelper::UpLevelGunSlot(mSelectSlotIndex, On(this, [this](int error) {
                                  if (error) return;
                                  ApiHelper::Tip("升级成功");
                                  InitGun();
                                  // After InitGun, so the animation plays on an item that already
                                  // shows the new level.
                                  mGunItems[mSelectSlotIndex - 1]->PlayUpLevelAnim();
                              }));
}

void GunDialog::Build() {
    // If the work can't begin, the dialog stays open with the same place chosen.
    if (!BeginGunWork(mSelectSlotIndex)) return;
    DialogManager::Instance().DestroyDialog(this);
    Input::Instance().Pause(1);  // the compass comes out under the button
}

void GunDialog::ExchangeGun() {
    // Stays off until 0.4 s after the answer, so a second exchange can't start while the guns are
    // still changing sides.
    mExchangeGunBtn->interactable = false;
    ApiHelper::ExchangeGunRack(On(this, [this](const std::vector<int>& changed) {
        // The answer lists the places that changed, counted from 1. An empty list means nothing
        // was exchanged, and the tip then says that both guns must be built.
        for (int place : changed) mGunItems[place - 1]->PlayExchangeAnim();
        After(0.4f, [this, isChanged = !changed.empty()] {
            ApiHelper::Tip(isChanged ? "上弦炮、下弦炮交换成功" : "上下两门炮都造好才能交换");
            mExchangeGunBtn->interactable = true;
        });
    }));
}

void GunDialog::MoreDes(const std::string& which) {
    auto* slot = Slot(mSelectSlotIndex);
    // Both guns are shown with the level of the place, since that is the level the new one would
    // have.
    if (slot) OpenOwnGun(which == "new" ? mSelectChangeGunID : slot->gunID, slot->gunLevel);
}

void GunDialog::Close() {
    if (GetDestroy()) return;
    ApiHelper::Announce(Constant::MSG_NOTIFY_CLICK_NEW_GUN);
    // Marks the dialog as closing while its animation still runs; a second Close and UpGunLevel
    // then return at once.
    SetDestroy(true);
    object->Get<DialogActionDoMoveY>()->CloseAnim(this);
}

// --- Another gun for the place

void GunDialog::SetChanging(bool isOn) {
    // Set before anything else, because OnSelectGunItem at the end reads it to decide which side
    // to fill.
    isChanging = isOn;
    for (auto& part : mNormalMsgObjs) part->SetActive(!isOn);
    mChangeGunMsgPanelObj->SetActive(isOn);
    for (auto& item : mGunItems) item->DownWarBtnState(isOn);
    // Of the normal parts only the first one fades in; the others appear at once.
    auto& shown = isOn ? mChangeGunMsgPanelObj : mNormalMsgObjs.front();
    shown->AsPanel()->alpha = 0;
    Tween::Fade(shown, 1, 0.3f);
    OnSelectGunItem(mSelectSlotIndex);
}

void GunDialog::ChangeGun() {
    auto* slot = Slot(mSelectSlotIndex);
    if (!slot || !GameFunction::IsUnlockFunctionGunChange(true)) return;
    if (slot->gunLevel == 0) return ApiHelper::Tip("请先建造该火炮");
    // 0 is below the qualities in use, so the best gun of all that can still be mounted is
    // proposed. If there is none, the comparison opens with the gun that already stands there.
    std::string best = ChangeGunDialog::GetMaxGunID(0);
    mSelectChangeGunID = best.empty() ? slot->gunID : best;
    SetChanging(true);
    // Opens the page of the proposed gun and marks it. Taps on cells and turns of the page both
    // come back through SelectChangeGun.
    mChangeGunDialog->Init(mSelectChangeGunID, On(this, [this](const std::string& gun) { SelectChangeGun(gun); }));
}

void GunDialog::UpGun() { SetChanging(false); }

void GunDialog::SelectChangeGun(const std::string& gunID) {
    mSelectChangeGunID = gunID;
    // The list waits for this answer to move its mark. ShowSelectFlag doesn't call back, so the
    // two can't chase each other.
    mChangeGunDialog->ShowSelectFlag(gunID);
    UpDataGunPower();
}

void GunDialog::UpDataGunPower() {
    auto* slot = Slot(mSelectSlotIndex);
    if (!slot) return;
    mNewGunItemMsg1->Show(slot->gunID);
    mNewGunItemMsg2->Show(mSelectChangeGunID);
    for (auto& text : mLvTxts) text->SetText(fmt::format("Lv.{}", slot->gunLevel));
    bool isThere = slot->gunID == mSelectChangeGunID;
    // A gun has a limited number of places. When they are used up the button turns grey, and the
    // gain is hidden.
    bool isFree = GameFunction::IsGunCanOnWar(mSelectChangeGunID);
    mCurrentGunObj->SetActive(isThere);
    mButtonGunOnWar->SetActive(!isThere);
    mButtonGunOnWar->SetStyle(isFree ? "green" : "grey");
    mFightPowerObj->SetActive(!isThere && isFree);
    // The ship's power with the picked gun in this place, less its present power. 12000 against
    // 12500 gives -500, which is shown as 500; the style and the picture tell that it is a loss.
    float gain = GameFunction::GetShipFightPower(mSelectSlotIndex, mSelectChangeGunID) -
                 RunningManager::Instance().CurFightPower();
    mFightPowerValueTxt->SetText(GameFunction::GetScienceNumber(ToLong(std::abs(gain))));
    mFightPowerValueTxt->SetStyle(gain >= 0 ? "enough" : "short");
    UnityHelper::UpdateSprite(
        gain >= 0 ? "Common/ImageBest/img_main_jiantou.png" : "Common/ImageBest/img_main_jiantou2.png",
        mFightPowerSignImg);
}

void GunDialog::Mount(int slotIndex, const std::string& gunID) {
    ApiHelper::ChangeGun(slotIndex, gunID, On(this, [this](int error) {
                             if (error) return;
                             ApiHelper::Tip("更换成功");
                             // The cells show how many places are still free, and that has just
                             // changed. Init fills them anew and returns to the page of the picked
                             // gun.
                             mChangeGunDialog->Init(mSelectChangeGunID,
                                                    On(this, [this](const std::string& gun) { SelectChangeGun(gun); }));
                             // In changing mode this ends in UpDataGunPower, which now finds the
                             // new gun in the place and swaps the button for the mark of the
                             // current gun.
                             InitGun();
                         }));
}

void GunDialog::OnWarGun() { Mount(mSelectSlotIndex, mSelectChangeGunID); }

// A place is never empty: the first gun of all comes back.
void GunDialog::DownWarGun(int slotIndex) {
    auto* slot = Slot(slotIndex);
    auto* first = StaticDataInterface::GunType->GetStartGunTypeData();
    if (!slot || !first) return;
    if (slot->gunLevel == 0) return ApiHelper::Tip("请先建造该火炮");
    // Taking down the first gun would put the same one back, so there is nothing to do.
    if (slot->gunID == first->ID) return ApiHelper::Tip("火炮已上阵");
    Mount(slotIndex, first->ID);
}

void GunDialog::GMButtonClick(const std::string& name) {
    if (!GameSettings::Instance().GM_TOOL_ENBALE) return;
    bool isAll = name == "GMUpLevelAllGunSlot";
    for (auto& [place, slot] : UserModel::Instance().mGunSlotInfos) {
        // Without the button for all, only the chosen place is raised.
        if (!isAll && place != mSelectSlotIndex) continue;
        // Raises level by level until an error comes back. The callback writes to a local
        // variable, so this relies on UpLevelGunSlot answering before it returns.
        for (bool isRaised = true; isRaised;)
            ApiHelper::UpLevelGunSlot(place, Always([&](int error) { isRaised = error == 0; }));
    }
    ApiHelper::Tip(isAll ? "GM升级到所有火炮槽位最大等级" : "GM升级到最大等级");
    // One redraw after all the steps brings the items and figures up to date.
    InitGun();
}
