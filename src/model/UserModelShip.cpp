// The ship: who works where, its cabins and their collectibles, the hold, the compass, chance events and ship parts.

#include "StaticData/StaticCollectibles.h"
#include "StaticData/StaticMantisEvent.h"
#include "StaticData/StaticShipPart.h"
#include "core/Constant.h"
#include "model/UserModel.h"
#include "rules/Cabins.h"

// --- Places for the crew. A sailor has at most one, in a cabin or at the head of a fleet ship.

void UserModel::ShipBuildOnWarHero(ShipBuildType buildTypeID, int64_t myHeroUID) {
    auto* cabin = mShipBuildInfos.Find(buildTypeID);
    // Someone who works here already keeps his position in the list. A missing cabin ends the call
    // before he could lose his old place.
    if (!cabin || std::ranges::count(cabin->heroUIDs, myHeroUID) > 0) return;
    // He must leave his old place before he is added; the other way round, this would take him out
    // of the new one.
    CheckOffWarHeroByFunction(myHeroUID);
    cabin->heroUIDs.push_back(myHeroUID);
}

void UserModel::ShipBuildOffWarHero(int64_t myHeroUID) {
    // The search ends at the first hit, which is enough as long as each sailor has one place at
    // most.
    for (auto& [type, cabin] : Change(mShipBuildInfos))
        if (std::erase(cabin.heroUIDs, myHeroUID) > 0) return;
}

void UserModel::FleetSlotOffWarHero(int64_t myHeroUID) {
    for (auto& [id, slot] : Change(mFleetSlotInfos))
        if (slot.heroUId == myHeroUID) {
            // 0 stands for a ship without a leader. Her production time isn't changed by his
            // leaving.
            slot.heroUId = 0;
            return;
        }
}

void UserModel::CheckOffWarHeroByFunction(int64_t heroUID) {
    // He can be in either kind of place, so both are searched. Each search does nothing if he
    // isn't found.
    ShipBuildOffWarHero(heroUID);
    FleetSlotOffWarHero(heroUID);
}

// --- Cabins and the ship's stage

void UserModel::StartUpLevelShipBuild(ShipBuildType buildTypeID) {
    if (auto* cabin = Change(mShipBuildInfos.Find(buildTypeID))) cabin->buildStatus = TaskStatus::Pending;
}

void UserModel::UpLevelShipBuild(ShipBuildType buildTypeID) {
    auto* cabin = mShipBuildInfos.Find(buildTypeID);
    if (!cabin) return;
    // The level goes up here, not in StartUpLevelShipBuild, which only marks the cabin as Pending.
    // The mark isn't tested, so each call counts as a finished upgrade.
    Add(cabin->buildLevel, 1);
    cabin->buildStatus = TaskStatus::None;
}

void UserModel::ShipUpStage() {
    // The stage is raised first, so that the guns and cabins set up next already go by the new
    // one.
    Add(mShipStage, 1);
    InitGunInfo();
    InitShipBuildInfo();
    // Progress on the tasks of the old stage doesn't count for the next.
    mShipUpStageTaskInfo.clear();
}

void UserModel::ActivateShipBuildBuf(ShipBuildType buildType) {
    auto& boost = mShipBuildBuf[buildType];
    boost.buildTypeID = buildType;
    // A boost that is still running is made longer, not replaced: with 20 left, the next one
    // brings it to 80.
    Add(boost.bufDownTime, 60);
    Add(boost.times, 1);
}

void UserModel::UpdateCabinBuildMultSpeedAdCount(int count) {
    Add(mCabinBuildMultSpeedAdCount, count);
    AddDayData(Constant::KEY_CABINBUILD_MULT_SPEED);
}

// --- Collectibles

int64_t UserModel::AddCollections(const std::string& collectionID, int collectionLevel) {
    // Each collectible has a UID of its own, so several with the same ID can be held and worn
    // apart from each other.
    int64_t uid = NewId(mCollectInfos);
    Change(mCollectInfos).Add(uid, {uid, collectionID, collectionLevel});
    return uid;
}

void UserModel::SellCollection(int64_t collectionUID) {
    // It is erased before the replacements are looked up below. An unknown UID ends the call
    // without touching a cabin.
    if (!mCollectInfos.erase(collectionUID)) return;
    for (auto& [type, cabin] : Change(mShipBuildInfos))
        for (auto& [index, place] : cabin.collectiblesSlotInfos)
            if (place.collectUID == collectionUID) place.collectUID = GameFunction::GetFirstCollectUID(type);
}

