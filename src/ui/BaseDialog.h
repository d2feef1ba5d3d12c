#pragma once
// The base of every dialog. Its template's root carries it; DialogManager opens and closes it. Parameters are there from
// Started on, not yet in Created.

#include <set>

#include "core/CustomBehaviour.h"

class BaseDialog : public CustomBehaviour {
  public:
    bool mHideLowerDialog = false;  // it covers the whole screen: what lies beneath is hidden
    bool mHideEnable = true;        // a covering dialog above may hide it
    bool mBackCloseEnable = false;  // the back key closes it

    // Empty when the opener gave none. Capitals don't count.
    Value GetParameter(const std::string& key) const;
    const Parameters& GetParameter() const { return mUnread.clear(), parameters; }
    void SetParameter(Parameters map);

    // What the player does to leave it.
    virtual void Close();

    void SetDestroy(bool destroy);
    bool GetDestroy() const { return isDestroy; }
    // Calls at once, and again each time that nothing lies above it any more.
    engine::Task<> WhenOnTop(Action<> call);
    // Hides it after the delay; without one it only ends a hiding that was under way.
    void Hide(float delay);
    void Show();

    FIELDS(mHideLowerDialog, mHideEnable, mBackCloseEnable)
    HANDLERS(Close)

  private:
    void CancelHide();

    Parameters parameters;
    mutable std::set<std::string> mUnread, mMissed;  // given and not asked for; asked for and not given
    bool isDestroy = false;                          // it is being closed
    int64_t mHideTimer = -1;
};
