#pragma once
// Rewards for bringing friends. Nobody counts them yet, so the player has brought none.

#include "ui/BaseDialog.h"

namespace engine {
class Prefab;
}
class TaskRow;
struct Static_ShareReward_t;

class InvitationRewardDialog : public BaseDialog {
  public:
    void Started() override;
    // What is still to be had comes first.
    void Init(int friends);

    FIELDS(mTier, mContentTran)

  private:
    void Refresh();

    std::shared_ptr<const Prefab> mTier;
    Ref<Object> mContentTran;
    std::vector<std::pair<const Static_ShareReward_t*, Ref<TaskRow>>> mTiers;
    int mFriends = 0;
};
