// A button that counts one advertisement as watched.

#include "actions/Ads.h"
#include "actions/Answers.h"
#include "core/GameSettings.h"
#include "engine/object/Component.h"
#include "engine/object/Register.h"

// With GM_TOOL_ENBALE off, a click changes nothing and shows no tip; otherwise the count goes up
// first and the tip follows.
class WatchedAd : public Component {
  public:
    void GMButtonClick() {
        if (!GameSettings::Instance().GM_TOOL_ENBALE) return;
        ApiHelper::AddAdsAssistanceTimes();
        ApiHelper::Tip("观看1次广告");
    }
    HANDLERS(GMButtonClick)
};
COMPONENT(WatchedAd)
