#pragma once
// Everything the game remembers of its player. It is saved as a whole: these names are the names in the save, and a
// field that an older save lacks has its default.

#include "BattleChapterData.h"
#include "FleetInfo.h"
#include "FleetSkinInfo.h"
#include "GunInfo.h"
#include "HeroBaseInfo.h"
#include "ShipBuildInfo.h"
#include "ShipPartInfo.h"
#include "ShopInfo.h"
#include "VoyageInfo.h"

struct DataModel {
    // How many of a prop the player has.
    int64_t PropCount(std::string_view id) const {
        auto* count = mProps.Find(id);
        return count ? *count : 0;
    }

    // --- Bookkeeping
    int64_t mLastReflashTime = 0;  // when the timers below were last moved on
    int64_t mSaveDataTimestamp = 0;
    std::string mAppVersion = "0.0.0";  // that saved it
    std::string mSaveDataDes;

    // --- What of it lies elsewhere, by mSaveDataTimestamp
    // Copies that the cloud has or may have, the latest last (0: it had none). Empty: an old save, of which nobody
    // knows.
    std::vector<int64_t> mCloudTimestamps;
    std::vector<int64_t> mEarlierTimestamps;  // copies that gave way to this record, or that others went on with

    // --- Lessons
    int mGuideGroupID = 0;
    int mGuideIndexID = 0;
    std::vector<int> mFinishedGuideGroupList;

    // --- The day
    int64_t mLashLoginTime = 0;                // when the day was last looked at
    OrderedMap<std::string, Value> mDayDatas;  // what has been done or reset today, by the KEY_… names
    bool mIsCompleteFiveStar = false;
    bool mIsShowFiveStar = false;
    bool mIsCreateShortcut = false;
    bool mIsReciveSideBarReward = false;

    // --- Props
    OrderedMap<std::string, int64_t> mProps;       // how many the player has
    OrderedMap<std::string, int64_t> mTotalProps;  // how many were ever granted

    // --- Logins
    int64_t mLoginDayCount = 0;
    int mSignInDayIndex = 1;
    bool mIsSignIn = false;

    // --- Tasks
    std::string mMainTaskID;
    int64_t mMainTaskTimes = 0;
    TaskStatus mMainTaskStatus = TaskStatus::Pending;
    int mChallengeTaskRoundIndex = 1;
    int mChallengeTaskDayIndex = 1;  // 1 to 7
    OrderedMap<std::string, TaskInfo> mAllChallengeTaskInfos;
    OrderedMap<std::string, bool> mChallengeTaskRoundRewards;  // true: taken

    // --- Chapters
    int mBattleChapterID = 0;
    int mUnlockChapterID = 0;  // the one being sailed
    int mUnlcokLevelID = 0;    // the next one to win
    ChapterState mChapterState = ChapterState::None;
    FightResult mFightResult;
    bool mIsStoryEndSeen = false;  // the picture after the last victory

    // --- Crew, treasures, shop boxes
    OrderedMap<int64_t, MyHeroInfo> mMyHeroInfos;  // by uid
    OrderedMap<std::string, TreasureInfo> mTreasureInfos;
    int mSeaMapAdCount = 0;    // today
    GoodsList mTreasureOffer;  // found, and one of them still to be taken
    OrderedMap<ShopBoxType, ShopBoxInfo> mShopBoxInfos;
    std::vector<std::string> mSeaMapDropIDs;
    std::vector<std::string> mHeroDropIDs;
    int64_t mTenDrawCardTimes = 0;
    OrderedMap<int, int> mDrawCardHeroTimes;  // draws since the last one, by quality
    int mDrawCardListHeroIndex = 0;           // in the list of the first draws, which are fixed
    OrderedMap<int, HeroBadgeShopInfo> mHeroBadgeShopInfos;

    // --- Ship
    OrderedMap<int, GunInfo> mGunSlotInfos;  // by place, from 1
    int mShipStage = 0;
    OrderedMap<ShipBuildType, ShipBuildInfo> mShipBuildInfos;
    OrderedMap<std::string, TaskInfo> mShipUpStageTaskInfo;
    OrderedMap<ShipBuildType, ShipBuildBuf> mShipBuildBuf;
    int mCabinBuildMultSpeedAdCount = 0;               // today
    int mShipBuildFixIndex = 0;                        // 0: the crews of an old save are still to be put in order
    std::vector<std::string> mSalvageGoodsIDs;         // collected on this voyage and not yet received
    std::vector<std::string> mFindsOnDeck;             // in the boxes, on the stove and on the table
    OrderedMap<std::string, int64_t> mDealGoodsIDs;    // goods for trade in the hold
    OrderedMap<AttributeType, float> mShipAttributes;  // what outlasts a fight: the hull's Hp

