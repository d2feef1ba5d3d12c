/*
 * Checks when gifts are offered, which one is pushed and which dialog it opens, along with
 * privileges, chapter offers, the battle pass and timed activities. The fixture supplies a small
 * shop whose rows differ in the condition under test, and the tests move the player's purchases,
 * levels and push records or the clock around them. State carries over from line to line within a
 * test, so a later expectation often rests on an earlier change.
 */
#include "rules/Gifts.h"

#include <set>

#include "RulesTest.h"
#include "StaticData/StaticBattlePass.h"
#include "StaticData/StaticLimitActive.h"
#include "StaticData/StaticProp.h"
#include "core/Dialogs.h"
#include "ui/DialogManager.h"

namespace {

using enum GiftPushType;

class GiftsTest : public RulesTest {
  protected:
    // PushType and PushContionue are lists that go together by position: "gold" answers to 101
    // from the first push and to 102 from the third. For a passed chapter, the number is compared
    // with the unlocked chapter instead, and -1 takes any.
    GiftsTest()
        : RulesTest(
              {{"CSV/PayShop.csv",
                TableText<Static_PayShop_t>(
                    {"ID|GiftType|StartTime|EndTime|SellTimes|UnlockKey|LockKey|RewardIds|PushPriority|IsPop|PushType|"
                     "PushContionue",
                     "gold|6|2023/11/1|2023/11/15|2|||Wood|5|1|101;102|1;3",
                     "better|7|2023/1/1|2033/1/1|-1||||9|1|101|2", "also|3|2023/1/1|2033/1/1|-1||||9|1|101|2",
                     "fleet|1|2023/1/1|2033/1/1|-1|Fleet|||1|1|201|",
                     "chapter|4|2023/1/1|2033/1/1|-1||Fleet||1|0|203|3",
                     "any chapter|2|2023/1/1|2033/1/1|-1||||1|1|203|-1", "dateless|6|2023/1|2033/1/1|-1||||1|1|204|",
                     "wrong date|6|2023/2/30|2033/1/1|-1||||1|1|204|", "bundle|6|2023/1/1|2033/1/1|-1|||gold|1|1|301|",
                     "pass|9|2023/1/1|2033/1/1|-1||||1|0|301|", "step2|4|||-1|Second||||||", "step3|4|||-1|Third||||||",
                     "step4|4|||-1|Fourth||||||"})},
               {"CSV/Unlock.csv", TableText<Static_Unlock_t>(
                                      {"Key|Type|Parameter", "Fleet|1|1005", "Second|1|2", "Third|1|3", "Fourth|1|4"})},
               {"CSV/BattlePass.csv", TableText<Static_BattlePass_t>({"Chapter", "1", "2", "3"})},
               {"CSV/LimitActive.csv", TableText<Static_LimitActive_t>({"ID|StartCD|KeepTime|EndCD", "fishing|1|2|4"})},
               {"CSV/Prop.csv", TableText<Static_Prop_t>({"Id|Type|Parameter", "Gold|1|", "VipResourceUp|1|0.25"})},
               {Constant::NewVipPushDialog, ""},
               {Constant::ThreeDayDialog, ""},
               {Constant::CommonPushGiftDialog, ""},
               {Constant::PreferentialGiftMsgDialog, ""},
               {Constant::BattlePassDialog, ""}},
              StaticDataInterface::PayShop, StaticDataInterface::Unlock, StaticDataInterface::BattlePass,
              StaticDataInterface::LimitActive, StaticDataInterface::Props) {
        User().mUnlockChapterID = 3;
    }
    // Asks the rule without pushing anything, so asking twice changes no record.
    static bool Fits(const char* id, GiftPushType type, const GameFunction::GiftPushParameters& parameters = {}) {
        return GameFunction::GiftIsDuringPush(id, type, parameters);
    }
    // The dialog that the push has opened, of those that there are.
    static std::string Opened() {
        // Closes what it finds, so that the next push starts with no dialog open. Two dialogs at
        // once would join their paths and match none of the expected names.
        std::string opened;
        auto& dialogs = DialogManager::Instance();
        for (auto* path : {Constant::NewVipPushDialog, Constant::ThreeDayDialog, Constant::CommonPushGiftDialog,
                           Constant::PreferentialGiftMsgDialog, Constant::BattlePassDialog})
            if (dialogs.IsDialogExist(path)) {
                opened += path;
                dialogs.DestroyDialog(path);
            }
        return opened;
    }
};

TEST_F(GiftsTest, AreOfferedWhenEverythingFits) {
    EXPECT_TRUE(Fits("gold", Gold_Not_Enough));
    EXPECT_FALSE(Fits("gold", Food_Not_Enough)) << "not what it is for";
    EXPECT_FALSE(Fits("gold", Wood_Not_Enough)) << "only at the third push";
    EXPECT_FALSE(Fits("nonsense", Gold_Not_Enough));
    // Two pushes are on record, so the next one is the third, which 102 waits for.
    User().mGiftPushInfos["gold"].pushTimes = 2;
    EXPECT_TRUE(Fits("gold", Wood_Not_Enough));
    User().mGiftPushInfos["gold"].coolTime = 1;
    EXPECT_FALSE(Fits("gold", Wood_Not_Enough)) << "it was shown just now";
    User().mGiftPushInfos.clear();

    // The content of "bundle" is the shop item "gold". One purchase of it is enough to withdraw
    // the bundle, while "gold" itself may be sold twice.
    EXPECT_TRUE(Fits("bundle", Click_Battle_Scale));
    User().mPurchaseGoodsInfos["gold"].buyTimes = 1;
    EXPECT_FALSE(Fits("bundle", Click_Battle_Scale)) << "its content is owned";
    EXPECT_TRUE(Fits("gold", Gold_Not_Enough));
    User().mPurchaseGoodsInfos["gold"].buyTimes = 2;
    EXPECT_FALSE(Fits("gold", Gold_Not_Enough)) << "sold out";

    // The constructor unlocks chapter 3, which is the number that "chapter" asks for.
    EXPECT_TRUE(Fits("chapter", PassChapter));
    EXPECT_TRUE(Fits("any chapter", PassChapter));
    // What was just unlocked is passed along and must be the very condition of the gift's
    // UnlockKey. Naming another level, or nothing, offers no gift.
    GameFunction::GiftPushParameters opened = {{UnlockFunticonType::Level, "1005"}};
    EXPECT_FALSE(Fits("fleet", Gift_Unlock, opened)) << "still locked";
    // The level must be past the 1005 in the table. This same step opens Fleet, which is the
    // LockKey of "chapter" and ends that offer.
    User().mUnlcokLevelID = 1006;
    EXPECT_TRUE(Fits("fleet", Gift_Unlock, opened));
    EXPECT_FALSE(Fits("fleet", Gift_Unlock, {{UnlockFunticonType::Level, "1006"}})) << "something else was unlocked";
    EXPECT_FALSE(Fits("fleet", Gift_Unlock));
    EXPECT_FALSE(Fits("chapter", PassChapter)) << "out of date once the fleet is open";
    User().mUnlockChapterID = 4;
    EXPECT_TRUE(Fits("any chapter", PassChapter));
}

TEST_F(GiftsTest, TheLastDayCountsToItsEnd) {
    // The last moment is midnight after 2023/11/15, so the end date itself is still a day of sale:
    // from 1 November the two times lie 15 days apart.
    constexpr int64_t start = 1'698'768'000'000, end = 1'700'064'000'000;  // midnight at UTC+8
    for (auto [time, fits] : {std::pair{start - 1, false}, {start, true}, {end - 1000, true}, {end, false}}) {
        Clock::SetNow(time);
        EXPECT_EQ(Fits("gold", Gold_Not_Enough), fits) << time;
    }
    // A date without a day, or one like 30 February, makes the gift unavailable instead of open
    // without limit.
    EXPECT_FALSE(Fits("dateless", BattleLose));
    EXPECT_FALSE(Fits("wrong date", BattleLose));
}

TEST_F(GiftsTest, TheMostImportantOneIsShown) {
    // "better" and "also" have the higher priority of 9 but wait for their second push, so "gold"
    // with 5 comes first.
    GameFunction::NotifyGiftPush(Gold_Not_Enough);
    EXPECT_EQ(Opened(), Constant::PreferentialGiftMsgDialog);
    EXPECT_EQ(User().mGiftPushInfos.at("gold").pushTimes, 1);

    // Now both have had one push and are due, and they outrank "gold". Being equal, they are drawn
    // by chance, so the push is repeated until each of their dialogs has almost surely come up.
    User().mGiftPushInfos = {{"better", {"better", 1}}, {"also", {"also", 1}}};
    std::set<std::string> shown;
    for (int i = 0; i < 30; ++i) {
        GameFunction::NotifyGiftPush(Gold_Not_Enough);
        shown.insert(Opened());
    }
    EXPECT_EQ(shown, (std::set<std::string>{Constant::PreferentialGiftMsgDialog, Constant::CommonPushGiftDialog}));
    EXPECT_FALSE(User().mGiftPushInfos.contains("gold"));

    // The two gifts for this occasion have unusable dates, so nothing may open.
    GameFunction::NotifyGiftPush(BattleLose);
    EXPECT_EQ(Opened(), "");
    // Opening a gift by name doesn't ask whether it fits: "fleet" is still locked here and its
    // dialog opens all the same.
    GameFunction::AutoOpenGiftPush("fleet");
    EXPECT_EQ(Opened(), Constant::NewVipPushDialog);
    GameFunction::AutoOpenGiftPush("any chapter");
    EXPECT_EQ(Opened(), Constant::ThreeDayDialog);
    EXPECT_FALSE(User().mGiftPushInfos.contains("any chapter")) << "its dialog records the push";
    GameFunction::AutoOpenGiftPush("pass");
    EXPECT_EQ(Opened(), Constant::BattlePassDialog);
    GameFunction::AutoOpenGiftPush("chapter");
    EXPECT_EQ(Opened(), "") << "it waits for a quiet moment";
    // The push is on record although no dialog has opened yet.
    EXPECT_TRUE(User().mGiftPushInfos.contains("chapter"));
}

TEST_F(GiftsTest, PrivilegesAreKnownByNameAndNumber) {
    // Going from number to name and back must end at the same privilege for 1 to 7.
    for (int type = 1; type <= 7; ++type)
        EXPECT_EQ(GameFunction::GetVipTypeByVipID(GameFunction::GetVipIDByVipType(VipType(type))), VipType(type));
    // An unknown name gives RemoveAD, so that answer alone doesn't prove that the name was known.
    // An unknown number gives an empty name.
    for (auto* id : {"", "nonsense"}) EXPECT_EQ(GameFunction::GetVipTypeByVipID(id), VipType::RemoveAD);
    for (int type : {-1, 0, 8}) EXPECT_EQ(GameFunction::GetVipIDByVipType(VipType(type)), "");
    EXPECT_EQ(GameFunction::GetResourcesPct(), 0);
    User().mProps["VipResourceUp"] = 0;
    EXPECT_EQ(GameFunction::GetResourcesPct(), 0.25f) << "having had it is enough";
}

TEST_F(GiftsTest, TheShopShowsOneChapterOffer) {
    // The latest open offer that isn't bought is shown; if there is none, the first one still to
    // come. An offer opens when the passed level is above its Parameter: at 3 just step2 is open,
    // at 4 step3 as well. With both bought, step4 is shown ahead of its time.
    struct {
        int passed;
        std::vector<std::string> bought;
        const char* shown;
    } cases[] = {{0, {}, "step2"},
                 {3, {}, "step2"},
                 {4, {}, "step3"},
                 {4, {"step3"}, "step2"},
                 {4, {"step2", "step3"}, "step4"},
                 {5, {"step2", "step3", "step4"}, ""}};
    User().mPurchaseGoodsInfos["chapter"];
    for (auto& c : cases) {
        User().mUnlcokLevelID = c.passed;
        // "chapter" has the same GiftType as the steps, so it is marked as bought to keep it out
        // of the answer. An entry counts as bought even with its default values.
        User().mPurchaseGoodsInfos = {{"chapter", {}}};
        for (auto& id : c.bought) User().mPurchaseGoodsInfos[id];
        EXPECT_EQ(GameFunction::GetCurChapterGiftId(), c.shown) << c.passed;
    }
}

TEST_F(GiftsTest, TheBattlePassRewardsPassedChapters) {
    auto& player = User();
    // The last argument decides about the notice and must not change the answer, so both ways are
    // asked and compared before the notice is read.
    auto toast = [](int chapter, bool isFree) {
        EXPECT_EQ(GameFunction::IsCanReceivedBattlePassReward(chapter, isFree, true),
                  GameFunction::IsCanReceivedBattlePassReward(chapter, isFree, false));
        return Toasts();
    };
    // Chapter 3 is unlocked but not yet passed, so rewards go up to chapter 2.
    EXPECT_EQ(toast(3, true), "请先通关该章节即可领取奖励");
    EXPECT_EQ(toast(2, false), "请先购买战令特权");
    EXPECT_EQ(toast(2, true), "");
    EXPECT_EQ(GameFunction::FindAvailableForCollectionIndex(), 1);
    // The free rewards of both chapters are taken. The paid ones are left but need the pass, so
    // there is nothing to collect.
    player.mBattlePassRewardInfos = {{1, {1, true, false}}, {2, {2, true, false}}};
    EXPECT_EQ(toast(2, true), "奖励不能重复领取");
    EXPECT_FALSE(GameFunction::IsHaveAvailableForCollection());
    player.mPurchaseGoodsInfos["BattlePass"];
    // With the pass bought and chapter 1 taken in full, the paid reward of chapter 2 is the first
    // one left.
    player.mBattlePassRewardInfos[1].payReward = true;
    EXPECT_EQ(GameFunction::FindAvailableForCollectionIndex(), 2);
}

TEST_F(GiftsTest, ActivitiesComeRound) {
    constexpr int64_t hour = 3'600'000;
    // A start time alone isn't enough: the player's flag and the session's flag are both off until
    // they are set below.
    User().mActiveStartTimestampNow = kStart;
    EXPECT_EQ(GameFunction::GetActiveDuringDownTime("fishing"), "未开启");
    User().mActiveIsStart = true;
    RunningManager::Instance().FunctionActiveIsOpen = true;
    EXPECT_EQ(GameFunction::GetActiveDuringDownTime("nonsense"), "未开启");
    // A round lasts 1 + 2 + 4 = 7 days: a day of waiting, two days open, four days closed. At 71
    // hours one hour is left until 72, at 73 it is over, and at 7 * 24 the next round begins with
    // its day of waiting.
    for (auto [hours, text] : {std::pair{0, "未开启"},
                               {24, "2天00时"},
                               {71, "01:00:00"},
                               {73, "已结束"},
                               {7 * 24, "未开启"},
                               {7 * 24 + 71, "01:00:00"}}) {
        Clock::SetNow(kStart + hours * hour);
        EXPECT_EQ(GameFunction::GetActiveDuringDownTime("fishing"), text) << hours;
    }
}

}  // namespace
