/*
 * Checks that the reward callback and the player's count of watched ads move together, and that a
 * toast appears whether or not the ad pays.
 */
#include "rules/RewardAds.h"

#include "core/GameSettings.h"
#include "model/PlayerTest.h"

namespace {

class RewardAdsTest : public PlayerTest {};

TEST_F(RewardAdsTest, OnlyAFinishedOnePays) {
    using TQ::Settings::AD_SHOW_TYPE;
    struct {
        AD_SHOW_TYPE type;
        bool privilege;
        int rewards;
    } cases[] = {{AD_SHOW_TYPE::Real, false, 0}, {AD_SHOW_TYPE::Simulation, false, 1}, {AD_SHOW_TYPE::Real, true, 1}};
    for (auto& c : cases) {
        GameSettings::Instance().AdShowType = c.type;
        // Having the key is enough, even with a count of 0. It stays for later passes, so the
        // privileged case comes last.
        if (c.privilege) User().mProps["VipAdsFree"] = 0;
        int64_t watched = User().mAdsTotalTimes;
        int rewards = 0;
        GameFunction::ShowRewardAd("here", Always([&] { ++rewards; }));
        EXPECT_EQ(rewards, c.rewards);
        EXPECT_EQ(User().mAdsTotalTimes - watched, c.rewards);
        EXPECT_NE(Toasts(), "");
    }
}

}  // namespace