    // --- Compass and chance events
    int64_t mShipCompassTimes = 0;
    int64_t mShipCompassRecoveTime = 0;  // seconds until the next use
    int mShipCompassAdCount = 0;         // today
    int mShipCompassSeaMewCount = 0;
    int mShipCompassExecTimes = 0;  // uses, ever
    float mSailExplore = 0;         // of this chapter, 0 to 100
    OrderedMap<int64_t, TrainEventInfo> mTrainEventInfos;
    int64_t mTrainEventPointCount = 0;
    int64_t mTrainEventPointDownTime = 0;
    int mTrainEventAdsTimes = 0;
    int64_t mTrainEventTriggerDownTime = 0;

    // --- Collectibles and guns
    OrderedMap<int64_t, CollectInfo> mCollectInfos;  // by uid
    OrderedMap<std::string, GunTechnologyInfo> mGunTechnologyInfos;
    OrderedMap<std::string, bool> mNewGunRedIds;  // true: not looked at yet
    OrderedMap<std::string, MyGunInfo> mMyGunInfos;
    std::vector<int> mGunTechnologyUnlockQualitys;
    OrderedMap<int, GunRoomInfo> mGunRoomInfos;
    int mAdsAsstanceTimes = 0;
    int mReceiveAdsAsstanceTimes = 0;  // the last reward taken
    bool mIsAutoSalvage = false;

    // --- Dungeons and ship parts
    OrderedMap<int, DungeonInfo> mDungeonInfos;                     // by type
    OrderedMap<int, bool> mDungeonRewardInfos;                      // true: still to be had today
    OrderedMap<int64_t, ShipPartInfo> mShipPartInfos;               // of old saves
    OrderedMap<ShipPartType, WearShipPartInfo> mWearShipPartInfos;  // of old saves
    bool mShipPartDataIsFix = false;                                // the old ones are turned into new ones
    OrderedMap<std::string, NewShipPartInfo> mNewShipPartInfos;
    OrderedMap<ShipPartType, NewWearShipPartInfo> mNewWearShipPartInfos;

    // --- Rewards and activities
    std::vector<int> mPreFunctionRewardIDs;
    std::vector<int> mChapterProcessRewardIDs;
    bool mActiveIsStart = false;
    int64_t mActiveStartTimestampNow = 0;  // the rounds of all activities count from here
    int64_t mActiveOnLineRound = 0;
    int64_t mActiveDayOnLineTime = 0;
    std::vector<std::string> mReceiveActiveDayOnLineTaskReward;
    std::vector<std::string> mReceiveActiveDayOnLinePointReward;
    int64_t mActiveGoFishingRound = 0;
    bool mIsActiveDuringTime = false;
    OrderedMap<std::string, TaskInfo> mGoFishingTaskInfos;
    std::vector<std::string> mReceiveActiveGoFishingPointReward;

    // --- Shop
    int mShopHeroShareTimes = 0;  // today
    std::vector<int> mShareInviteRewardIDs;
    int64_t mAdsTotalTimes = 0;
    int64_t mGameOnLineTime = 0;  // seconds, ever
    int64_t mCreateRoleTimestamp = 0;
    int mDayAdsTimes = 0;
    OrderedMap<std::string, PurchaseShopInfo> mPurchaseGoodsInfos;
    std::vector<std::string> mShopFirtstBuyGoodsIDs;
    std::string mCurVersionIndex;           // "": a repair of old saves is still due
    std::vector<std::string> mVipDayGifts;  // taken today
    OrderedMap<std::string, ThreeDayGiftInfo> mThreeDayGiftInfos;
    int64_t mThreeDayGiftDownTime = 0;
    OrderedMap<std::string, GiftPushInfo> mGiftPushInfos;
    OrderedMap<int, BattlePassRewardInfo> mBattlePassRewardInfos;  // by chapter
    int mDailyAdResourcreBuyTimes = 0;

