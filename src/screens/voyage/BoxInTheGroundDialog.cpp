// A buried chest. What is in it belongs to the player at once; the ship sails on when that was seen.

#include "actions/Compass.h"
#include "engine/animation/Rig.h"
#include "engine/object/Object.h"
#include "engine/object/Register.h"
#include "model/RunningManager.h"
#include "model/UserModel.h"
#include "rules/Goods.h"
#include "ui/DialogManager.h"

// Collects the goods first and plays the animations afterwards: appear, then open, then
// ShowReward. The ship goes on once the reward dialog calls back, or at once if there was nothing
// in the chest.
class BoxInTheGroundDialog : public BaseDialog {
  public:
    void Started() override;
    FIELDS(uiSkeleton)

  private:
    void ShowReward(const std::vector<GoodsInfo>& received);
    Ref<Rig> uiSkeleton;
};
COMPONENT(BoxInTheGroundDialog)

void BoxInTheGroundDialog::Started() {
    std::vector<GoodsInfo> received;
    // Writes to a local variable by reference, so it must be called before Started returns.
    auto receive = On(this, [&received](int, const GoodsList& goods) { received = goods; });
    UserModel::Writable().Sail([&] { RunningManager::Instance().ReceiveBoxIslandReward(receive); });
    // Takes a copy, because the local list is gone when the animations end.
    auto show = [this, received] { ShowReward(received); };
    auto open = [this, show] { uiSkeleton->Play(0, "open", false, On(this, show)); };
    uiSkeleton->Play(0, "appear", false, On(this, open));
}

void BoxInTheGroundDialog::ShowReward(const std::vector<GoodsInfo>& received) {
    Action<> goOn = On(this, [this] {
        DialogManager::Instance().DestroyDialog(this);
        ApiHelper::GoOnSail();
    });
    if (received.empty()) return goOn();
    uiSkeleton->Play(0, "opened", true);
    GameFunction::OpenRewardDialog(received, goOn);
}
