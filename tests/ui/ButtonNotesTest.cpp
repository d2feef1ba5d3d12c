// Notes on buttons: how long something lasts, and what the next use costs.

#include "GameTest.h"
#include "StaticData/StaticAdsCount.h"
#include "StaticData/StaticConfig.h"
#include "StaticData/StaticPayShop.h"
#include "core/MessageManager.h"
#include "core/Routes.h"
#include "engine/controls/Text.h"
#include "engine/object/TemplateTest.h"
#include "model/UserModel.h"

namespace {

// Builds a single template inside the entered game and reads its texts by the names of its
// objects.
class ButtonNotesTest : public GameTest {
  protected:
    ButtonNotesTest() { EnterGame(); }
    void Show(const std::string& element) {
        // Takes Build over as a public member, so that it can be called from outside a derived
        // class.
        struct Templates : TemplateTest {
            using TemplateTest::Build;
        };
        Templates::Build(element, Game::Find("Feedback"));
        Run(0.1f);
    }
};

TEST_F(ButtonNotesTest, AdvertisementsRunOutThenDiamondsDo) {
    Show("<Use template='Common/FunctionDayAdsWidget' mAdType='Event'/>");
    // This is the row in the table itself, so the widget sees the new limits and prices without
    // being built again.
    auto& row =
        const_cast<Static_AdsCount_t&>(*StaticDataInterface::AdsCount->GetAdsData(int(FunctionDayAdsType::Event)));
    row.MaxCount = 3;
    row.Price = {10, 20};
    // Sets how often it was used and announces a change of the type told. The answer is the
    // advertisements left, a bar, and the price in diamonds.
    auto use = [](int64_t times, FunctionDayAdsType told) {
        UserModel::Writable().mFunctionDayAds[int(FunctionDayAdsType::Event)] = times;
        MessageManager::Instance().EmitMessage(Constant::MSG_NOTIFY_UPDATE_FUNCTION_DAY_ADS, told);
        return TextAt("mAdsTimes") + "|" + TextAt("mDiamondCount");
    };
    EXPECT_EQ(use(2, FunctionDayAdsType::Event), "1|");
    // News about another type leaves the old note standing, although the count has changed.
    EXPECT_EQ(use(3, FunctionDayAdsType::Fleet), "1|");
    EXPECT_EQ(use(3, FunctionDayAdsType::Event), "|10");
    // Six uses past the limit with two prices: the last price stays in force.
    EXPECT_EQ(use(9, FunctionDayAdsType::Event), "|20");
    row.Price.clear();
    // Without prices there is nothing to sell, so it shows 0 left; with a limit of 0, below, both
    // notes are empty.
    EXPECT_EQ(use(9, FunctionDayAdsType::Event), "0|");
    row.MaxCount = 0;
    EXPECT_EQ(use(9, FunctionDayAdsType::Event), "|");
}

TEST_F(ButtonNotesTest, TheOfferThatEndsFirstCounts) {
    Show("<Use template='Common/TimeItem' mTimeType='PreferentialGift'/>");
    EXPECT_FALSE(IsShown("mTimeTxt")) << "there is none";
    auto pushed = StaticDataInterface::PayShop->Where([](auto& row) { return row.GiftType == 6 || row.GiftType == 7; });
    ASSERT_GE(pushed.size(), 2u);
    auto& gifts = UserModel::Writable().mGiftPushInfos;
    gifts[pushed[0]->ID].limitTime = 7200;
    gifts[pushed[1]->ID].limitTime = 3600;
    // Would end first, but no shop row has this ID, so it must not count.
    gifts["unknown"].limitTime = 5;
    Run(1.1f);
    std::string time = TextAt("mTimeTxt");
    EXPECT_TRUE(time == "01:00:00" || time == "00:59:59") << time;  // the game's own second may have passed
}

TEST_F(ButtonNotesTest, WhatIsOverHides) {
    Show("<Use template='Common/TimeItem' mTimeType='ThreeDayGift'/>");
    UserModel::Writable().mThreeDayGiftDownTime = 3661;
    Run(1.1f);
    // 3661 seconds are 01:01:01. The last part is left out, as it has run on by now.
    EXPECT_EQ(TextAt("mTimeTxt").substr(0, 5), "01:01");
    for (auto* key : {"ThreeDayGiftId1", "ThreeDayGiftId2"}) {
        // Still there on the second pass: one purchase of the two isn't enough to hide the time.
        EXPECT_TRUE(IsShown("mTimeTxt"));
        UserModel::Writable().PurchaseShopGoods(StaticDataInterface::Configs->GetDataById(key));
        Run(1.1f);
    }
    EXPECT_FALSE(IsShown("mTimeTxt"));
}

TEST_F(ButtonNotesTest, TheTimeIsRightAsSoonAsItIsSeenAgain) {
    Show("<Object name='menu'><Use template='Common/TimeItem' mTimeType='ThreeDayGift'/></Object>");
    auto* menu = Game::Find("menu");
    menu->SetActive(false);
    UserModel::Writable().mThreeDayGiftDownTime = 3661;
    // No Run follows, so the text must be renewed by the activation itself and show the full
    // 01:01:01.
    menu->SetActive(true);
    EXPECT_EQ(TextAt("mTimeTxt"), "01:01:01");
}

}  // namespace
