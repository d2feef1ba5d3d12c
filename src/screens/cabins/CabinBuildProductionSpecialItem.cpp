/*
 * Shows one slot of a cabin that makes things with collectibles: nothing owned, idle, at work or
 * finished. Init reads the slot from the player's data, switches the matching objects on and
 * remembers the status it drew. ShowTime then runs each second, updates the clock and calls Init
 * again once the status has changed. The buttons send requests for the same room or open the
 * dialogs that go with it.
 */
#include "CabinBuildProductionSpecialItem.h"

#include "CollectionHouse.h"
#include "CollectionYield.h"
#include "StaticData/StaticCollectibles.h"
#include "StaticData/StaticTranslationText.h"
#include "actions/Collectibles.h"
#include "actions/Goods.h"
#include "core/Dialogs.h"
#include "core/Goods.h"
#include "core/Utils/Time.h"
#include "engine/controls/Button.h"
#include "engine/controls/Image.h"
#include "engine/controls/Text.h"
#include "engine/object/Object.h"
#include "engine/object/Register.h"
#include "model/UserModel.h"
#include "rules/Ads.h"
#include "rules/Cabins.h"
#include "rules/Goods.h"
#include "rules/Numbers.h"
#include "ui/DialogManager.h"
#include "ui/UnityHelper.h"

COMPONENT(CabinBuildProductionSpecialItem)

using namespace StaticDataInterface;

void CabinBuildProductionSpecialItem::Created() {
    Every(1, [this] { ShowTime(); });
}

// Looked up afresh at each call instead of being kept as a pointer, so it follows the player's
// data. Null if the cabin or the slot has no record.
const CollectiblesSlotInfo* CabinBuildProductionSpecialItem::Slot() const {
    auto* cabin = UserModel::Instance().mShipBuildInfos.Find(mRoom.shipBuildType);
    return cabin ? cabin->collectiblesSlotInfos.Find(mRoom.slotIndex) : nullptr;
}

// Rounded up to whole minutes: 1 second costs 1, 60 cost 1 and 61 cost 2, while 0 costs nothing.
int64_t CabinBuildProductionSpecialItem::MinutesLeft() const { return Slot() ? (Slot()->downTime + 59) / 60 : 0; }

void CabinBuildProductionSpecialItem::Init(const CabinBuildCommonMsg& room) {
    mRoom = room;
    // The arrows make sense only if there is another unlocked slot to go to.
    bool isOneOfMany = GameFunction::GetUnLockCabinBuildSlotCount(room.shipBuildType) > 1;
    mLeftBtnObj->SetActive(isOneOfMany);
    mRightBtnObj->SetActive(isOneOfMany);

    auto* slot = Slot();
    int64_t uid = slot ? slot->collectUID : -1;
    // Has to be set before ShowTime runs below, which compares it with the slot's status.
    mShown = slot ? slot->makeStatus : TaskStatus::None;
    // Owning nothing outranks the slot's status: the other states show only if there is at least
    // one collectible for this cabin.
    bool isAnyOwned = GameFunction::GetHaveCollectionCount(room.shipBuildType) > 0;
    bool isIdle = isAnyOwned && mShown == TaskStatus::None;
    mNoCollectionStateObj->SetActive(!isAnyOwned);
    mStateCommonObjs->SetActive(isAnyOwned);
    mChangeSignObj->SetActive(isIdle);
    mCanStartStateObj->SetActive(isIdle);
    mDoingStateObjs->SetActive(isAnyOwned && mShown == TaskStatus::Pending);
    mFinishStateObjs->SetActive(isAnyOwned && mShown == TaskStatus::Completed);
    int64_t best = GameFunction::GetShowIsToChangeCollectionEfficiency(CollectionHouse::Kind(room.shipBuildType));
    // The hint shows on an idle slot when a better collectible is at hand; -1 stands for no
    // candidate, and an equal one does not count as better.
    mIsHaveUpObj->SetActive(isIdle && best != -1 &&
                            GameFunction::GetCollectEfficiency(best) > GameFunction::GetCollectEfficiency(uid));
    ShowCollectible(uid);
    ShowTime();
}

