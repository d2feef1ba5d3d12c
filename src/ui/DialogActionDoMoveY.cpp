/*
 * Moves the two panels together between their start and end marks, reading the marks' world
 * positions when a slide begins. OpenAnim puts the panels on the start marks first, while
 * CloseAnim slides from wherever they are and hands the dialog to DialogManager at the end.
 */
#include "DialogActionDoMoveY.h"

#include "DialogManager.h"
#include "engine/object/Register.h"

COMPONENT(DialogActionDoMoveY)

Tween DialogActionDoMoveY::Slide(const Ref<Object>& contentTo, const Ref<Object>& downTo, float seconds, Ease ease) {
    // Ends the slide under way, so two never pull at the same panels.
    mSequeue.Kill();
    mSequeue = Tween::Sequence()
                   .Append(Tween::MoveWorld(mContentBgTran, contentTo->WorldPosition(), seconds).SetEase(ease))
                   .Join(Tween::MoveWorld(mDownBgTran, downTo->WorldPosition(), seconds).SetEase(ease))
                   .SetTarget(this);
    return mSequeue;
}

void DialogActionDoMoveY::OpenAnim() {
    mContentBgTran->SetWorldPosition(mContentBgStartTran->WorldPosition());
    mDownBgTran->SetWorldPosition(mDownBgStartTran->WorldPosition());
    Slide(mContentBgEndTran, mDownBgEndTran, mTimer, mOutEase);
}

void DialogActionDoMoveY::CloseAnim(BaseDialog* baseDialog) {
    mDownBgObj->SetActive(false);
    Slide(mContentBgStartTran, mDownBgStartTran, 0.25f, mInEase).OnComplete(On(baseDialog, [baseDialog] {
        DialogManager::Instance().DestroyDialog(baseDialog);
    }));
}

void DialogActionDoMoveY::Close() { Ref(object->GetAbove<BaseDialog>())->Close(); }
