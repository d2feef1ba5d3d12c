/*
 * Changes which guns a player owns, where they stand and how far their places are raised, as the
 * tables and the player's record allow. A request that can fail is checked first, then paid for,
 * then written to the record, and only after that announced. Drawing cards gives no gun by itself:
 * StartDrawGunCard stores the cards as the room's offer, AddMyGunInfo adds a gun, and EndGunOffer
 * empties the offers. A counter in each room's record carries the luck from one draw to the next.
 */
#include "Guns.h"

#include "Goods.h"
#include "StaticData/StaticConfig.h"
#include "StaticData/StaticGunCardPool.h"
#include "StaticData/StaticGunType.h"
#include "StaticData/StaticGunUpLevel.h"
#include "StaticData/StaticTranslationText.h"
#include "core/Goods.h"
#include "core/Routes.h"
#include "core/Utils/Parse.h"
#include "model/UserModel.h"
#include "platform/DataAnalyticsManager.h"
#include "rules/Gifts.h"
#include "rules/Guns.h"
#include "rules/Ship.h"
#include "rules/Tasks.h"

namespace ApiHelper {

namespace {

const Static_GunCardPool_t* Room(int roomID) { return StaticDataInterface::GunCardPool->GetGunCardData(roomID); }

// The room's own guns come by luck, which grows with every draw without one. A new draw for an advertisement has them
// for certain once there were enough of those.
bool DrawsExclusive(const Static_GunCardPool_t& room, bool isRefresh) {
    auto* record = UserModel::Instance().mGunRoomInfos.Find(room.ID);
    int draws = record ? record->refreshTimes : 0;
    // The stored count leaves out the draw now being made, hence the + 1: with VariantFloors at
    // 10, a count of 9 is enough.
    if (isRefresh && draws + 1 >= room.VariantFloors) return true;
    // Luck starts to grow only past VariantProbabilityRefresh. With that at 5, a base of 0.1 and a
    // step of 0.05, 7 draws give 0.1 + 2 * 0.05 = 0.2. Without the max, 3 draws would push the
    // chance below its base.
    int extra = std::max(0, draws - room.VariantProbabilityRefresh);
    return RandomHelper::RandomRange(0.f, 1.f) <=
           room.VariantBaseProbability + room.VariantIncrementalProbability * float(extra);
}

}  // namespace

void AddMyGunInfo(const std::string& gunID, int aptitude, const Callback& callBack) {
    auto& player = UserModel::Writable();
    auto* owned = player.mMyGunInfos.Find(gunID);
    // The same aptitude is refused too: a gun held at 3 gives way to a 4, not to another 3.
    if (owned && owned->gunAptitude >= aptitude) return Refuse(callBack, "不能选择火力低的火炮");
    player.AddMyGunInfo(gunID, aptitude);
    callBack(0);
    Announce(Constant::MSG_NOTIFY_REFRESH_SHIP_INFO);
    Announce(Constant::MSG_NOTIFY_CLICK_NEW_GUN);
    GameFunction::ExecTaskEvent(TaskType::GunPowerUpXQuality);
    auto* row = StaticDataInterface::GunType->GetGunTypeData(gunID);
    // Null for a gun that was not owned before, so only a better copy of an owned gun is reported
    // here.
    if (owned && row)
        DataAnalyticsManager::GetGun(gunID, aptitude, row->Quality, GameFunction::GetGunAptitudeScoreID(*owned));
}

// --- Places on deck

void UpLevelGunSlot(int slotIndex, const Callback& callBack) {
    auto& player = UserModel::Writable();
    auto* place = player.mGunSlotInfos.Find(slotIndex);
    if (!place) return Refuse(callBack, Translated("不存在的炮位{0}", {{"0", slotIndex}}));
    auto& levels = *StaticDataInterface::GunUpLevel;
    if (place->gunLevel >= levels.GetGunMaxLevel()) return Refuse(callBack, "已达最大等级");
    // The row of the present level holds the price and the chapter for leaving it: going from 4 to
    // 5 reads row 4.
    auto* row = levels.GetGunData(place->gunLevel);
    if (!row) return Refuse(callBack, Translated("不存在的火炮等级{0}", {{"0", place->gunLevel}}));
    // GunIsUp names the chapter that is missing; CostProps names the goods.
    if (row->UnlcokChapterID > player.mUnlockChapterID && !GameFunction::GunIsUp(slotIndex, true))
        return Refuse(callBack);
    // Stays the last check, because it takes the goods: a refusal after it would cost the player
    // the price for nothing.
    if (!CostProps(row->UseGoodsIDs, row->UseGoodsCounts, PropChannelType::UpLevelGunSlot)) return Refuse(callBack);

    player.UpLevelGunSlot(slotIndex);
    Announce(Constant::MSG_NOTIFY_REFRESH_SHIP_INFO);
    callBack(0);
    GameFunction::ExecTaskEvent(TaskType::GunUpLvToLvCount);
    DataAnalyticsManager::CannonUpgrade(slotIndex, place->gunLevel);
}

void SetGunIsNew(int slotIndex, const std::string& gunID, bool isNew) {
    auto& player = UserModel::Writable();
    auto* place = player.mGunSlotInfos.Find(slotIndex);
    // Only guns the place already has a mark for are changed; for others nothing is written or
    // announced.
    if (!place || !place->gunRedDic.contains(gunID)) return;
    player.SetGunRedDic(slotIndex, gunID, isNew);
    Announce(Constant::MSG_NOTIFY_REFRESH_GUN_RED);
}

void ChangeGun(int slotIndex, const std::string& gunID, const Callback& callBack) {
    auto& player = UserModel::Writable();
    if (!player.mGunSlotInfos.contains(slotIndex))
        return Refuse(callBack, Translated("不存在的炮位{0}", {{"0", slotIndex}}));
    if (!StaticDataInterface::GunType->GetGunTypeData(gunID)) return Refuse(callBack, "不存在的火炮ID");
    // "New" means not yet obtained here, as the refusal says, so a true answer stops the change.
    if (GameFunction::JudgeGunIsNew(gunID)) return Refuse(callBack, "请先获得该火炮");
    if (GameFunction::GetGunFreeMounts(gunID) <= 0) return Refuse(callBack, "该火炮已达最大上阵数量");
    player.ChangeGun(slotIndex, gunID);
    Announce(Constant::MSG_NOTIFY_REFRESH_SHIP_INFO);
    Announce(Constant::MSG_NOTIFY_CHANGE_SHIP_TURRET);
    callBack(0);
}

void ExchangeGunRack(const Action<std::vector<int>>& callBack) {
    // There is nothing to refuse: the announcements go out even when no place changed, and the
    // list tells the caller which did.
    auto changed = UserModel::Writable().ExchangeGunRack();
    Announce(Constant::MSG_NOTIFY_REFRESH_SHIP_INFO);
    Announce(Constant::MSG_NOTIFY_CHANGE_SHIP_TURRET);
    callBack(changed);
}

// --- Cards

void StartDrawGunCard(int roomID, int guideIndex, bool isAdRefresh, const Action<int, GunCards>& callBack) {
    auto* room = Room(roomID);
    if (!room) return Refuse(callBack, Translated("不存在的火炮房间：{0}", {{"0", roomID}}));
    // A draw for an advertisement skips this check and the price below, so it is free and works
    // even when no gun of the room can be raised.
    if (!isAdRefresh && GameFunction::GetGunsToForge(roomID).empty())
        return Refuse(callBack, "这座炮坊的火炮都已达上限");
    // Answers 15 instead of a plain refusal, so the caller can tell missing technology points from
    // other failures.
    if (!isAdRefresh && !CostProps(Constant::TechnologyPoint, room->CostTechnologyCount, PropChannelType::None))
        return callBack(15, {});
    // The fixed guide cards leave the room's draw counter alone, but their price has already been
    // taken above.
    auto cards = guideIndex == 1 ? GetFirstGuideDrawGunCards() : GetDrawGunCards(roomID, isAdRefresh);
    UserModel::Writable().OfferGuns(roomID, cards);
    callBack(0, cards);
    GameFunction::ExecTaskEvent(TaskType::ExtractXGun, 1, std::to_string(roomID));
    // Asks about the next draw, not this one: at a price of 20 with 15 points left, the gift is
    // pushed.
    if (!PropsIsEnough(Constant::TechnologyPoint, -room->CostTechnologyCount, false))
        GameFunction::NotifyGiftPush(GiftPushType::DrawGunCard_Not_Enough);
    DataAnalyticsManager::DrawGun(roomID, isAdRefresh);
}

void EndGunOffer() {
    auto& player = UserModel::Writable();
    for (auto& [roomID, room] : player.mGunRoomInfos)
        if (!room.offer.empty()) player.OfferGuns(roomID, {});
}

// Ids without gun data are dropped, so the offer can be shorter than the configured list.
GunCards GetFirstGuideDrawGunCards() {
    GunCards cards;
    for (auto& gunID : StaticDataInterface::Configs->GetStringArrayDataById("GuideDrawGunIds"))
        if (auto gun = GameFunction::GetGunBaseInfoByGunId(gunID, false, false)) cards.push_back(*gun);
    return cards;
}

// Every call for a known room counts as a real draw, since it moves the room's counter; it can't
// serve as a preview. An exclusive gun takes one of three places, random guns fill the rest, and a
// useful gun is put in if none came up.
GunCards GetDrawGunCards(int roomID, bool isRefresh) {
    auto* room = Room(roomID);
    if (!room) return {};
    auto& player = UserModel::Writable();
    std::vector<std::string> gunIDs;
    int draws = 3;
    if (DrawsExclusive(*room, isRefresh)) {
        gunIDs.push_back(Utils::GetRandomCharByString(room->ExclusiveGunId, ';'));
        player.ClearGunRoomFloorTimes(roomID);
        --draws;
    } else {
        player.AddGunRoomFloorTimes(roomID);
    }

    std::vector<int> qualities;
    // Qualities run downwards from MinQuality, the larger number: 5 and 3 give 5, 4, 3. The
    // weights must be in the same order, because they are matched by position.
    for (int quality = room->MinQuality; quality >= room->MaxQuality; --quality) qualities.push_back(quality);
    auto weights = Utils::ParseIntStrings(isRefresh ? room->AdQualityWeight : room->QualityWeight, ';');
    for (; draws > 0; --draws) {
        int quality = RandomHelper::RandomItemByWeights(qualities, weights);
        auto others = StaticDataInterface::GunType->GetGunDatasByQuality(quality, gunIDs, 0);
        // A quality with no gun to give still uses up its turn, so fewer than three cards can
        // result.
        if (!others.empty()) gunIDs.push_back(RandomHelper::RandomItem(others));
    }

    // As long as there is a gun that the player can still use, the offer has one.
    auto useful = GameFunction::GetGunsToForge(roomID);
    if (!useful.empty() &&
        std::ranges::none_of(useful, [&](auto* gun) { return std::ranges::count(gunIDs, gun->ID); })) {
        std::vector<int> chances;
        // Builds one chance for each useful gun, in the same order. With MinQuality 5, a gun of
        // quality 3 reads weight 2, counted from zero; guns of another kind get 0. The weight
        // column has to cover that position, as at throws beyond its end.
        for (auto* gun : useful)
            chances.push_back(gun->GunKind == 0 ? weights.at(size_t(room->MinQuality - gun->Quality)) : 0);
        // With three cards the last one makes room. It is never the exclusive gun, which was put
        // in first; a shorter offer just grows by one.
        if (gunIDs.size() == 3) gunIDs.pop_back();
        gunIDs.push_back(RandomHelper::RandomItemByWeights(useful, chances)->ID);
    }

    GunCards cards;
    // Shuffled, so a card's position doesn't reveal which one was exclusive or added at the end.
    for (auto& gunID : RandomHelper::RandomSortList(gunIDs))
        if (auto gun = GameFunction::GetGunBaseInfoByGunId(gunID, isRefresh, false)) cards.push_back(*gun);
    return cards;
}

void AddPlayUnlockAnimGun(int gunCardID, const Callback& callBack) {
    UserModel::Writable().AddPlayUnlockGunAnim(gunCardID);
    Announce(Constant::MSG_NOTIFY_CHANGE_SHIP_TURRET);
    callBack(0);
}

}  // namespace ApiHelper