// An empty slot comes in as -1. Without an owned collectible or its data row the sign for empty
// shows, the start button turns grey and the frame falls back to picture 107.
void CabinBuildProductionSpecialItem::ShowCollectible(int64_t uid) {
    auto* owned = UserModel::Instance().mCollectInfos.Find(uid);
    auto* row = owned ? Collectibles->GetCollectibles(owned->collectID) : nullptr;
    mEmptySignObj->SetActive(!row);
    mCollectionImg->SetActive(row);
    mCollectionLVTxt->SetText(fmt::format("Lv.{}", owned ? owned->collectLv : 0));
    mYield->SetActive(row);
    mCanStartStateObj->SetStyle(row ? "green" : "grey");
    UnityHelper::UpdateSprite(
        fmt::format("Common/ImageRes/QualityImages/img_tongyong_daojudi{}.png", row ? row->Quality : 107),
        mCollectionQualityBgImg);
    // What follows reads both row and owned; a row is only found through an owned collectible, so
    // this one test covers both.
    if (!row) return;
    UnityHelper::UpdateSprite("Common/ImageRes/Collections/" + row->Icon + ".png", mCollectionImg);
    auto type = mRoom.shipBuildType;
    mYield->Show(GameFunction::GetReceiveCollectionOutPutIncome(type, owned->collectID, owned->collectLv),
                 GameFunction::GetCabinCollectionNeedTime(type, owned->collectID));
}

void CabinBuildProductionSpecialItem::ShowTime() {
    auto* slot = Slot();
    if (mShown != TaskStatus::Pending || !slot) return;
    // Init stores the new status and calls ShowTime once more, where the two now agree, so this
    // goes no deeper than one step.
    if (slot->makeStatus != mShown) return Init(mRoom);
    mDownTimeTxt->SetText(Utils::GetTimeHMS(slot->downTime));
    int64_t held = UserModel::Instance().PropCount(Constant::MinTimeProp_ID), needed = MinutesLeft();
    mTimePropGoodTxt->SetText(
        fmt::format("{}/{}", GameFunction::GetScienceNumber(held), GameFunction::GetScienceNumber(needed)));
    // Exactly as many as needed is enough: 5 held for 5 minutes is not short.
    mTimePropGoodTxt->SetStyle(held < needed ? "short" : "enough");
}

// --- Buttons

void CabinBuildProductionSpecialItem::Change() {
    // The present collectible goes along, or -1 for an empty slot.
    DialogManager::Instance().CreateDialog(Constant::CollectionDialog,
                                           {{"shipBuildType", mRoom.shipBuildType},
                                            {"slotIndex", mRoom.slotIndex},
                                            {"collectUID", Slot() ? Slot()->collectUID : -1}});
}

void CabinBuildProductionSpecialItem::StartBtn() {
    ApiHelper::ShipBuildCollectiblesStartMake(mRoom.shipBuildType, mRoom.slotIndex);
}

void CabinBuildProductionSpecialItem::MultSpeedBtn() {
    // The need goes in as a negative change: with 90 seconds left it asks for -2. If the player
    // has enough the work is sped up at once; otherwise an advertisement is offered, and its
    // callback asks for the speed-up props.
    if (ApiHelper::PropsIsEnough(Constant::MinTimeProp_ID, -MinutesLeft(), false))
        return ApiHelper::ShipBuildCollectiblesAddSpeedMake(mRoom.shipBuildType, mRoom.slotIndex);
    Action<> watched = Always([] { ApiHelper::ShipBuildCollectionAdAddSpeedProp(); });
    DialogManager::Instance().CreateDialog(Constant::CommonAdGetRewardDialog,
                                           {{"adType", CommonAdType::MultSpeed}, {"callback", watched}});
}

void CabinBuildProductionSpecialItem::PropTime() {
    GameFunction::OpenGoodsMsgDialog({GoodsType::Props, Constant::MinTimeProp_ID, 1});
}

void CabinBuildProductionSpecialItem::FinishedBtnClick() {
    // The reward window shows the goods from the answer, so it can open only after the request has
    // succeeded.
    ApiHelper::ShipBuildCollectiblesEndMake(mRoom.shipBuildType, mRoom.slotIndex,
                                            Always([](int error, const std::vector<GoodsInfo>& goods) {
                                                if (!error) GameFunction::OpenRewardDialog(goods);
                                            }));
}

void CabinBuildProductionSpecialItem::GetFunctionBtnClick() {
    CollectionHouse::ShowSources(CollectionHouse::Kind(mRoom.shipBuildType));
}
