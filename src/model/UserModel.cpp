#include "UserModel.h"

#include "StaticData/StaticConfig.h"
#include "StaticData/StaticDungeonType.h"
#include "StaticData/StaticFleetBuild.h"
#include "StaticData/StaticGuide.h"
#include "StaticData/StaticGunType.h"
#include "StaticData/StaticHero.h"
#include "StaticData/StaticMantisEvent.h"
#include "StaticData/StaticShipData.h"
#include "core/Constant.h"
#include "core/GameSettings.h"
#include "core/Goods.h"
#include "core/PlayerPrefsEx.h"
#include "core/Routes.h"
#include "core/Utils/Text.h"
#include "core/WorldTimeManager.h"
#include "engine/Engine.h"
#include "model/RunningManager.h"
#include "rules/Unlock.h"

using StaticDataInterface::Configs, StaticDataInterface::FleetBuild, StaticDataInterface::ShipData;

// What Load calls must not ask for UserModel::Instance(): there is none before it returns.
struct TheRecord : Singleton<TheRecord> {
    UserModel user = UserModel::Load();
};

const UserModel& UserModel::Instance() { return Writable(); }
UserModel& UserModel::Writable() { return TheRecord::Instance().user; }
bool UserModel::Exists() { return TheRecord::Exists(); }

UserModel UserModel::Load() {
    std::optional<UserModel> saved;
    try {
        saved = PlayerPrefsEx::GetObject<UserModel>(Constant::KEY_USER_SAVE_DATA);
    } catch (const std::exception& failure) {
        throw StoreFailure(StoreFailure::Unreadable, std::string("存档反序列化失败 ") + failure.what());
    }
    // An older game would drop what a newer one has added.
    if (saved && Utils::CompareVersion(saved->mAppVersion, Engine::Instance().version) > 0)
        throw StoreFailure(StoreFailure::TooNew, "存档来自更新的版本 " + saved->mAppVersion);
    if (saved) return std::move(*saved);
    UserModel user;
    user.LoadInitData();
    return user;
}

void UserModel::LoadInitData() {
    int64_t now = WorldTimeManager::TimestampNow();
    mCurVersionIndex = Engine::Instance().version;
    UpdateProps(Constant::Gold_ID, Configs->GetLongDataById("StartGold"));
    UpdateProps(Constant::Diamond_ID, Configs->GetLongDataById("StartSliver"));
    UpdateProps(Constant::Wood_ID, Configs->GetLongDataById("StartWood"));
    mShipStage = 1;
    mBattleChapterID = mUnlockChapterID = Configs->GetIntDataById("StartChapterID");
    mUnlcokLevelID = Configs->GetIntDataById("StartLevelID");
    mMainTaskID = "MainTask1";
    InitChallengeTaskData();
    InitShipBuildInfo();
    if (auto* hero = StaticDataInterface::Hero->GetFirstDataByHeroTypeID(Configs->GetDataById("StartHero")))
        ShipBuildOnWarHero(ShipBuildType::Deck, AddMyHero(hero->ID));
    if (auto* gun = StaticDataInterface::GunType->GetGunTypeData(Configs->GetDataById("StartGunId"))) {
        auto range = Utils::ParseIntStrings(gun->BaseAptitude, ';');
        if (range.size() == 2) AddMyGunInfo(gun->ID, RandomHelper::RandomRange(range[0], range[1] + 1));
    }
    mShipCompassTimes = Configs->GetLongDataById("ShipCompassStartTimes");
    mShipCompassRecoveTime = Configs->GetLongDataById("ShipCompassRecoveTime");
    mLastReflashTime = mCreateRoleTimestamp = mLashLoginTime = now;
    mCloudTimestamps = {0};
    Change(mIsLoadFinish) = true;
}

void UserModel::Init() {
    MessageManager::Instance().AddListener(Constant::MSG_SAVE_DATA, this);
    mGuideGroupID = mGuideIndexID = 0;  // a lesson that was broken off starts again
    CheckSafeData();
    FixOldDayData();
    InitFleetFunction();
    FixShipBuildFunction();
    FreeFleetLeaders();
    CkeckDayData();
    int64_t away = WorldTimeManager::TimestampNow() - mLastReflashTime;
    if (away >= 1000 && WorldTimeManager::IsPlausible(mLastReflashTime)) UpdateOffLineData(away / 1000);
    mIsOnlyOlder = mSaveDataTimestamp != 0;
}

// --- Repairs. Each start runs them: they complete new records and bring old ones up to date.

void UserModel::CheckSafeData() {
    InitGunInfo();
    InitShipBuildInfo();
    InitShopInfo();
    InitDungeonInfo();
    FixNextFight();
    FixTreasureData();
    FixShipPartData();
    CheckTrainEventInfos();
    FixVip();
    mDataIsChanged = true;
}

void UserModel::InitGunInfo() {
    auto* ship = ShipData->GetShipData(mShipStage);
    auto* gun = StaticDataInterface::GunType->GetStartGunTypeData();
    if (!ship || !gun) return;
    for (int slot = 1; slot <= ship->GunCount; ++slot) mGunSlotInfos.Add(slot, {slot, 0, gun->ID, {{gun->ID, false}}});
}

void UserModel::InitShipBuildInfo() {
    auto* ship = ShipData->GetShipData(mShipStage);
    if (!ship) return;
    for (int id : ship->UnlockBuildIDs) mShipBuildInfos.Add(ShipBuildType(id), {ShipBuildType(id)});
}

