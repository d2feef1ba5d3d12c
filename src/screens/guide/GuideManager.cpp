/*
 * Runs the lessons step by step. Update drives it: without a current step it looks for one that
 * may begin, then shows it while its control can be reached and hides it while it can't. A step
 * leaves through CurGuideFinished, which moves the lesson on, or through BreakOff, which gives it
 * up. The place in the lesson is held by the user model as mGuideGroupID and mGuideIndexID, both 0
 * for none, while mCurGuide and its flags describe only the step at hand.
 */
#include "GuideManager.h"

#include <algorithm>

#include "EventTriggerListener.h"
#include "GuidanceCut.h"
#include "GuideHand.h"
#include "TipCtrl.h"
#include "actions/Tasks.h"
#include "battle/BattleManager.h"
#include "battle/ship/BattleShipObjectData.h"
#include "core/GameSettings.h"
#include "engine/Engine.h"
#include "engine/input/Reach.h"
#include "engine/object/Register.h"
#include "engine/time/Clock.h"
#include "model/UserModel.h"
#include "platform/DataAnalyticsManager.h"
#include "rules/Unlock.h"
#include "scene/BattleScene.h"
#include "ui/PopComponent.h"
#include "ui/TipComponent.h"

COMPONENT(GuideManager)
COMPONENT(EventTriggerListener)

namespace {

constexpr float kPatience = 5;         // seconds
constexpr float kNoticeTime = 1;       // seconds after which a player has seen that something is said
constexpr float kDragTolerance = 200;  // canvas units

bool IsInProgress() {
    auto& player = UserModel::Instance();
    return player.mGuideGroupID != 0 || player.mGuideIndexID != 0;
}

bool IsFinished(int group) { return std::ranges::count(UserModel::Instance().mFinishedGuideGroupList, group) > 0; }

// In the middle of its lesson, and yet a place to begin.
bool IsResumePoint(const GuideItem& step) { return step.Row()->IsBegin && step.Row()->Index != 1; }

// What the step is about, or null. What takes the taps may stand around the mark that the step names.
Object* FindControl(const GuideItem& step) {
    Object* found = step.mClickImage.empty() ? nullptr : FindShown(step.mClickImage);
    if (step.mGuideType == GuideType::Click)
        for (auto* above = found; above; above = above->Parent())
            if (above->Get<PointerTarget>()) return above;
    return found;
}

bool CanShow(const GuideItem& step, const Object* mask) {
    auto* control = FindControl(step);
    return step.mClickImage.empty() || (control && IsReachable(*control, mask));
}

}  // namespace

bool GuideManager::IsDark() const { return mCut->object->IsActive() && mCut->IsDark(); }

// --- Who may begin

void GuideManager::AddGuideListenner(const GuideList& steps) {
    if (!Exists() || GameSettings::Instance().GAME_GUIDE_OFF) return;
    // Steps of a finished lesson stay out unless that lesson is under way. A step without a row
    // must never get in, because the search reads Row() without a test.
    auto& all = Instance().mListennerGuides;
    for (auto& step : steps) {
        auto* row = step->Row();
        if (!row)
            LogError("引导数据不存在:" + step->mGuideID);
        else if (std::ranges::count(all, step) > 0)
            LogError("GuideManager: 重复添加引导");
        else if (!IsFinished(row->ID) || row->ID == UserModel::Instance().mGuideGroupID)
            all.push_back(step);
    }
    LogInfo(fmt::format("添加引导监听，总监听数: {}", all.size()));
}

void GuideManager::RemoveGuideListenner(const GuideList& steps) {
    if (!Exists() || GameSettings::Instance().GAME_GUIDE_OFF) return;
    auto& manager = Instance();
    // Steps are matched by pointer, not by content, so the list must hold the very objects that
    // were added.
    auto isOne = [&](const Step& step) { return std::ranges::count(steps, step) > 0; };
    std::erase_if(manager.mListennerGuides, isOne);
    LogInfo(fmt::format("移除引导监听，总监听数: {}", manager.mListennerGuides.size()));
    // What waits for a command can still get it.
    if (manager.mCurGuide && isOne(manager.mCurGuide) && manager.mCurGuide->mFinishedCommand == GuideCommand::None)
        manager.BreakOff();
}

