#include "GameTest.h"
#include "core/Constant.h"
#include "engine/controls/Text.h"
#include "model/UserModel.h"
#include "rules/OffLine.h"
#include "ui/DialogManager.h"

namespace {

struct OffLineDialogTest : GameTest {
    OffLineDialogTest() { EnterGame(); }
};

TEST_F(OffLineDialogTest, ItPaysOnceWhatHasGathered) {
    auto& player = UserModel::Instance();
    for (auto& [type, cabin] : player.mShipBuildInfos) cabin.buildLevel = 1;
    for (int multiplier : {1, 3}) {
        SCOPED_TRACE(multiplier);
        player.mOffLineRewardTime = GameFunction::GetMaxOffLineTime() * 3600;
        DialogManager::Instance().CreateDialog(Constant::OffLineDialog);
        Run(0.7f);
        EXPECT_TRUE(IsShown("OffLineDialog/mFullRoot"));
        auto rewards = GameFunction::GetOffLineRewards(player.mOffLineRewardTime);
        ASSERT_FALSE(rewards.empty());
        int64_t gold = player.mProps.at("Gold");
        Press("OffLineDialog/reward" + std::to_string(multiplier));
        Run(0.5f);
        EXPECT_EQ(player.mProps.at("Gold"), gold + rewards[0].count * multiplier);
        EXPECT_TRUE(IsShown("OffLineDialog/mNoFullRoot"));
        EXPECT_FALSE(IsShown("OffLineDialog/mGoodsItems"));
        DialogManager::Instance().DestroyAllDialog();
        Run(0.5f);
    }
}

}  // namespace
