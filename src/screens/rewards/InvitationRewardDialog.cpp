/*
 * Lists the rewards for invited friends as one row per tier. Init builds the rows for a given
 * number of friends and then calls Refresh, which fills in texts, goods and status. After a reward
 * is received only Refresh runs, so the rows stay as built and just their contents change.
 */
#include "InvitationRewardDialog.h"

#include "StaticData/StaticShareReward.h"
#include "StaticData/StaticTranslationText.h"
#include "actions/Rewards.h"
#include "engine/object/Prefab.h"
#include "engine/object/Register.h"
#include "model/UserModel.h"
#include "rules/Goods.h"
#include "ui/TaskRow.h"

COMPONENT(InvitationRewardDialog)

void InvitationRewardDialog::Started() { Init(0); }

void InvitationRewardDialog::Init(int friends) {
    mFriends = friends;
    // Rows of an earlier call are destroyed first, so Init can be called again with another number
    // without doubling the list.
    for (auto& [tier, row] : mTiers) Destroy(row->object);
    mTiers.clear();
    auto& taken = UserModel::Instance().mShareInviteRewardIDs;
    // The first pass adds tiers not yet taken, the second those already taken, each in table
    // order. With tiers 1, 3 and 5 and tier 1 taken, the rows read 3, 5, 1.
    for (bool isTaken : {false, true})
        for (auto* tier : StaticDataInterface::ShareReward->GetAllData()) {
            if ((std::ranges::count(taken, tier->ShareID) > 0) != isTaken) continue;
            auto* row = Instantiate(mTier, mContentTran.get())->Get<TaskRow>();
            row->Init(nullptr, On(this, [=, this] {
                          ApiHelper::ReceiveShareInviteReward(
                              tier->ShareID, mFriends, GameFunction::ShowReceived(On(this, [this] { Refresh(); })));
                      }));
            mTiers.emplace_back(tier, row);
        }
    Refresh();
}

void InvitationRewardDialog::Refresh() {
    for (auto& [tier, row] : mTiers) {
        // ShareID is both the id of the tier and the number of friends it needs. With 3 friends,
        // tier 5 is pending and tier 3 completed. Having been taken outweighs the count.
        auto status = std::ranges::count(UserModel::Instance().mShareInviteRewardIDs, tier->ShareID) > 0
                          ? TaskStatus::Received
                      : mFriends < tier->ShareID ? TaskStatus::Pending
                                                 : TaskStatus::Completed;
        row->Show(Translated("邀请{0}名好友", {{"0", tier->ShareID}}),
                  GameFunction::GetGoodsInfo(tier->RewardTypes, tier->RewardIDs, tier->RewardsCount), mFriends,
                  tier->ShareID, status);
    }
}