// A command is noted only while no step is current, and only until the next Update clears the
// list. It isn't saved up for a later step.
void GuideManager::TriggerCommand(GuideCommand command) {
    if (!mCurGuide && std::ranges::count(mGuideTriggerCommands, command) == 0) mGuideTriggerCommands.push_back(command);
}

bool GuideManager::IsGuiding() const {
    return mCurGuide || (mOperationMask && mOperationMask->IsActive()) || IsInProgress();
}

void GuideManager::Update() {
    // What drifts by for a short time doesn't wait for a lesson, and the player sees where the compass leads.
    auto& session = BattleManager::Instance();
    bool isUnderWay = session.mBattleShipObjectData && session.mBattleShipObjectData->mIsGotoLand;
    if (!mCurGuide && !session.mIsSalvage && !isUnderWay) CheckAllGuides();
    // This has to follow the search, which looks for trigger commands in the list. It also happens
    // when the search was left out, so a command given then is lost.
    mGuideTriggerCommands.clear();
    if (mCurGuide && !mIsDelayed) {
        // Taken once, because ExecGuid can end the step and leave mCurGuide null.
        bool canShow = CanShow(*mCurGuide, mOperationMask.get());
        if (canShow && !mIsShown) ExecGuid();
        if (!canShow && mIsShown) Hide();
    }
    bool isAsked = PopComponent::Exists() && PopComponent::Instance().IsOpen();
    // Counts only time in one stretch: a step that shows, a delay or an open pop-up sets it back
    // to 0. After four lost seconds and one frame with the step in view, the full five must pass
    // again.
    bool isLost = !mIsShown && !mIsDelayed && !isAsked && (mCurGuide || IsInProgress());
    mLostTime = isLost ? mLostTime + Clock::Instance().FrameTime() : 0;
    if (mLostTime > kPatience) BreakOff();
}

// With no lesson under way, the first round takes everything but resume points: a step with Index
// 1 comes before one that has IsBegin and Index 4, wherever they stand in the list. During a
// lesson nothing counts as a resume point, so the first round tries every step and the second
// finds none.
void GuideManager::CheckAllGuides() {
    auto steps = mListennerGuides;
    // A lesson that was broken off begins at its first step if it can, else where it may be taken up.
    for (bool resumes : {false, true})
        for (auto& step : steps)
            if ((!IsInProgress() && IsResumePoint(*step)) == resumes && CheckGuide(*step)) return AddGuide(step);
}

bool GuideManager::CheckGuide(const GuideItem& step) const {
    auto& player = UserModel::Instance();
    auto& row = *step.Row();
    // During a lesson only the exact step at its place fits. Otherwise it must be the first step
    // or one with IsBegin, and its lesson not finished.
    if (IsInProgress()) {
        if (row.ID != player.mGuideGroupID || row.Index != player.mGuideIndexID) return false;
    } else if ((row.Index != 1 && !row.IsBegin) || IsFinished(row.ID)) {
        return false;
    }
    // The stage itself isn't enough: a RequireStage of 5 is met once mUnlcokLevelID is 6.
    if (row.RequireStage >= player.mUnlcokLevelID) return false;
    if (row.RequireGuideGroupID > 0 && !IsFinished(row.RequireGuideGroupID)) return false;
    if (!row.OpenMod.empty() && !GameFunction::IsUnlockFunction(row.OpenMod, false)) return false;
    // A step with a trigger command begins on that alone. Whether its control can be reached is
    // left to Update, which shows it later or runs out of patience.
    if (step.mTriggerCommand != GuideCommand::None)
        return std::ranges::count(mGuideTriggerCommands, step.mTriggerCommand) > 0;
    return CanShow(step, nullptr);
}

// --- The step at hand

void GuideManager::AddGuide(const Step& step) {
    // The step becomes current at once, even with a delay, so no other can begin meanwhile. Update
    // leaves it alone until mIsDelayed is false again.
    mCurGuide = step;
    mIsBegun = mIsShown = false;
    mIsDelayed = step->mDelayTime > 0;
    if (!mIsDelayed) return;
    mOperationMask->SetActive(true);
    After(step->mDelayTime, [this] {
        mIsDelayed = false;
        mOperationMask->SetActive(false);
    });
}

