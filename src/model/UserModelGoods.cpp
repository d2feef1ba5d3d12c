// Props, crew, guns, treasures, shop boxes, draws, sea maps, fights and trials.

#include "StaticData/StaticChapter.h"
#include "StaticData/StaticConfig.h"
#include "StaticData/StaticShop.h"
#include "StaticData/StaticTreasureUpLevel.h"
#include "core/Constant.h"
#include "core/Goods.h"
#include "core/Routes.h"
#include "core/Utils/Parse.h"
#include "model/UserModel.h"
#include "rules/Tasks.h"

using StaticDataInterface::TreasureUpLevel;

// --- Props

void UserModel::UpdateProps(const std::string& propsID, int64_t count) {
    // The count may be negative when props are spent. A prop not held before starts from 0.
    Add(mProps[propsID], count);
    // This stands before the return below, so that spending these points updates the tasks too.
    if (propsID == Constant::GachaPoints) UpdateActiveHeroTaskInfo();
    // The total and the tasks count gains only, and only after loading. After +5, -3 and +2 the
    // player holds 4, but the total says 7.
    if (count <= 0 || !mIsLoadFinish) return;
    Add(mTotalProps[propsID], count);
    GameFunction::ExecTaskEvent(TaskType::PropsCount, count, propsID);
}

void UserModel::ClearProps(const std::string& propsID) {
    // The entry stays with 0, and the total ever gained isn't touched.
    if (auto* count = Change(mProps.Find(propsID))) *count = 0;
}

// --- Crew

int64_t UserModel::AddMyHero(const std::string& heroID) { return AddMyHero(HeroBaseInfo{0, heroID, 1}); }

int64_t UserModel::AddMyHero(const HeroBaseInfo& heroInfo) {
    // Any UID in the given info is ignored; the sailor gets a fresh one, so the same heroID can be
    // aboard several times.
    int64_t uid = NewId(mMyHeroInfos);
    Change(mMyHeroInfos).Add(uid, {{uid, heroInfo.heroID, heroInfo.level}, true});
    return uid;
}

void UserModel::ChangeHeroIsNotNew(int64_t heroUID) {
    if (auto* hero = Change(mMyHeroInfos.Find(heroUID))) hero->isNew = false;
}

// This removes the crew entry alone. Cabins and fleet ships keep UIDs of their own, which
// CheckOffWarHeroByFunction clears.
void UserModel::RemoveMyHero(int64_t uid) { Change(mMyHeroInfos).erase(uid); }

void UserModel::UpLevelHero(int64_t uid, int addLevel) {
    if (auto* hero = mMyHeroInfos.Find(uid)) Add(hero->level, addLevel);
}

void UserModel::UpStarHero(int64_t uid, const std::string& nextStarHeroID) {
    // Only the heroID changes. The UID stays, so his place in a cabin or fleet ship, which is
    // noted by UID, stays valid.
    if (auto* hero = Change(mMyHeroInfos.Find(uid))) hero->heroID = nextStarHeroID;
}

void UserModel::ReBronMyhero(int64_t heroUID) {
    // Just the level is reset; what was spent on it is not given back here.
    if (auto* hero = Change(mMyHeroInfos.Find(heroUID))) hero->level = 1;
}

// --- Guns

void UserModel::AddMyGunInfo(const std::string& gunID, int aptitude) {
    if (auto* gun = mMyGunInfos.Find(gunID)) {
        // A second gun of the same ID counts only if it is better: with aptitude 3 owned, a 2 is
        // dropped and a 5 takes over. Neither makes a new entry or a red mark.
        if (aptitude > gun->gunAptitude) Change(gun->gunAptitude) = aptitude;
        return;
    }
    Change(mMyGunInfos).Add(gunID, {{gunID, aptitude}});
    mNewGunRedIds.Add(gunID, true);
}

void UserModel::UpLevelGunSlot(int slot) {
    if (auto* place = mGunSlotInfos.Find(slot)) Add(place->gunLevel, 1);
}

void UserModel::SetGunRedDic(int slotIndex, const std::string& gunId, bool isRed) {
    if (auto* place = Change(mGunSlotInfos.Find(slotIndex))) place->gunRedDic[gunId] = isRed;
}