void UserModel::InitShopInfo() {
    if (mShopBoxInfos.Add(ShopBoxType::SeaMap, {ShopBoxType::SeaMap})) InitShopSeaMapBox();
}

void UserModel::InitDungeonInfo() {
    for (auto* type : StaticDataInterface::DungeonType->Rows()) mDungeonInfos.Add(type->Type, {type->Type, 1});
}

// The experience of treasures has become a prop of the treasure's id.
void UserModel::FixTreasureData() {
    for (auto& [id, treasure] : mTreasureInfos)
        if (treasure.exp > 0) UpdateProps(id, std::exchange(treasure.exp, 0));
}

// Ship parts were single pieces once; now each further piece raises the quality of the first.
void UserModel::FixShipPartData() {
    if (std::exchange(mShipPartDataIsFix, true)) return;
    for (auto& [uid, part] : mShipPartInfos) UpLevelShipPart(part.ID);
    for (auto& [type, worn] : mWearShipPartInfos)
        if (auto* part = mShipPartInfos.Find(worn.partUID)) WearShipPart(part->ID);
    mShipPartInfos.clear();
    mWearShipPartInfos.clear();
}

void UserModel::CheckTrainEventInfos() {
    for (auto it = mTrainEventInfos.begin(); it != mTrainEventInfos.end();) {
        if (StaticDataInterface::MantisEvent->GetMantisEvent(it->second.eventID))
            ++it;
        else
            it = mTrainEventInfos.erase(it);
    }
}

// The first privileges were sold without the prop that stands for them now.
void UserModel::FixVip() {
    if (!mCurVersionIndex.empty()) return;
    bool bought = mPurchaseGoodsInfos.contains(Constant::AdsVip1) || mPurchaseGoodsInfos.contains(Constant::AdsVip2);
    if (bought && !mProps.contains("VipAdsFree")) UpdateProps("VipAdsFree", 1);
    mCurVersionIndex = "1.0.3";
}

// The data of the day had keys of its own in the store.
void UserModel::FixOldDayData() {
    auto takeOver = [](const char* key, auto take) {
        if (!PlayerPrefsEx::HasKey(key)) return;
        Guard([&] { take(key); });
        PlayerPrefsEx::DeleteKey(key);
    };
    takeOver("REFLASH_DATA_KEY", [this](auto* key) {
        auto datas = PlayerPrefsEx::GetObject<OrderedMap<std::string, std::string>>(key);
        for (auto& [name, value] : *datas) AddDayData(name, value);
    });
    takeOver("LASH_LOGIN_TIME_KYE",
             [this](auto* key) { mLashLoginTime = Utils::StrictNumber<int64_t>(PlayerPrefsEx::GetString(key, "")); });
}

// Cabins other than the deck took their crews in another way.
void UserModel::FixShipBuildFunction() {
    if (mShipBuildFixIndex > 0) return;
    for (auto& [type, cabin] : mShipBuildInfos) {
        if (type == ShipBuildType::Deck) continue;
        cabin.heroUIDs.clear();
        cabin.collectiblesSlotInfos.clear();
    }
    Change(mShipBuildFixIndex) = 1;
}

// Some ships of the fleet sail without a leader now.
void UserModel::FreeFleetLeaders() {
    for (auto& [id, slot] : mFleetSlotInfos)
        if (!FleetBuild->FleetBuildIsCanOnWar(id)) slot.heroUId = 0;
}

// The fleet and its places appear when the player has come far enough.
void UserModel::InitFleetFunction() {
    if (mFleetLevel <= 0) Change(mFleetLevel) = 1;
    if (!GameFunction::IsUnlockFunctionFleet(false)) return;
    if (mFleetLevelTaskInfos.empty()) InitFleetLevelTask();
    UpdateFleetSlot();
}

// --- Saving

// Players who leave during the opening lessons begin anew. Nobody can finish lessons that the game doesn't have.
bool UserModel::IsOpeningGuideOver() const {
    if (GameSettings::Instance().GAME_GUIDE_OFF) return true;
    int start = StaticDataInterface::Guide->GetStartGuideGroupID();
    return std::ranges::count(mFinishedGuideGroupList, start) > 0 ||
           StaticDataInterface::Guide->GetGuideGroup(start).empty();
}

void UserModel::SaveData() {
    if (!mDataIsChanged || RunningManager::Instance().IsDeleteSaveData || !IsOpeningGuideOver()) return;
    // Phone and cloud know a record by its time stamp, so each save within one frame needs its own. A phone that only
    // lies there open keeps it: else it would seem to have gone its own way.
    int64_t now = WorldTimeManager::TimestampNow(), sinceLast = now - mSaveDataTimestamp;
    if (!mIsOnlyOlder) mSaveDataTimestamp = sinceLast <= 0 && sinceLast > -1000 ? mSaveDataTimestamp + 1 : now;
    mAppVersion = Engine::Instance().version;
    if (!PlayerPrefsEx::SetObject(Constant::KEY_USER_SAVE_DATA, *this)) return;
    mDataIsChanged = false;
    mIsOnlyOlder = true;
    LogInfo("用户信息保存成功");
}

void UserModel::MessageCallbackHandler(const std::string& route, const Value&) {
    if (route == Constant::MSG_SAVE_DATA) SaveData();
}