void GuideManager::ExecGuid() {
    // Runs again whenever a hidden step comes back into view, yet mIsBegun lets mOnGuideStart go
    // out only the first time. The local pointer keeps the step alive and shows whether a handler
    // of that event has already ended it.
    auto step = mCurGuide;
    mIsShown = true;
    if (!std::exchange(mIsBegun, true)) step->mOnGuideStart();
    if (mCurGuide != step) return;  // that was all it took

    // A tap anywhere may be meant for what was there before.
    float deafTime = step->mMaskTouchDelayTime > 0 || !step->EndsAnywhere() ? step->mMaskTouchDelayTime : kNoticeTime;
    // With mMaskTouchDelayTime left at 0, a Dialogue without a finishing command is deaf for 1
    // second, and a Click that only its control ends for none. A time above 0 is used as it
    // stands.
    mIsMaskTouch = deafTime > 0;
    mOperationMask->SetActive(mIsMaskTouch || step->EndsAnywhere());
    if (mIsMaskTouch) {
        Input::Instance().LetGo();
        After(deafTime, [this, step] {
            mIsMaskTouch = false;
            mOperationMask->SetActive(step->EndsAnywhere());
            if (step->EndsAnywhere() && !step->mEnablePass) mTipCtrl->ShowMore();
        });
    }

    // Hide drops what is scheduled, so a step that was covered and comes back gets its whole time
    // again.
    if (step->mShowTime > 0) After(step->mShowTime, [this] { CurGuideFinished(); });

    float height = object->AsPanel()->Size().y;
    // A share of the panel's height from the middle: at a height of 1000, Top gives 300 and Bottom
    // -300.
    float side = step->mGuideTipsPosition == GuidePosition::Top      ? 0.3f
                 : step->mGuideTipsPosition == GuidePosition::Bottom ? -0.3f
                                                                     : 0;
    mTipCtrl->Init(step->Row()->Tip, {0, side * height});
    // A Custom step has only its text. It gets no light, hand or listener, and ends by its command
    // or its show time.
    if (step->mGuideType == GuideType::Custom) return;

    Object* target = FindControl(*step);
    bool hasHand = step->mIsShowHand && step->mGuideType == GuideType::Click;
    // With shape None the cut gets no target, so it has no hole and catches no taps. A tap step
    // without a hand is always dark, which leaves the light to show the control.
    mCut->Init(step->mGuideShape == GuideShape::None ? nullptr : target, step->mGuideShape == GuideShape::Rect,
               step->mIsMaskBlack || (step->mGuideType == GuideType::Click && !hasHand));
    if (!target) return;
    // Nothing covers it.
    BattleScene::HushCrew();
    if (step->mGuideShape != GuideShape::None && TipComponent::Exists())
        TipComponent::Instance().MakeWay(mCut->Light());
    if (hasHand) mGuideHand->StartClickGuide(*target, float(step->mHandAngle));
    auto *from = FindShown(step->mDrawStart), *to = FindShown(step->mDrawEnd);
    if (step->mGuideType == GuideType::Draw && from && to) mGuideHand->StartDrawGuide(*from, *to);
    // Only a step that its own control ends needs a listener. The others end through
    // FinishedCommand or ClickAll.
    if (step->mFinishedCommand == GuideCommand::None && !step->EndsAnywhere()) ListenTo(*target);
}

// Puts a listener on the control itself, which Hide takes away again. Only a Draw step sets
// onEndDrag, and TakesDrags depends on it, so the listener of a tap step claims no drags.
void GuideManager::ListenTo(Object& target) {
    mListener = target.Add<EventTriggerListener>();
    if (mCurGuide->mGuideType == GuideType::Draw)
        mListener->onEndDrag = On(this, [this](const PointerEvent& event) { EndDragEvent(event); });
    else
        mListener->onClick = On(this, [this] {
            if (!mIsMaskTouch) CurGuideFinished();
        });
}