void UserModel::ChangeGun(int slot, const std::string& gunID) {
    if (auto* place = Change(mGunSlotInfos.Find(slot))) place->gunID = gunID;
}

// Port and starboard change their guns, pair by pair.
std::vector<int> UserModel::ExchangeGunRack() {
    std::vector<int> swapped;
    // Odd places are paired with the next even one: 1 with 2, 3 with 4. The end at size keeps slot
    // + 1 within the places if they are numbered from 1 without gaps.
    for (int slot = 1; slot < int(mGunSlotInfos.size()); slot += 2) {
        auto *left = mGunSlotInfos.Find(slot), *right = mGunSlotInfos.Find(slot + 1);
        // Both places need at least level 1. Of six places with only the fourth at level 0, the
        // pair 3 and 4 is left out and the answer is 1, 2, 5, 6.
        if (!left || !right || left->gunLevel < 1 || right->gunLevel < 1) continue;
        // The guns change sides, but the levels belong to the places and stay.
        std::swap(Change(left->gunID), right->gunID);
        swapped.insert(swapped.end(), {slot, slot + 1});
    }
    return swapped;
}

void UserModel::ClearGunRoomFloorTimes(int roomID) {
    if (auto* room = Change(mGunRoomInfos.Find(roomID))) room->refreshTimes = 0;
}

void UserModel::AddGunRoomFloorTimes(int roomID) {
    // Add changes nothing for a room that is known, so this line only makes sure that the next one
    // finds it.
    mGunRoomInfos.Add(roomID, {roomID});
    Add(mGunRoomInfos.at(roomID).refreshTimes, 1);
}

void UserModel::OfferGuns(int roomID, const std::vector<GunBaseInfo>& guns) {
    mGunRoomInfos.Add(roomID, {roomID});
    // The new offer replaces the old one as a whole; the number of refreshes is kept.
    Change(mGunRoomInfos).at(roomID).offer = guns;
}

void UserModel::AddPlayUnlockGunAnim(int gunCardID) { AddOnce(mGunTechnologyUnlockQualitys, gunCardID); }

void UserModel::ClearNewGunRed(const std::string& gunID) {
    auto* isNew = Change(mNewGunRedIds.Find(gunID));
    if (!isNew) return;
    *isNew = false;
    // The mark is cleared first, so that whoever hears the message and looks it up finds the new
    // state.
    MessageManager::Instance().EmitMessage(Constant::MSG_NOTIFY_CLICK_NEW_GUN);
}

// --- Treasures

void UserModel::AddTreasure(const std::string& treasureID) {
    if (!mTreasureInfos.contains(treasureID)) Change(mTreasureInfos).Add(treasureID, {treasureID, 1});
}

void UserModel::UpLevelTreasure(const std::string& treasureID) {
    auto* treasure = mTreasureInfos.Find(treasureID);
    // A treasure not owned yet is added at level 1 instead of being raised. This way of levelling
    // costs no experience and leaves what has been collected.
    if (!treasure)
        AddTreasure(treasureID);
    else if (!TreasureUpLevel->IsMaxLevel(treasure->level))
        Add(treasure->level, 1);
}

void UserModel::AddTreasureExp(const std::string& treasureID, int addExp) {
    auto* treasure = mTreasureInfos.Find(treasureID);
    if (!treasure || TreasureUpLevel->IsMaxLevel(treasure->level)) return;
    Add(treasure->exp, addExp);
    // One gain can carry over several levels. If level 1 asks for 10 and level 2 for 20, a gain of
    // 35 leaves 25 at level 2, then 5 at level 3. The row is read anew each time, since the price
    // depends on the level.
    for (auto* row = TreasureUpLevel->GetData(treasure->level); row && treasure->exp >= row->Exp;
         row = TreasureUpLevel->GetData(treasure->level)) {
        treasure->exp -= row->Exp;
        if (!TreasureUpLevel->IsMaxLevel(++treasure->level)) continue;
        // At the highest level there is nothing left to collect for, so the rest is dropped.
        treasure->exp = 0;
        break;
    }
}

