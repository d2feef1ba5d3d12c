/*
 * Checks the extras a player may use each day, free or for diamonds, and the income earned while
 * away, with tables small enough to work out by hand. Use starts an extra, presses a button of the
 * dialog if one is named, and returns which callback ran and the count it saw. The steps of a test
 * build on each other, since uses and diamonds stay in the player's record.
 */
#include "rules/Ads.h"

#include "RulesTest.h"
#include "StaticData/StaticConfig.h"
#include "StaticData/StaticProp.h"
#include "StaticData/StaticShipBuild.h"
#include "core/AudioManager.h"
#include "core/GameSettings.h"
#include "engine/controls/Button.h"
#include "rules/OffLine.h"
#include "ui/PopComponent.h"

namespace {

using enum FunctionDayAdsType;

class AdsTest : public RulesTest {
  protected:
    // Key 1 has three free uses and then costs 10 and 20 diamonds. Key 2 has a maximum of 0, which
    // means no limit, and key 3 has one use and no price, so nothing can be bought after it.
    AdsTest()
        : RulesTest(
              {{"CSV/AdsCount.csv", TableText<Static_AdsCount_t>({"AdsKey|MaxCount|Price|PromptDescription",
                                                                  "1|3|10;20|Pay <Price>?", "2|0||", "3|1||"})},
               {"CSV/Prop.csv", TableText<Static_Prop_t>({"Id|Type|Parameter", "Diamond|1|", "VipOfflineUp|1|4"})},
               {"CSV/ShipBuild.csv", TableText<Static_ShipBuild_t>({"BuildTypeId|Level|AttributeTypes|AttributeValues",
                                                                    "1|1|700501;700503|10;0.5", "8|1|700701|0.1"})},
               {"CSV/Config.csv",
                TableText<Static_Config_t>({"Key|Value", "RevenueFactorOffline|0.5", "MaxOffLineTime|8"})}},
              StaticDataInterface::AdsCount, StaticDataInterface::Props, StaticDataInterface::ShipBuild,
              StaticDataInterface::Configs) {
        Object::Make("AudioManager")->Add<AudioManager>()->mSoundEnable = false;
        // Use returns its text without running a frame, so an ad has to end within the call.
        GameSettings::Instance().AdShowType = TQ::Settings::AD_SHOW_TYPE::Simulation;
    }
    // What was called, and the uses counted by then: "ok 0".
    std::string Use(FunctionDayAdsType type, const char* answer = nullptr) {
        std::string called;
        auto call = [&](const char* name) {
            // The name is copied, but called is a local of Use taken by reference, so neither
            // callback may run after Use has returned.
            return Always([=, &called] {
                called += fmt::format("{} {}", name, GameFunction::GetFunctionDayAdsTimes(int(type)));
            });
        };
        GameFunction::StartPlayFunctionDayAds(type, "here", call("ok"), call("cancel"));
        if (answer) Engine::Instance().Scene().Find(std::string("PopComponent/") + answer)->Get<Button>()->click();
        return called;
    }
};

TEST_F(AdsTest, AfterTheFreeUsesOfTheDayComeDiamonds) {
    User().mProps["Diamond"] = 45;
    for (auto* expected : {"ok 0", "ok 1", "ok 2"}) EXPECT_EQ(Use(ChangeGun), expected);
    EXPECT_EQ(Props("Diamond"), 45);
    EXPECT_EQ(Use(ChangeGun, "cancel"), "cancel 3");
    EXPECT_EQ(Props("Diamond"), 45);
    // A paid use is counted before the callback, a free one after it: the count was 3 and is seen
    // as 4. The price is the first of the list, 45 - 10 = 35.
    EXPECT_EQ(Use(ChangeGun, "ok"), "ok 4");
    EXPECT_EQ(Props("Diamond"), 35);
    EXPECT_EQ(Use(ChangeGun, "ok"), "ok 5");
    EXPECT_EQ(Props("Diamond"), 15);
    Toasts();
    // The price is still 20 and 15 diamonds are left, so the use is cancelled with a toast and no
    // dialog to answer.
    EXPECT_EQ(Use(ChangeGun), "cancel 5") << "the last price stays";
    EXPECT_NE(Toasts(), "");
    EXPECT_EQ(Props("Diamond"), 15);

    User().mProps["Diamond"] = 45;
    // No callback for cancelling is given here, and declining must still close the dialog.
    GameFunction::StartPlayFunctionDayAds(ChangeGun, "here", Always([] { ADD_FAILURE(); }));
    ASSERT_TRUE(PopComponent::Instance().IsOpen());
    PopComponent::Instance().Decline();
    EXPECT_FALSE(PopComponent::Instance().IsOpen()) << "nobody has to pay";
    EXPECT_EQ(Props("Diamond"), 45);

    int used = 0;
    GameFunction::StartPlayFunctionDayAds(ChangeGun, "here", Always([&] { ++used; }));
    // The day's counts vanish while the dialog is open, so the answer has to look at them again
    // and not charge the price it showed.
    User().mFunctionDayAds.clear();
    PopComponent::Instance().ButtonEvent("ok");
    EXPECT_EQ(used, 1);
    EXPECT_EQ(Props("Diamond"), 45) << "asked yesterday, free today";

    for (auto* expected : {"ok 0", "ok 1", "ok 2"}) EXPECT_EQ(Use(Event), expected) << "without limit";
    EXPECT_EQ(Use(Fleet), "ok 0");
    Toasts();
    EXPECT_EQ(Use(Fleet), "cancel 1");
    EXPECT_EQ(Toasts(), "今日次数已耗尽");
    EXPECT_EQ(Use(OffLine), "cancel 0") << "the table knows no such extra";
}

TEST_F(AdsTest, IdleIncomeCountsEveryTenSeconds) {
    User().mShipBuildInfos = {{ShipBuildType::Deck, {ShipBuildType::Deck, 1}},
                              {ShipBuildType::Food, {ShipBuildType::Food, 1}}};
    // 59 seconds hold 5 whole tens. Each yields 10 * 1.5 * 0.5 = 7.5 gold, together 37.5, and the
    // fraction is dropped.
    EXPECT_EQ(GameFunction::GetOnceRewardByOffLine(1, 59), 37) << "5 times 7.5";
    auto rewards = GameFunction::GetOffLineRewards(59);
    ASSERT_EQ(rewards.size(), 1u) << "no whole piece of food yet, and no wood";
    EXPECT_EQ(rewards[0].ID, "Gold");
    // In 59 seconds food makes at most 5 * 0.1, less than a piece. In 200 seconds it is 20 * 0.1,
    // which is a whole piece even when halved.
    EXPECT_EQ(GameFunction::GetOffLineRewards(200).size(), 2u);

    EXPECT_EQ(GameFunction::GetMaxOffLineTime(), 8);
    // Having the entry is what counts, even with the value 0: the prop's parameter 4 is added to
    // the 8 hours.
    User().mProps["VipOfflineUp"] = 0;
    EXPECT_EQ(GameFunction::GetMaxOffLineTime(), 12);
}

}  // namespace
