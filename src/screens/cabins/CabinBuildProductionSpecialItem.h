#pragma once
// The page of one place for a collectible: what is kept there, what it yields, and its work from start to collecting.

#include "CabinBuildCommonMsg.h"
#include "core/CustomBehaviour.h"
#include "model/TaskInfo.h"

namespace engine {
class Button;
class Image;
class Text;
}  // namespace engine
class CollectionYield;
struct CollectiblesSlotInfo;

class CabinBuildProductionSpecialItem : public CustomBehaviour {
  public:
    void Created() override;
    void Init(const CabinBuildCommonMsg& room);
    void Change();
    void StartBtn();
    void MultSpeedBtn();
    void PropTime();
    void FinishedBtnClick();
    void GetFunctionBtnClick();

    FIELDS(mIsHaveUpObj, mLeftBtnObj, mRightBtnObj, mCollectionImg, mCollectionQualityBgImg, mCollectionLVTxt,
           mEmptySignObj, mChangeSignObj, mNoCollectionStateObj, mCanStartStateObj, mStateCommonObjs, mDoingStateObjs,
           mFinishStateObjs, mYield, mDownTimeTxt, mTimePropGoodTxt)
    HANDLERS(Change, StartBtn, MultSpeedBtn, PropTime, FinishedBtnClick, GetFunctionBtnClick)

  private:
    const CollectiblesSlotInfo* Slot() const;
    int64_t MinutesLeft() const;
    void ShowCollectible(int64_t uid);
    void ShowTime();

    Ref<Object> mIsHaveUpObj;  // a better one is free
    Ref<Object> mLeftBtnObj, mRightBtnObj;
    Ref<Image> mCollectionImg, mCollectionQualityBgImg;
    Ref<Text> mCollectionLVTxt;
    Ref<Object> mEmptySignObj, mChangeSignObj;
    Ref<Object> mNoCollectionStateObj, mStateCommonObjs;  // the player owns nothing for this house, or does
    Ref<Button> mCanStartStateObj;                        // one of these shows
    Ref<Object> mDoingStateObjs, mFinishStateObjs;
    Ref<CollectionYield> mYield;
    Ref<Text> mDownTimeTxt;
    Ref<Text> mTimePropGoodTxt;  // time props owned and needed
    CabinBuildCommonMsg mRoom;
    TaskStatus mShown = TaskStatus::None;
};
