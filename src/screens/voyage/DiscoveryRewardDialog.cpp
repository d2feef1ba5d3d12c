// Gold for having found a place. It shows itself out, and then the place opens.

#include "actions/Goods.h"
#include "engine/controls/Text.h"
#include "engine/object/Register.h"
#include "model/UserModel.h"
#include "rules/Numbers.h"
#include "rules/SailRoute.h"
#include "ui/DialogManager.h"

// Adds the reward for a discovered place to the player's goods as soon as it opens, shows the
// amount, and after 0.8 seconds opens the place and destroys itself.
class DiscoveryRewardDialog : public BaseDialog {
  public:
    void Started() override;
    FIELDS(mGold)

  private:
    Ref<Text> mGold;
};
COMPONENT(DiscoveryRewardDialog)

void DiscoveryRewardDialog::Started() {
    // Without a reward nothing is added, but the place still opens.
    if (auto reward = GameFunction::GetExplorReward(GetParameter("eventID").Get<int>(0)))
        UserModel::Writable().Sail([&] {
            // There is one text, so with several goods the last amount stays.
            for (auto& received : ApiHelper::UpdateGoods(*reward, PropChannelType::DiscoveryReward))
                mGold->SetText(GameFunction::GetScienceNumber(received.count));
        });
    After(0.8f, [this] {
        auto open = GetParameter("callback").Get<Action<SailRouteEventInfo>>({});
        // The callback is optional; without it the dialog just closes.
        if (open) open(GetParameter("eventInfo").Get<SailRouteEventInfo>());
        DialogManager::Instance().DestroyDialog(this);
    });
}