void GuideManager::EndDragEvent(const PointerEvent& event) {
    auto *from = FindShown(mCurGuide->mDrawStart), *to = FindShown(mCurGuide->mDrawEnd);
    if (mIsMaskTouch) return;
    if (!mCurGuide->mIsNotCheckDrawLen && from && to) {
        // Compares the two ways, not their ends, so a drag may start elsewhere. At a canvas scale
        // of 1, wanted (600, 0) and drawn (500, 100) lie about 141 apart and pass; drawn (350, 0)
        // is 250 off and is refused. If either end can't be found, any drag will do.
        Vec2 wanted = Input::PixelOf(*to) - Input::PixelOf(*from), drawn = event.position - event.pressed;
        float away = (wanted - drawn).Length() / Engine::Instance().CanvasScale();
        LogInfo(fmt::format("{}", away));
        if (away >= kDragTolerance) return;
    }
    CurGuideFinished();
}

void GuideManager::ClickAll() {
    if (!mCurGuide || !mIsShown || mIsMaskTouch || !mCurGuide->EndsAnywhere()) return;
    // CurGuideFinished clears mCurGuide, but the step is still needed to decide where the tap
    // goes.
    auto step = mCurGuide;
    auto& input = Input::Instance();
    CurGuideFinished();
    bool isPassedOn = step->mEnablePass;
    // Nobody is asked for the same tap again: what the text was about hears it. That is what the next step points at,
    // which lets it come to nothing else, or after the last one what that has shown.
    if (IsInProgress()) {
        // Looks for the next step now rather than at the next regular Update, so that it is in
        // place before the tap is repeated.
        Update();
        isPassedOn = isPassedOn || mCurGuide;
    } else if (step->mGuideShape != GuideShape::None || !step->mIsMaskBlack) {
        auto* control = FindControl(*step);
        isPassedOn = isPassedOn || (control && IsHit(*control, input.Position()));
    }
    if (!isPassedOn) return;
    input.Press(0, input.Position());
    input.Release(0, input.Position());
}

void GuideManager::FinishedCommand(GuideCommand command) {
    // None has to be ruled out, since it is also the mFinishedCommand of steps that wait for no
    // command and would match them.
    if (mCurGuide && command != GuideCommand::None && mCurGuide->mFinishedCommand == command) CurGuideFinished();
}

// --- Its end

void GuideManager::Hide() {
    // Takes back what showing or delaying the step has set up, but leaves mCurGuide and mIsBegun,
    // so that Update can show the same step again.
    mIsShown = mIsDelayed = mIsMaskTouch = false;
    mOperationMask->SetActive(false);
    mCut->SetActive(false);
    if (TipComponent::Exists()) TipComponent::Instance().MakeWay({});
    mTipCtrl->Close();
    mGuideHand->EndGuide();
    RemoveAllScheduler();
    if (!mListener) return;
    // Without its handlers the listener can't end a step any more, however long the component
    // itself remains.
    mListener->onClick = nullptr;
    mListener->onEndDrag = nullptr;
    Destroy(mListener.get());
    mListener = nullptr;
}

void GuideManager::CurGuideFinished() {
    Hide();
    auto& row = *mCurGuide->Row();
    // After step 3 of lesson 7 the place becomes 7 and 4. If step 3 is the last, lesson 7 is added
    // to the finished ones and the place goes back to 0 and 0.
    if (StaticDataInterface::Guide->IsFinishGuide(row.ID, row.Index)) {
        ApiHelper::AddFinishedGuideGroupID(row.ID);
        ApiHelper::RefreshGuide(0, 0);
    } else {
        ApiHelper::RefreshGuide(row.ID, row.Index + 1);
    }
    // This counts at whichever step names it, even if its own lesson still goes on.
    if (row.SkipGuideGroupID > 0) ApiHelper::AddFinishedGuideGroupID(row.SkipGuideGroupID);
    mCurGuide->mOnGuideEnd();
    DataAnalyticsManager::OnGuideEvent(row.ID, row.Index, row.Remark);
    // Cleared last, as mOnGuideEnd is still called through it.
    mCurGuide = nullptr;
}

// The lesson isn't marked as finished, so CheckGuide can let it begin again. mOnGuideEnd goes out
// only if mOnGuideStart did, which keeps the two in pairs.
void GuideManager::BreakOff() {
    LogInfo("the lesson is broken off");
    Hide();
    if (mCurGuide && mIsBegun) mCurGuide->mOnGuideEnd();
    mCurGuide = nullptr;
    ApiHelper::RefreshGuide(0, 0);
}