// --- Shop boxes

// The seconds between two boxes of a kind; the kinds without such a value are always open.
static const char* WaitOf(ShopBoxType type) {
    switch (type) {
        case ShopBoxType::Gold:
            return "ShopGoldAdsBoxCD";
        case ShopBoxType::SeaMap:
            return "ShopSeaMapAdsBoxCD";
        case ShopBoxType::Hero:
            return "ShopHeroAdsBoxCD";
        default:
            return "";
    }
}

void UserModel::OpenShopBox(ShopBoxType boxType, int times) {
    // The entry has to exist before InitShopSeaMapBox is called below, which does nothing without
    // one.
    auto& box = mShopBoxInfos[boxType];
    box.boxType = boxType;
    Add(box.times, times);
    box.downTime = StaticDataInterface::Configs->GetLongDataById(WaitOf(boxType));
    // The next content is drawn at once and overwrites the present one, so the reward of the
    // opened box must be read before this call.
    if (boxType == ShopBoxType::SeaMap) InitShopSeaMapBox();
    AddDayData(Constant::KEY_SHOP_ADS_BOX_TIMES);
}

// As at the beginning of a day.
void UserModel::RefillShopBoxes() {
    Change(mShopBoxInfos).clear();
    InitShopInfo();
}

// What the next box holds.
void UserModel::InitShopSeaMapBox() {
    auto* box = mShopBoxInfos.Find(ShopBoxType::SeaMap);
    auto* shop = StaticDataInterface::Shop->GetShopData(mUnlockChapterID);
    if (!box || !shop) return;
    auto types = Utils::ParseIntStrings(shop->Slot1RewardTypes, ';');
    auto ids = Utils::ParseStrings(shop->Slot1RewardIDs, ';');
    auto counts = Utils::ParseLongStrings(shop->Slot1RewardCounts, ';');
    // The three lists belong together by index. If one is shorter, only the choices complete in
    // all of them count: 3 types, 3 IDs and 2 counts give 2 choices.
    size_t choices = std::min({types.size(), ids.size(), counts.size()});
    // With nothing to choose from, the box keeps what it held.
    if (choices == 0) return;
    int drawn = RandomHelper::RandomRange(0, int(choices));
    box->rewardType = GoodsType(types[drawn]);
    box->rewardID = ids[drawn];
    box->rewardCount = counts[drawn];
}

// --- Draws of sailors

void UserModel::DrawCardHeroOnce() { Add(mDrawCardListHeroIndex, 1); }
void UserModel::DrawCardHeroMantisOnce(int quality) { Add(mDrawCardHeroTimes[quality], 1); }
void UserModel::ClearDrawCardHeroMantisTimes(int quality) {
    // A draw also settles the counters of the higher qualities: with 3, 4 and 5 counted, quality 4
    // resets 4 and 5, while 3 goes on.
    for (auto& [other, times] : Change(mDrawCardHeroTimes))
        if (other >= quality) times = 0;
}
void UserModel::TenDrawCardTimes() { Add(mTenDrawCardTimes, 1); }

void UserModel::AddShopHeroShareTimes(int times) {
    Add(mShopHeroShareTimes, times);
    AddDayData(Constant::KEY_SHOP_HERO_BOX_SHARE_TIMES);
}

void UserModel::StartEntryHeroBadgeShop() {
    // Later visits find the same offers with their isBuy marks, because only an empty shop is
    // filled.
    if (mHeroBadgeShopInfos.empty()) RefreshHeroBadgeShop();
}

void UserModel::BuyHeroBadgeShop(int slotIndex) {
    if (auto* offer = Change(mHeroBadgeShopInfos.Find(slotIndex))) offer->isBuy = true;
}

// --- Sea maps

void UserModel::UpdateSeaMapAdCount(int count) {
    Add(mSeaMapAdCount, count);
    AddDayData(Constant::KEY_SEAMAP_TIMES);
}

void UserModel::UpdateSeaMapDrop(const std::string& seaMapDropID) { AddOnce(mSeaMapDropIDs, seaMapDropID); }

