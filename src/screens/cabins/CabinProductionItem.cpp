/*
 * Draws one slot of a cabin according to the collectible in it and the status of its work. Init
 * reads the slot from UserModel and remembers the drawn status in mShown. ShowTime renews the
 * countdown and goes back to Init once the model's status differs from mShown. CollectAll stands
 * apart from the single slot and asks for the rewards of all cabins at once.
 */
#include "CabinProductionItem.h"

#include "StaticData/StaticCollectibles.h"
#include "actions/Collectibles.h"
#include "actions/Goods.h"
#include "core/Routes.h"
#include "core/Utils/Time.h"
#include "engine/controls/Image.h"
#include "engine/controls/Text.h"
#include "engine/object/Object.h"
#include "engine/object/Register.h"
#include "model/UserModel.h"
#include "rules/Cabins.h"
#include "rules/Goods.h"
#include "ui/UnityHelper.h"

COMPONENT(CabinProductionItem)

const CollectiblesSlotInfo* CabinProductionItem::Slot() const {
    auto* cabin = UserModel::Instance().mShipBuildInfos.Find(mRoom.shipBuildType);
    return cabin ? cabin->collectiblesSlotInfos.Find(mRoom.slotIndex) : nullptr;
}

bool CabinProductionItem::IsEmpty() const {
    auto* slot = Slot();
    // A slot also counts as empty when its uid is not among the player's collectibles. A false
    // result thus promises both a slot and an owned collectible, on which IsFinished and Init rely
    // when they use Slot() untested.
    return !slot || !UserModel::Instance().mCollectInfos.contains(slot->collectUID);
}

bool CabinProductionItem::IsFinished() const { return !IsEmpty() && Slot()->makeStatus == TaskStatus::Completed; }

void CabinProductionItem::Init(const CabinBuildCommonMsg& room) {
    auto& player = UserModel::Instance();
    mRoom = room;
    bool isPlace = room.shipBuildType != ShipBuildType::None;
    // A collectible is sought only for an empty place in a real cabin; -1 means that there is none
    // to put in.
    int64_t best = isPlace && IsEmpty() ? GameFunction::GetFirstCollectUID(room.shipBuildType) : -1;
    if (best != -1) ApiHelper::ShipBuildOnWearCollectibles(room.shipBuildType, room.slotIndex, best);

    // Asked again after the request above, so that whatever it has changed by now is drawn.
    bool isEmpty = IsEmpty();
    mShown = isEmpty ? TaskStatus::None : Slot()->makeStatus;
    mEmptyStateObj->SetActive(isPlace && isEmpty);
    mCollectImg->SetActive(!isEmpty);
    // An empty place and an idle collectible both have the status None, so isEmpty must tell them
    // apart.
    mFreeStateObj->SetActive(!isEmpty && mShown == TaskStatus::None);
    mDoingStateObj->SetActive(mShown == TaskStatus::Pending);
    mCabinRewardIcon->SetActive(mShown == TaskStatus::Completed);
    if (isEmpty) return;
    auto* row =
        StaticDataInterface::Collectibles->GetCollectibles(player.mCollectInfos.at(Slot()->collectUID).collectID);
    if (row) UnityHelper::UpdateSprite("Common/ImageRes/Collections/" + row->Res + ".png", mCollectImg);
    // Picture numbers begin at 1 with AnimalHouse and follow the order of ShipBuildType.
    int house = int(room.shipBuildType) - int(ShipBuildType::AnimalHouse) + 1;
    UnityHelper::UpdateSprite(fmt::format("Dialog/CabinBuildDialog/Res/img_chuancang_shouhuo{}.png", house),
                              mCabinRewardIcon);
    ShowTime();
}

void CabinProductionItem::ShowTime() {
    if (mShown != TaskStatus::Pending || IsEmpty()) return;
    // Init stores the new status before it calls ShowTime again, so the two do not call each other
    // without end.
    if (Slot()->makeStatus != mShown) return Init(mRoom);
    mDoingDownTimeTxt->SetText(Utils::GetTimeHMS(Slot()->downTime));
}

void CabinProductionItem::CollectAll() {
    ApiHelper::OneKeyReceiveCabinAllReward(Always([](int error, const std::vector<GoodsInfo>& goods) {
        // On an error neither the reward window nor the announcement follows.
        if (error) return;
        std::vector<GoodsInfo> sum;
        ApiHelper::Merge(sum, goods);
        GameFunction::OpenRewardDialog(sum);
        ApiHelper::Announce(Constant::MSG_NOTIFY_ONEKEY_RECIEVEREWARD);
    }));
}
