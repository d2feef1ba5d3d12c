// The ship was on fire for too long.

#include "engine/object/Register.h"
#include "rules/RewardAds.h"
#include "ui/DialogManager.h"

class FireDialog : public BaseDialog {
  public:
    void Repair() {
        GameFunction::ShowRewardAd("船只失火广告", On(this, [this] { DialogManager::Instance().DestroyDialog(this); }));
    }
    HANDLERS(Repair)
};
COMPONENT(FireDialog)
