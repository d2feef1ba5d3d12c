// The ship was on fire for too long.

#include "engine/object/Register.h"
#include "platform/DataConstant.h"
#include "rules/RewardAds.h"
#include "ui/DialogManager.h"

class FireDialog : public BaseDialog {
  public:
    void Repair() {
        // The press itself leaves the dialog open; it is destroyed only in the callback that is
        // handed to the advertisement.
        GameFunction::ShowRewardAd(DataConstant::AdPosition_Event_Fire_Ads_Box,
                                   On(this, [this] { DialogManager::Instance().DestroyDialog(this); }));
    }
    HANDLERS(Repair)
};
COMPONENT(FireDialog)
