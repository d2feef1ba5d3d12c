#pragma once
// Leads new players through their first steps. Each screen brings its steps along; this lets one at a time have its
// turn, shows it, and notes how far the player has come. A lesson that can't go on, because its screen was closed or
// the player does something else, leaves them alone and begins again when it can.

#include "GuideItem.h"
#include "core/CustomBehaviour.h"
#include "engine/input/Input.h"

class EventTriggerListener;
class GuidanceCut;
class GuideHand;
class TipCtrl;

class GuideManager : public CustomBehaviour, public SingleComponent<GuideManager> {
  public:
    // Both do nothing in a game without lessons.
    static void AddGuideListenner(const GuideList& steps);
    static void RemoveGuideListenner(const GuideList& steps);

    // Something has happened that a step may wait for. Whoever isn't waiting by the next frame misses it.
    void TriggerCommand(GuideCommand command);
    // The player has done what the step at hand waited for.
    void FinishedCommand(GuideCommand command);

    // A lesson has begun and isn't over.
    bool IsGuiding() const;
    // The step at hand, or null.
    const GuideItem* GetCurGuideItem() const { return mCurGuide.get(); }
    // All but its control is dark.
    bool IsDark() const;
    // It has just appeared, and taps do nothing yet.
    bool IsMaskTouch() const { return mIsMaskTouch; }

    void Update() override;
    void ClickAll();

    FIELDS(mOperationMask, mCut, mGuideHand, mTipCtrl)
    HANDLERS(ClickAll)

  private:
    using Step = std::shared_ptr<const GuideItem>;
    void CheckAllGuides();
    bool CheckGuide(const GuideItem& step) const;
    void AddGuide(const Step& step);
    void ExecGuid();
    void ListenTo(Object& target);
    void EndDragEvent(const PointerEvent& event);
    void CurGuideFinished();
    void BreakOff();
    void Hide();

    Ref<Object> mOperationMask;  // keeps touches away from everything, and hears taps anywhere
    Ref<GuidanceCut> mCut;
    Ref<GuideHand> mGuideHand;
    Ref<TipCtrl> mTipCtrl;
    Ref<EventTriggerListener> mListener;  // on the control of the step at hand

    GuideList mListennerGuides;
    std::vector<GuideCommand> mGuideTriggerCommands;
    Step mCurGuide;
    bool mIsDelayed = false, mIsBegun = false, mIsShown = false;
    bool mIsMaskTouch = false;
    float mLostTime = 0;  // for which a lesson has not been able to go on
};
