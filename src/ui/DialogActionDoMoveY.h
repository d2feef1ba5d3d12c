#pragma once
// Slides a dialog's two panels between marks in its template, and closes the dialog after sliding back.

#include "Prelude.h"
#include "engine/animation/Tween.h"
#include "engine/object/Component.h"

class BaseDialog;

class DialogActionDoMoveY : public Component {
  public:
    void OpenAnim();
    void CloseAnim(BaseDialog* baseDialog);
    void Close();  // the dialog around it

    FIELDS(mOutEase, mInEase, mTimer, mContentBgTran, mContentBgStartTran, mContentBgEndTran, mDownBgTran,
           mDownBgStartTran, mDownBgEndTran, mDownBgObj)
    HANDLERS(Close)

  private:
    Tween Slide(const Ref<Object>& contentTo, const Ref<Object>& downTo, float seconds, Ease ease);

    Ease mOutEase = Ease::OutCirc, mInEase = Ease::InCirc;
    float mTimer = 0.25f;  // of the opening
    Tween mSequeue;
    Ref<Object> mContentBgTran, mContentBgStartTran, mContentBgEndTran;
    Ref<Object> mDownBgTran, mDownBgStartTran, mDownBgEndTran;
    Ref<Object> mDownBgObj;  // hidden when the closing begins
};
