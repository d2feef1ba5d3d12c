/*
 * Runs the cabins on deck. Each update checks whether the cabin is built, hides or shows its view,
 * and then either paints the item lying in a box or brings the bubble up to date. A tap on the
 * bubble goes to the ship as an event of that cabin. InitEvent, RefreshPaint and UpdateAI use the
 * view unchecked, so it has to be there before them.
 */
#include "BattleBuildingObjectData.h"

#include "BattleShipObjectData.h"
#include "StaticData/StaticDrift.h"
#include "StaticData/StaticShipBuild.h"
#include "battle/BattleManager.h"
#include "battle/effect/BattleBubbleData.h"
#include "battle/object/BattleBaseObjectUnit.h"
#include "battle/parts/SeaComponents.h"
#include "engine/object/Object.h"
#include "model/UserModel.h"

using enum ShipBuildType;

namespace {

BattleShipObjectData& Ship() { return *BattleManager::Instance().mBattleShipObjectData; }

// The two boxes stand on the level of another cabin: a FishingBox is seen once Food is above level
// 0, a SalvageBox once Decomposing is.
ShipBuildType BuiltWith(ShipBuildType cabin) {
    return cabin == FishingBox ? Food : cabin == SalvageBox ? Decomposing : cabin;
}

// The slots that change with the level. With a look of 3, Food shows "huolu_3"; a cabin not named
// here gets no slots, so RefreshPaint changes nothing on it.
std::vector<std::string_view> Slots(ShipBuildType cabin) {
    switch (cabin) {
        case OowderKeg:
            return {"huoyaotong"};
        case SalvageGun:
            return {"shitou", "shishen"};
        case Rudder:
            return {"2chuanduo", "3chuanduo", "4chuanduo"};
        case RepairKits:
            return {"xiulixiang"};
        case Food:
            return {"huolu"};
        case WarDurm:
            return {"zhangu"};
        case Warehouse:
            return {"huocang"};
        case Fishing:
            return {"yugan", "zhuanlun", "lun", "yupiao"};
        case Decomposing:
            return {"fenjietai"};
        default:
            return {};
    }
}

}  // namespace

void BattleBuildingObjectData::InitAttribute() {
    BattleUnitObjectData::InitAttribute();
    // Cleared after the base has run, so that nothing set there stays.
    mBattleBaseAI = nullptr;
}

bool BattleBuildingObjectData::IsBuilt() const {
    auto* info = UserModel::Instance().mShipBuildInfos.Find(BuiltWith(mShipBuildType));
    return info && info->buildLevel > 0;
}

void BattleBuildingObjectData::InitEvent() {
    auto& bubble = mBattleBaseObjectUnit->mBattleUnitConfig->mShipEventComponent;
    if (bubble) bubble->SetClickCallBack(On(this, [this] { Ship().ClickEvent(mShipBuildType); }));
}

void BattleBuildingObjectData::RefreshPaint() {
    auto* info = UserModel::Instance().mShipBuildInfos.Find(mShipBuildType);
    auto* row = info ? StaticDataInterface::ShipBuild->GetShipBuildData(mShipBuildType, info->buildLevel) : nullptr;
    int look = 0;
    // Without a row or a readable number the cabin keeps the look it has.
    if (!row || !ParseText(row->Res, look)) return;
    for (auto slot : Slots(mShipBuildType)) mBattleBaseObjectUnit->SetAttachment(slot, look);
}

void BattleBuildingObjectData::UpdateAI(float) {
    auto& view = *mBattleBaseObjectUnit;
    auto cabin = BuiltWith(mShipBuildType);
    // Compared by the cabin that counts, so in video mode both boxes vanish along with Food and
    // Decomposing.
    bool isInTheWay =
        BattleManager::Instance().mIsVideoMode && (cabin == Food || cabin == Fishing || cabin == Decomposing);
    if (!IsBuilt() || isInTheWay) return view.Hide();
    view.Display();
    if (mShipBuildType == FishingBox || mShipBuildType == SalvageBox) {
        auto* item = StaticDataInterface::Drift->GetDrift(mShipBuildType == FishingBox ? Ship().mFishingBoxId
                                                                                       : Ship().mSalvageBoxId);
        // Stays 0 when the box's id has no row, which asks for "wupin_0".
        int look = 0;
        if (item) ParseText(item->DeckRes, look);
        return view.SetAttachment("wupin", look);
    }
    // Boxes have returned by now and never get here.
    UpdateBubble();
}

void BattleBuildingObjectData::UpdateBubble() {
    bool hasWork = mShipBuildType == Rudder || mShipBuildType == Food || mShipBuildType == Fishing ||
                   mShipBuildType == Decomposing;
    // Unlike UpdateAI, this may be called while there is no view yet.
    auto* config = mBattleBaseObjectUnit ? mBattleBaseObjectUnit->mBattleUnitConfig.get() : nullptr;
    if (!hasWork || !config || !config->mShipEventComponent) return;
    auto& bubble = config->mShipEventComponent;
    auto& event = Ship().Event(mShipBuildType);
    // While the cabin is rebuilt, the sign of that has this place.
    bool isShown =
        event.mIsNeed && BattleManager::Instance().mIsSail && !BattleBuildingEventData::IsUnderWay(mShipBuildType);
    bubble->object->SetActive(isShown);
    // When no clicks are needed the bubble shows empty, which avoids dividing by zero.
    if (isShown) bubble->Show(event.mNeedClickNum > 0 ? event.mCurClickNum / event.mNeedClickNum : 0);
}