void UserModel::ShipBuildOnWearCollection(ShipBuildType buildTypeID, int collectSlotIndex, int64_t collectUID) {
    auto* target = Change(mShipBuildInfos.Find(buildTypeID));
    // The target is checked first, so that a missing cabin doesn't cost the collectible its old
    // place.
    if (!target) return;
    for (auto& [type, cabin] : mShipBuildInfos)
        for (auto& [index, place] : cabin.collectiblesSlotInfos)
            if (place.collectUID == collectUID && place.makeStatus == TaskStatus::None) place.collectUID = -1;
    // Add makes the place if it is new and leaves a known one as it is, so its making status
    // survives the change.
    target->collectiblesSlotInfos.Add(collectSlotIndex, {collectSlotIndex});
    target->collectiblesSlotInfos.at(collectSlotIndex).collectUID = collectUID;
}

void UserModel::ShipBuildOffWearCollection(ShipBuildType buildTypeID, int collectSlotIndex) {
    // The place remains in the cabin with -1, ready to be filled again.
    if (auto* place = Change(FindCollectiblesSlot(buildTypeID, collectSlotIndex))) place->collectUID = -1;
}

CollectiblesSlotInfo* UserModel::FindCollectiblesSlot(ShipBuildType buildTypeID, int collectSlotIndex) {
    auto* cabin = mShipBuildInfos.Find(buildTypeID);
    return cabin ? cabin->collectiblesSlotInfos.Find(collectSlotIndex) : nullptr;
}

void UserModel::ShipBuildCollectiblesStartMake(ShipBuildType buildTypeID, int collectSlotIndex) {
    auto* place = FindCollectiblesSlot(buildTypeID, collectSlotIndex);
    auto* collectible = place ? mCollectInfos.Find(place->collectUID) : nullptr;
    // Making needs a collectible that is worn, still owned and listed in the table. A place that
    // lacks one of these stays as it was.
    if (!collectible || !StaticDataInterface::Collectibles->GetCollectibles(collectible->collectID)) return;
    Change(place->downTime) = GameFunction::GetCabinCollectionNeedTime(buildTypeID, collectible->collectID);
    place->makeStatus = TaskStatus::Pending;
}

void UserModel::ShipBuildCollectiblesEndMake(ShipBuildType buildTypeID, int collectSlotIndex) {
    auto* place = FindCollectiblesSlot(buildTypeID, collectSlotIndex);
    // Only a finished making can be closed. A call that comes too early leaves the place Pending.
    if (place && place->makeStatus == TaskStatus::Completed) Change(place->makeStatus) = TaskStatus::None;
}

void UserModel::ShipBuildCollectiblesAddSpeedMake(ShipBuildType buildTypeID, int collectSlotIndex, int64_t downTime) {
    auto* place = Change(FindCollectiblesSlot(buildTypeID, collectSlotIndex));
    if (!place) return;
    // This is the new time left, not an amount to take off: with 90 left, a call with 30 leaves
    // 30, not 60.
    place->downTime = downTime;
    // From 0 down the making is done, and ShipBuildCollectiblesEndMake can close it.
    if (downTime < 1) place->makeStatus = TaskStatus::Completed;
}

// --- The hold

void UserModel::AddSalvageGoods(const std::string& goodsID) { Change(mSalvageGoodsIDs).push_back(goodsID); }

std::string UserModel::RemoveSalvageGoods(int listIndex) {
    // An index outside the hold answers with an empty string and removes nothing.
    if (listIndex < 0 || listIndex >= int(mSalvageGoodsIDs.size())) return "";
    // Copied before the erase, which destroys the entry. The goods behind it move up by one.
    std::string removed = mSalvageGoodsIDs[listIndex];
    Change(mSalvageGoodsIDs).erase(mSalvageGoodsIDs.begin() + listIndex);
    return removed;
}

std::vector<std::string> UserModel::KeepSalvageGoods(int keepCount) {
    std::vector<std::string> lost;
    // Chance decides what goes overboard. With 5 aboard and room for 3, two are lost; a negative
    // number counts as 0 and empties the hold. The size is read anew for each draw, since each
    // removal makes the hold smaller.
    while (int(mSalvageGoodsIDs.size()) > std::max(keepCount, 0))
        lost.push_back(RemoveSalvageGoods(RandomHelper::RandomRange(0, int(mSalvageGoodsIDs.size()))));
    return lost;
}

void UserModel::ReceiveSalvageGoods() { Change(mSalvageGoodsIDs).clear(); }

void UserModel::NoteFindsOnDeck(const std::vector<std::string>& finds) {
    // The same finds as before change nothing, so the comparison spares a needless call of Age.
    if (finds != mFindsOnDeck) Age([&] { mFindsOnDeck = finds; });
}

