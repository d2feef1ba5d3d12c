#pragma once
// The home screen, which lies over the sea as long as the ship's scene lives: buttons to everything the player has
// opened, and the way into the events that the ship meets. It makes room for fights, and opens what waits for a quiet
// moment.

#include "engine/animation/Tween.h"
#include "engine/controls/Panel.h"
#include "model/PropChannelType.h"
#include "model/SailRouteInfo.h"
#include "ui/BaseDialog.h"

class MainDialog : public BaseDialog {
  public:
    void Created() override;
    void Started() override;

    void ButtonClick(std::string parameter);
    void GMButtonClick(std::string parameter);  // for developers

    // --- Lessons call these when a step begins and when it ends.
    void StartGuideEvent(std::string parameter);
    void EndGuideEvent(std::string parameter) { StartGuideEvent(std::move(parameter)); }

    // --- What the ship has met: MainDialogEvents.cpp
    // Where the ship has arrived. The discovery is rewarded the first time.
    void OpenSailEvent();
    void ShowEventDialog(const SailRouteEventInfo& eventInfo);

    FIELDS(mInvitationRewardBtnObj, mChapterRewardBtnObj, mOnLineBtnObj, mGoFishBtnObj, mHeroRecruitBtnObj, mPreGameObj,
           mShipPartBtnObj, mShipPartLockObj, mDungeonBtnObj, mDungeonBtnObjLockImage, mTreasureBtnObj,
           mTreasureBtnObjLockImage, mSeaMapBtnObj, mSaileInfoRoot, mShopBtnObj, mSevenDayTaskBtnObj, mSignInBtnObj,
           mWarehouseBtnObj, mAutomaticSalvageObj, mAdsAssistanceObj, mVipBtnObj, mThreeDayGiftBtnObj,
           mBattlePassBtnObj, mPreferentialGiftBtnObj, mGunTechnologyButton, mGunTechnologyLockImage, mFleetLevelBtnObj,
           mFleetChangeBtnObj, mFleetDispatchBtnObj, mFleetLockObj, mGoOnSailButton, mOpenSailEventButton,
           mNormalUiObject, mDownWeightObj, mDownUpObj, mDownUpTran1, mDownUpTran2, mFindLandObj, mMoreBtnObj, mMoreObj,
           mToolsObj, mQuickBuildBtnObj, mAutoSalvageImg, mAutomaticSalvageLockImage, mAdsAssistanceLockImage)
    HANDLERS(ButtonClick, GMButtonClick, StartGuideEvent, EndGuideEvent)

  private:
    void FirstEntry();
    void StartGame();
    void RefreshUnlockBtn();
    void RefreshUpdateUnlockBtn();  // what comes and goes at any moment
    void RefreshDownBtn();
    void ShowSeaMapBtn(bool isShown);
    void UpdateSailEventRoot();
    void OpenWaiting();
    void ReceiveField(int giftType, PropChannelType channel);

    // --- There once the feature is open; what is shown before has a lock.
    Ref<Object> mInvitationRewardBtnObj, mChapterRewardBtnObj, mOnLineBtnObj, mGoFishBtnObj, mHeroRecruitBtnObj,
        mPreGameObj;
    Ref<Object> mShipPartBtnObj, mShipPartLockObj, mDungeonBtnObj, mDungeonBtnObjLockImage, mTreasureBtnObj,
        mTreasureBtnObjLockImage;
    Ref<Object> mSeaMapBtnObj, mSaileInfoRoot;  // the route above goes with the sea map
    Ref<Object> mShopBtnObj, mSevenDayTaskBtnObj, mSignInBtnObj, mWarehouseBtnObj, mAutomaticSalvageObj,
        mAdsAssistanceObj, mVipBtnObj, mThreeDayGiftBtnObj, mBattlePassBtnObj, mPreferentialGiftBtnObj;
    Ref<Object> mGunTechnologyButton, mGunTechnologyLockImage, mAutomaticSalvageLockImage, mAdsAssistanceLockImage;
    Ref<Object> mFindLandObj;           // the compass
    Ref<Object> mMoreBtnObj, mMoreObj;  // a drawer with what is seldom needed
    Ref<Object> mToolsObj;              // the small buttons above the quest
    Ref<Object> mQuickBuildBtnObj;      // while something on the ship can be raised
    Ref<Object> mAutoSalvageImg;        // a tick while salvage goes by itself
    Ref<Object> mFleetLevelBtnObj, mFleetChangeBtnObj, mFleetDispatchBtnObj, mFleetLockObj;

    Ref<Object> mGoOnSailButton, mOpenSailEventButton;  // while the ship lies at an event
    bool mIsEventWaiting = false;                       // until nothing else goes on
    Ref<Object> mNormalUiObject;                        // all of it
    Ref<Panel> mDownWeightObj;                          // the bar at the bottom
    Ref<Panel> mDownUpObj, mDownUpTran1, mDownUpTran2;  // what stands on the bar, without it and with it
    bool mIsFinshedTaskState = false;                   // the bar has come in
    Tween mDownSequeue;
};