// --- Fights

static std::vector<int> FightsOf(int chapterID) {
    auto* chapter = StaticDataInterface::Chapter->GetChapter(chapterID);
    return Utils::ParseIntStrings(chapter ? chapter->BattleLevelID : "", ';');
}

void UserModel::EndBattle(bool isWin) {
    auto levels = FightsOf(mUnlockChapterID);
    // A lost fight changes nothing, nor does a win in a chapter without fights.
    if (!isWin || levels.empty()) return;
    // Within a chapter the next fight is the next number, so the IDs of its fights must follow
    // each other. With 11;12;13, a win at 12 leads to 13, and a win at 13 to the first fight of
    // the next chapter.
    if (mUnlcokLevelID < levels.back()) {
        Add(mUnlcokLevelID, 1);
    } else {
        Add(mUnlockChapterID, 1);
        auto next = FightsOf(mUnlockChapterID);
        // After the last chapter the chapter number has gone up, but the fight stays the last one
        // won. FixNextFight can tell from that where the player stopped.
        if (next.empty()) return;
        mUnlcokLevelID = next.front();
        // The change of chapter stays open until EndBattleState sets it back to None.
        mChapterState = ChapterState::WaitEnd;
        mSailExplore = 0;
        // The choices for the box depend on the chapter, so it is drawn again for the new one.
        InitShopSeaMapBox();
    }
    InitFleetFunction();
}

// Beyond the last sea its fights went on, until there were more seas: the first new one comes next.
void UserModel::FixNextFight() {
    auto isIn = [this](int chapterID) { return std::ranges::count(FightsOf(chapterID), mUnlcokLevelID) > 0; };
    // A fight listed in its own chapter needs no change: with chapter 5 holding 41 to 50, a player
    // at 43 is left alone.
    if (isIn(mUnlockChapterID)) return;
    for (auto* chapter : StaticDataInterface::Chapter->GetAllChapter()) {
        if (!isIn(chapter->Id)) continue;
        Change(mUnlockChapterID) = chapter->Id + 1;
        mUnlcokLevelID = FightsOf(mUnlockChapterID).front();
        mSailExplore = 0;
        return;
    }
}

void UserModel::EndBattleState() {
    Change(mChapterState) = ChapterState::None;
    InitFleetFunction();
}

// --- Trials

void UserModel::StartDungeon(int type) {
    auto* dungeon = mDungeonInfos.Find(type);
    if (!dungeon) return;
    Add(dungeon->entryTimes, 1);
    AddDayData(Constant::KEY_DUNGEON_TIMES_REFRESH);
}

void UserModel::AddChallengeDungeon(int type) {
    auto* dungeon = mDungeonInfos.Find(type);
    if (!dungeon) return;
    // One entry is given back by lowering the counter that StartDungeon raises. It isn't held at
    // 0, so it can become negative.
    Add(dungeon->entryTimes, -1);
    AddDayData(Constant::KEY_DUNGEON_TIMES_REFRESH);
}

void UserModel::EndDungeon(int type, int diff) {
    auto* dungeon = mDungeonInfos.Find(type);
    // Only a win at the difficulty now open unlocks the next one; an easier one won again changes
    // nothing.
    if (!dungeon || dungeon->unlockDiff != diff) return;
    // The waves belong to the difficulty just finished, and the next one begins with none.
    dungeon->waveTimes = dungeon->maxWaveTimes = 0;
    Add(dungeon->unlockDiff, 1);
}

void UserModel::UpdateDuneonWaveTimes(int type, int stage) {
    auto* dungeon = Change(mDungeonInfos.Find(type));
    if (!dungeon) return;
    // A worse run never lowers the record: after wave 7, a run to wave 4 leaves 7.
    dungeon->waveTimes = std::max(dungeon->waveTimes, stage);
    dungeon->maxWaveTimes = std::max(dungeon->maxWaveTimes, stage);
}

void UserModel::ReceiveDungeonReward(int dungeonID) {
    // The entry stays as false instead of being erased.
    if (bool* isThere = Change(mDungeonRewardInfos.Find(dungeonID))) *isThere = false;
}
