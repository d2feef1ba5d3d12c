#pragma once
// One step of a lesson: what it points at and what ends it. What it says, and when its turn comes, stands in the row of
// the table Guide that it names.

#include "Prelude.h"
#include "StaticData/StaticGuide.h"
#include "engine/object/Event.h"

// What a step may wait for, to begin or to end.
enum class GuideCommand {
    None,
    WaitBattleMove,
    WaitClickFastBuild,
    WaitClickFaloter,
    WaitClickSuperSkill,
    ShowSeaMap,
    ChangeGun,
    ChapterFinish,
    WaitAutoOpenAccelerateDialog,
    EnterReconnaissanceDialog,
    EnterFactoryDialog,
    EnterDevelopmentDialog,
    EnterTradeDialog,
    EnterRecruitDialog,
    EnterTransportDialog,  // and she could sail
    WaitCatch,             // what drifts by is aboard
    CanHitWithSkill        // and no gun is quicker
};
ENUM_NAMES(GuideCommand, None, WaitBattleMove, WaitClickFastBuild, WaitClickFaloter, WaitClickSuperSkill, ShowSeaMap,
           ChangeGun, ChapterFinish, WaitAutoOpenAccelerateDialog, EnterReconnaissanceDialog, EnterFactoryDialog,
           EnterDevelopmentDialog, EnterTradeDialog, EnterRecruitDialog, EnterTransportDialog, WaitCatch,
           CanHitWithSkill)

enum class GuideType { Click, Draw, Dialogue, Custom };  // a tap on the control, a drag, a tap anywhere, only a command
ENUM_NAMES(GuideType, Click, Draw, Dialogue, Custom)
enum class GuideShape { Circle, Rect, None };  // None: no light falls on the control
ENUM_NAMES(GuideShape, Circle, Rect, None)
enum class GuidePosition { Top, Center, Bottom };
ENUM_NAMES(GuidePosition, Top, Center, Bottom)
enum class GuideContinueType { ClickMask, ClickAll };  // tap the control, or anywhere
ENUM_NAMES(GuideContinueType, ClickMask, ClickAll)

struct GuideItem {
    std::string mGuideID;
    GuideType mGuideType = GuideType::Click;
    // The control, by its path on the screen: "QuickBuildDialog/UpLv". The step shows only while a finger can reach it.
    std::string mClickImage;
    GuideCommand mTriggerCommand = GuideCommand::None;   // only then it may begin
    GuideCommand mFinishedCommand = GuideCommand::None;  // nothing else ends it
    float mDelayTime = 0;                                // seconds until it shows
    float mMaskTouchDelayTime = 0;  // seconds after that in which taps do nothing; 0: none, or 1 where any would end it
    float mShowTime = 0;            // seconds after which it ends by itself; 0: never
    GuideContinueType mClickGuideContineType = GuideContinueType::ClickMask;
    bool mEnablePass = false;  // whatever lies where a tap anywhere ended it hears that tap, not only what it is about

    GuideShape mGuideShape = GuideShape::Circle;
    GuidePosition mGuideTipsPosition = GuidePosition::Center;
    bool mIsMaskBlack = true;  // all but the control is dark, and a fight stands still; else it can still be read
    bool mIsShowHand = true;
    int mHandAngle = 0;

    std::string mDrawStart, mDrawEnd;  // paths of what the finger shall go between
    bool mIsNotCheckDrawLen = false;   // any drag will do

    engine::Event<> mOnGuideStart, mOnGuideEnd;

    FIELDS(mGuideID, mGuideType, mClickImage, mTriggerCommand, mFinishedCommand, mDelayTime, mMaskTouchDelayTime,
           mShowTime, mClickGuideContineType, mEnablePass, mGuideShape, mGuideTipsPosition, mIsMaskBlack, mIsShowHand,
           mHandAngle, mDrawStart, mDrawEnd, mIsNotCheckDrawLen, mOnGuideStart, mOnGuideEnd)

    const Static_Guide_t* Row() const { return StaticDataInterface::Guide->GetGuideData(mGuideID); }
    bool EndsAnywhere() const {
        return mFinishedCommand == GuideCommand::None &&
               (mGuideType == GuideType::Dialogue ||
                (mGuideType == GuideType::Click && mClickGuideContineType == GuideContinueType::ClickAll));
    }
};
using GuideList = std::vector<std::shared_ptr<const GuideItem>>;