void UserModel::StowFindsOnDeck() {
    if (mFindsOnDeck.empty()) return;
    Age([&] {
        // The deck is emptied before the first find goes into the hold, so a second call has
        // nothing left to stow twice.
        for (auto& find : std::exchange(mFindsOnDeck, {})) AddSalvageGoods(find);
    });
}

void UserModel::UpdateDealGoods(const std::string& goodsID, int64_t count) {
    int64_t& held = mDealGoodsIDs[goodsID];
    Add(held, count);
    // Goods that are used up leave the map instead of staying with 0 or less: 3 held and -5 makes
    // -2, and the entry goes. After that, held refers to nothing and must not be used.
    if (held <= 0) mDealGoodsIDs.erase(goodsID);
}

void UserModel::ChangeAutoSalvage() { Change(mIsAutoSalvage) = !mIsAutoSalvage; }

void UserModel::UpdateShipAttribute(AttributeType type, float value) { Change(mShipAttributes)[type] = value; }

// --- Compass

void UserModel::AddShipCompassCountByAd(int recoveryCount) {
    // An ad counts once, however many uses it brings.
    Add(mShipCompassAdCount, 1);
    Add(mShipCompassTimes, recoveryCount);
    AddDayData(Constant::KEY_SHIP_COMPASS_TIMES);
}

void UserModel::AddShipCompassCoun(int64_t times) { Add(mShipCompassTimes, times); }

void UserModel::StartShipCompass() {
    // Without a use left nothing happens, so the number of times the compass was started rises
    // only when a use was paid for it.
    if (mShipCompassTimes <= 0) return;
    Add(mShipCompassTimes, -1);
    Add(mShipCompassExecTimes, 1);
}

// It gives one use at most.
void UserModel::ReduceShipCompassCD(int64_t time) { MoveCompass(std::min(time, mShipCompassRecoveTime)); }

// The ship sails on by herself: that alone makes no other record.
void UserModel::AddSaileExplore(float addExplore) {
    // The way ends at 100: from 98.5, another 4 gives 100 and the rest is lost. EndBattle sets it
    // back to 0 for a new chapter.
    Age([&] { mSailExplore = std::min(mSailExplore + addExplore, 100.f); });
}

// --- Chance events

void UserModel::AddTrainEvent() {
    auto& table = *StaticDataInterface::MantisEvent;
    auto open = table.Where([&](auto& row) { return row.Unlock <= mUnlockChapterID; });
    if (open.empty()) return;
    // The draw is made over the open events alone, and its answer is an index into that same list,
    // not into the whole table.
    auto* event = open[RandomHelper::RandomWeightsIndex(table.Column(open, &Static_MantisEvent_t::TriggerWeight))];
    int64_t uid = NewId(mTrainEventInfos);
    Change(mTrainEventInfos).Add(uid, {uid, event->BubbleId, event->RewardType});
}

void UserModel::UpdateTrainPoint(int value) { Add(mTrainEventPointCount, value); }

void UserModel::RemoveTrainEvent(int64_t eventID) {
    // -1 stands for all events at once; any other number removes the one with that UID.
    if (eventID == -1)
        Change(mTrainEventInfos).clear();
    else
        Change(mTrainEventInfos).erase(eventID);
}

void UserModel::AddTrainEventAdsTimes(int times) { Add(mTrainEventAdsTimes, times); }

// --- Ship parts

void UserModel::UpLevelShipPart(const std::string& shipPartID) {
    // The first call for a part makes its entry, so gaining a part and improving it are the same
    // step.
    auto& part = mNewShipPartInfos[shipPartID];
    part.shipParID = shipPartID;
    Add(part.qualityLevel, 1);
}

void UserModel::WearShipPart(const std::string& shipPartID) {
    auto* part = mNewShipPartInfos.Find(shipPartID);
    // The kind of part comes from the row for its present quality, so a part that isn't owned or
    // has no such row can't be worn.
    auto* row = part ? StaticDataInterface::ShipPart->GetShipPartData(shipPartID, part->qualityLevel) : nullptr;
    if (!row) return;
    // There is one entry for each kind, so a new part takes the place of the old one. The isHide
    // setting isn't touched and goes on to the new part.
    auto& worn = Change(mNewWearShipPartInfos)[ShipPartType(row->PartType)];
    worn.shipPartType = ShipPartType(row->PartType);
    worn.partID = shipPartID;
}

void UserModel::UnWearShipPart(ShipPartType shipPartType) {
    // The entry stays without a part, which keeps its isHide setting for the next one.
    if (auto* worn = Change(mNewWearShipPartInfos.Find(shipPartType))) worn->partID = "";
}

void UserModel::HideShipPartEffect(ShipPartType shipPartType, bool isHide) {
    if (auto* worn = Change(mNewWearShipPartInfos.Find(shipPartType))) worn->isHide = isHide;
}
