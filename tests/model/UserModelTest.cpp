// The life of a player's record: new, saved, loaded, repaired, and unreadable.

#include "model/UserModel.h"

#include "GameTest.h"
#include "PlayerTest.h"
#include "StaticData/StaticConfig.h"
#include "StaticData/StaticDungeonType.h"
#include "StaticData/StaticGuide.h"
#include "StaticData/StaticGunType.h"
#include "StaticData/StaticPayShop.h"
#include "StaticData/StaticShipData.h"
#include "core/GameSettings.h"
#include "core/PlayerPrefsEx.h"
#include "core/Routes.h"
#include "engine/store/Archive.h"

namespace {

// The record is stored under this key, and the tests use it to plant, find and delete records
// behind the model's back.
constexpr char kKey[] = "KEY_USER_SAVE_DATA_TOLVERANISKETH";

class UserModelTest : public PlayerTest {
  protected:
    // Saving is asked for by message, so the model itself decides whether anything is written.
    static void SaveGame() { MessageManager::Instance().EmitMessage(Constant::MSG_SAVE_DATA); }
    static bool IsSaved() { return PlayerPrefsEx::HasKey(kKey); }
    // Starts the game on this record instead of the one that is there.
    void StartOn(UserModel record) {
        // The running record has to go before the other one is stored, and Restart then loads what
        // lies under the key.
        EndSingletons();
        record.mIsLoadFinish = true;
        PlayerPrefsEx::SetObject(kKey, record);
        Restart();
    }
};

TEST_F(UserModelTest, ANewPlayerHasWhatTheTablesSay) {
    User().Init();
    auto& config = *StaticDataInterface::Configs;
    EXPECT_EQ(Props("Gold"), config.GetLongDataById("StartGold"));
    EXPECT_EQ(Props("Diamond"), config.GetLongDataById("StartSliver"));
    EXPECT_TRUE(User().mTotalProps.empty()) << "the start is no income";
    EXPECT_EQ(User().mMainTaskTimes, 0);
    // Stops the test if there is no hero, as begin() is dereferenced next.
    ASSERT_EQ(User().mMyHeroInfos.size(), 1u);
    auto& hero = User().mMyHeroInfos.begin()->second;
    EXPECT_TRUE(hero.isNew);
    EXPECT_EQ(User().mShipBuildInfos.at(ShipBuildType::Deck).heroUIDs, std::vector{hero.uid});
    auto* gunType = StaticDataInterface::GunType->GetStartGunTypeData();
    EXPECT_TRUE(User().mNewGunRedIds.at(gunType->ID));
    int aptitude = User().mMyGunInfos.at(gunType->ID).gunAptitude;
    auto range = Utils::ParseIntStrings(gunType->BaseAptitude, ';');
    // The table gives the lowest and highest aptitude, and the drawn one may equal either.
    EXPECT_TRUE(range[0] <= aptitude && aptitude <= range[1]) << aptitude;
    auto* ship = StaticDataInterface::ShipData->GetShipData(1);
    EXPECT_EQ(int(User().mGunSlotInfos.size()), ship->GunCount);
    EXPECT_EQ(User().mGunSlotInfos.at(1).gunID, gunType->ID);
    EXPECT_EQ(User().mShipBuildInfos.size(), ship->UnlockBuildIDs.size());
    EXPECT_GT(User().mShopBoxInfos.at(ShopBoxType::SeaMap).rewardCount, 0);
    EXPECT_EQ(int(User().mDungeonInfos.size()), StaticDataInterface::DungeonType->GetCount());
    EXPECT_EQ(User().mLoginDayCount, 1);
    EXPECT_EQ(User().mChallengeTaskDayIndex, 1);
    EXPECT_FALSE(User().mAllChallengeTaskInfos.empty());
}

TEST_F(UserModelTest, ARestartFindsTheSameRecord) {
    User().Init();
    User().UpdateProps("Gold", 123);
    SaveGame();
    EXPECT_FALSE(User().mDataIsChanged);
    // Taken after saving, so its change flag is false, while the restarted record has it set. The
    // flag is evened out below so that the rest can be compared as text.
    UserModel before = User();
    Restart();
    before.mDataIsChanged = true;
    EXPECT_EQ(Save(User()), Save(before));
}

TEST_F(UserModelTest, WhoLeavesDuringTheOpeningLessonsBeginsAnew) {
    int start = StaticDataInterface::Guide->GetStartGuideGroupID();
    struct {
        bool off;
        int finished;
        // In turn: the opening group isn't finished, the record is marked for deletion, the group
        // is finished, and the guide is switched off so that no group is needed.
        bool deleted, saved;
    } cases[] = {{false, start + 1, false, false},
                 {false, start, true, false},
                 {false, start, false, true},
                 {true, 0, false, true}};
    User().Init();
    for (auto& [off, finished, deleted, saved] : cases) {
        GameSettings::Instance().GAME_GUIDE_OFF = off;
        RunningManager::Instance().IsDeleteSaveData = deleted;
        User().mFinishedGuideGroupList = {finished};
        // Each case needs a changed record and an empty key, or the result of the case before
        // would show through.
        User().mDataIsChanged = true;
        PlayerPrefsEx::DeleteKey(kKey);
        SaveGame();
        EXPECT_EQ(IsSaved(), saved) << off << finished << deleted;
        // A refused save keeps the flag, so the change isn't forgotten and can still be saved
        // later.
        EXPECT_EQ(User().mDataIsChanged, !saved);
    }
    // The guide is still off from the last case, so only the cleared flag can hold this save back.
    PlayerPrefsEx::DeleteKey(kKey);
    SaveGame();
    EXPECT_FALSE(IsSaved()) << "nothing has changed";
}

TEST_F(UserModelTest, OldRecordsAreBroughtUpToDateOnce) {
    // Builds a record in its older shape, with a trace for each conversion that is checked below.
    UserModel old;
    old.mShipStage = 1;
    old.mPurchaseGoodsInfos["AdsVip2"] = {};
    old.mTreasureInfos["T1"] = {"T1", 2, 30};
    for (int uid : {1, 2, 3}) old.mShipPartInfos[uid] = {uid, "ShipPart101"};
    old.mTrainEventInfos[5] = {5, -99};
    old.mFleetLevel = 0;
    old.mFleetSlotInfos[10101] = {10101, 1};
    old.mFleetSlotInfos[10102] = {10102, 1};  // it had a place for a leader once
    for (auto& [id, ship] : old.mFleetSlotInfos) ship.heroUId = id;
    old.mShipBuildInfos[ShipBuildType::Deck] = {ShipBuildType::Deck, 1, {}, {7}};
    old.mShipBuildInfos[ShipBuildType::Hull] = {ShipBuildType::Hull, 1, {}, {8}};
    StartOn(old);
    // The second round runs on a record that is already converted. Doing the work again would
    // show, for example, as 2 in VipAdsFree.
    for (int start = 0; start < 2; ++start) {
        EXPECT_EQ(Props("VipAdsFree"), 1);
        // The 30 exp of the treasure become 30 props of the same name, and the exp is set to 0 so
        // they can't be paid out again.
        EXPECT_EQ(Props("T1"), 30);
        EXPECT_EQ(User().mTreasureInfos.at("T1").exp, 0);
        // The three copies of the part become one entry of quality 3.
        EXPECT_EQ(User().mNewShipPartInfos.at("ShipPart101").qualityLevel, 3);
        EXPECT_TRUE(User().mShipPartInfos.empty());
        EXPECT_TRUE(User().mTrainEventInfos.empty());
        EXPECT_EQ(User().mFleetLevel, 1);
        EXPECT_EQ(User().mShipBuildInfos.at(ShipBuildType::Deck).heroUIDs.size(), 1u);
        EXPECT_TRUE(User().mShipBuildInfos.at(ShipBuildType::Hull).heroUIDs.empty());
        EXPECT_FALSE(User().mGunSlotInfos.empty());
        EXPECT_EQ(User().mFleetSlotInfos.at(10101).heroUId, 10101);
        // Only this slot loses its leader; 10101 keeps the one it had.
        EXPECT_EQ(User().mFleetSlotInfos.at(10102).heroUId, 0);
        Restart();
    }
}

// --- Records that this game can't read

std::string NewerRecord() {
    // A well-formed record whose version is higher than the game's own, so it is refused for its
    // version alone.
    UserModel newer;
    newer.mAppVersion = "99.0.0";
    return Save(newer);
}

TEST_F(UserModelTest, AnUnreadableRecordStaysAsItIs) {
    // Four ways to fail: text that breaks off, another format number, a field of the wrong type,
    // and a newer version.
    for (std::string text :
         {std::string("{\"kind\":\"UserMo"), std::string(R"({"kind":"UserModel","fmt":2,"data":{}})"),
          std::string(R"({"kind":"UserModel","fmt":1,"data":{"mShipStage":"x"}})"), NewerRecord()}) {
        PlayerPrefsEx::Put(kKey, StoredObject{text});
        // The second try must fail like the first, rather than return a half-loaded record.
        for (int i = 0; i < 2; ++i) EXPECT_THROW(User(), StoreFailure) << text;
        EXPECT_FALSE(UserModel::Exists());
        // Saving now must not write an empty record over the one that couldn't be read.
        SaveGame();
        EXPECT_EQ(std::get<StoredObject>(*PlayerPrefsEx::Find(kKey)).text, text);
    }
}

// Runs the whole game with its dialogs, because here it is the player who answers.
class UnreadableSaveTest : public GameTest {};

TEST_F(UnreadableSaveTest, ThePlayerDecidesWhetherToStartAnew) {
    PlayerPrefsEx::SetFolder(folder.path);
    // Has to be stored before Start, so that the game finds it when the player logs in.
    PlayerPrefsEx::Put(kKey, StoredObject{"no record"});
    Start();
    Run(0.5f);
    Press("LoginDialog/guest");
    Run(3);
    EXPECT_FALSE(IsShown("enterGame"));
    Press("PopComponent/cancel");  // tries again
    Run(1);
    EXPECT_FALSE(IsShown("enterGame"));
    Press("PopComponent/ok");
    Run(3);
    EXPECT_TRUE(IsShown("enterGame"));
    // Starting anew sets the old store aside under another name, with the unreadable record still
    // in it.
    EXPECT_EQ(Store(folder.path + "/save.db.damaged-1").Get(kKey), Stored(StoredObject{"no record"}));
    // The record was read twice, at login and again after cancel, and each attempt reported the
    // error.
    for (int i = 0; i < 2; ++i) ExpectError("存档反序列化失败");
}

TEST_F(UnreadableSaveTest, ARecordOfANewerGameWaitsForIt) {
    PlayerPrefsEx::SetFolder(folder.path);
    std::string text = NewerRecord();
    PlayerPrefsEx::Put(kKey, StoredObject{text});
    Start();
    Run(0.5f);
    Press("LoginDialog/guest");
    Run(3);
    EXPECT_TRUE(IsShown("PopComponent/content"));
    EXPECT_FALSE(IsShown("enterGame"));
    // The game has to end before the folder is opened again, so that what is read is what it left
    // behind.
    game.reset();
    PlayerPrefsEx::SetFolder(folder.path);
    EXPECT_EQ(std::get<StoredObject>(*PlayerPrefsEx::Find(kKey)).text, text);
    ExpectError("存档来自更新的版本 99.0.0");
}

}  // namespace
