#pragma once
// A network that has advertisements to show.

#include "Prelude.h"

// FINISHED: the reward is earned. CLOSE follows it. LOAD_FAILED: nothing was shown, or it was closed too early.
enum class AdCloseType { NONE, LOAD_FAILED, CLOSE, FINISHED };
ENUM_NAMES(AdCloseType, NONE, LOAD_FAILED, CLOSE, FINISHED)

class AdInterface {
  public:
    virtual ~AdInterface() = default;
    virtual bool IsReadying(const std::string& adName) = 0;
    virtual void LoadAd(const Action<bool>& callback) = 0;
    // May call back more than once for one showing, and tells what it has earned, in US dollars.
    virtual void ShowAd(const std::string& adPosition, const Action<AdCloseType, double>& callback,
                        const Action<>& onAdShow) = 0;
};

// Never has any.
class AdInterfaceDefault : public AdInterface {
  public:
    bool IsReadying(const std::string&) override { return false; }
    void LoadAd(const Action<bool>& callback) override { callback(false); }
    void ShowAd(const std::string&, const Action<AdCloseType, double>& callback, const Action<>&) override {
        callback(AdCloseType::LOAD_FAILED, 0);
    }
};