    // --- Fleet
    int mFleetLevel = 1;
    OrderedMap<std::string, TaskInfo> mFleetLevelTaskInfos;
    OrderedMap<int, FleetSlotInfo> mFleetSlotInfos;
    OrderedMap<std::string, FleetShipInfo> mFleetShipInfos;
    OrderedMap<int, int> mFunctionDayAds;  // watched today, by what for
    int64_t mOffLineRewardTime = 0;        // seconds of idle income not yet collected
    OrderedMap<std::string, TaskInfo> mActiveGoFishingAchievementTaskInfos;
    int64_t mActiveHeroFestival = 0;  // the one to which the points and tasks belong
    int64_t mSeenHeroFestival = 0;    // the last one that the player has looked at; the first is 1
    int mActiveHeroTaskRound = 0;
    OrderedMap<std::string, TaskInfo> mActiveHeroTaskInfos;
    OrderedMap<std::string, FleetSkinInfo> mFleetSkinInfo;

    // --- State of the record
    bool mIsLoadFinish = false;   // it is set up: from now on grants count for totals and tasks
    bool mDataIsChanged = false;  // since it was last saved

    FIELDS(mLastReflashTime, mSaveDataTimestamp, mAppVersion, mSaveDataDes, mCloudTimestamps, mEarlierTimestamps,
           mGuideGroupID, mGuideIndexID, mFinishedGuideGroupList, mLashLoginTime, mDayDatas, mIsCompleteFiveStar,
           mIsShowFiveStar, mIsCreateShortcut, mIsReciveSideBarReward, mProps, mTotalProps, mLoginDayCount,
           mSignInDayIndex, mIsSignIn, mMainTaskID, mMainTaskTimes, mMainTaskStatus, mChallengeTaskRoundIndex,
           mChallengeTaskDayIndex, mAllChallengeTaskInfos, mChallengeTaskRoundRewards, mBattleChapterID,
           mUnlockChapterID, mUnlcokLevelID, mChapterState, mMyHeroInfos, mTreasureInfos, mSeaMapAdCount,
           mTreasureOffer, mShopBoxInfos, mSeaMapDropIDs, mHeroDropIDs, mTenDrawCardTimes, mDrawCardHeroTimes,
           mDrawCardListHeroIndex, mHeroBadgeShopInfos, mGunSlotInfos, mShipStage, mShipBuildInfos,
           mShipUpStageTaskInfo, mShipBuildBuf, mCabinBuildMultSpeedAdCount, mShipBuildFixIndex, mSalvageGoodsIDs,
           mFindsOnDeck, mDealGoodsIDs, mShipAttributes, mShipCompassTimes, mShipCompassRecoveTime, mShipCompassAdCount,
           mShipCompassSeaMewCount, mShipCompassExecTimes, mSailExplore, mTrainEventInfos, mTrainEventPointCount,
           mTrainEventPointDownTime, mTrainEventAdsTimes, mTrainEventTriggerDownTime, mCollectInfos,
           mGunTechnologyInfos, mNewGunRedIds, mMyGunInfos, mGunTechnologyUnlockQualitys, mGunRoomInfos,
           mAdsAsstanceTimes, mReceiveAdsAsstanceTimes, mIsAutoSalvage, mDungeonInfos, mDungeonRewardInfos,
           mShipPartInfos, mWearShipPartInfos, mShipPartDataIsFix, mNewShipPartInfos, mNewWearShipPartInfos,
           mPreFunctionRewardIDs, mChapterProcessRewardIDs, mActiveIsStart, mActiveStartTimestampNow,
           mActiveOnLineRound, mActiveDayOnLineTime, mReceiveActiveDayOnLineTaskReward,
           mReceiveActiveDayOnLinePointReward, mActiveGoFishingRound, mIsActiveDuringTime, mGoFishingTaskInfos,
           mReceiveActiveGoFishingPointReward, mShopHeroShareTimes, mShareInviteRewardIDs, mAdsTotalTimes,
           mGameOnLineTime, mCreateRoleTimestamp, mDayAdsTimes, mPurchaseGoodsInfos, mShopFirtstBuyGoodsIDs,
           mCurVersionIndex, mVipDayGifts, mThreeDayGiftInfos, mThreeDayGiftDownTime, mGiftPushInfos,
           mBattlePassRewardInfos, mDailyAdResourcreBuyTimes, mFleetLevel, mFleetLevelTaskInfos, mFleetSlotInfos,
           mFleetShipInfos, mFunctionDayAds, mOffLineRewardTime, mActiveGoFishingAchievementTaskInfos,
           mActiveHeroFestival, mSeenHeroFestival, mActiveHeroTaskRound, mActiveHeroTaskInfos, mFleetSkinInfo,
           mIsLoadFinish, mDataIsChanged, mFightResult, mIsStoryEndSeen)
};
