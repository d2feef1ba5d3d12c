/*
 * Checks the exact text of the reports that DataAnalyticsManager sends: the event's name, then its
 * values in a fixed order, then the values common to the reports. Comparing whole strings makes a
 * changed type or order fail, such as "slot" turning from text into a number. A last test runs
 * without a platform to receive anything.
 */
#include "platform/DataAnalyticsManager.h"

#include "ReportedGame.h"
#include "core/Goods.h"

namespace {

using namespace DataAnalyticsManager;

class ReportsTest : public ReportedGame {};

TEST_F(ReportsTest, KeepKindAndOrderOfTheirValues) {
    const std::string advertisement =
        R"("ad_type":"激励视频","rit_id":"","ad_position":"here","ad_position_type":"多倍奖励",)";
    // The guide's id joins both numbers: 109 and 6 give 109 * 1000 + 6 = 109006.
    struct {
        void (*report)();
        std::string expected;  // without what all of them tell
    } cases[] = {
        {[] { OnGuideEvent(109, 6, "x"); }, R"(wendal_game_guide {"guideid":109006,"guidedesc":"x")"},
        {[] { UpdateProps(Constant::Wood_ID, -5, PropChannelType::Shop); },
         R"(custom_event_change_wood {"getNum":0,"useNum":-5,"channel":"Shop")"},
        {[] { HeroGet("Cook", true, PropChannelType::None); },
         R"(custom_event_hero_get {"channel":"None","roleId":"Cook","isNew":true)"},
        {[] { TaskMainThread("7", "Sail"); },
         R"(wendal_game_task {"tasktype":"主线任务","taskid":"7","taskname":"Sail","result":1)"},
        {[] { FleetStartMake(3, "Rope"); }, R"(custom_event_start_make {"slot":"3","formulasID":"Rope")"},
        {[] { OnRewardVideoShowEnd("here", AdCloseType::CLOSE, 0.25); },
         "wendal_game_show_end {" + advertisement + R"("result1":"跳过","growth_deepevent":1,"revenue":0.25)"},
        {[] { OnRewardVideoShow("here"); },
         "wendal_game_show {" + advertisement + R"("rit_scene":"0","rit_scene_describe":"3","growth_deepevent":1)"},
    };
    for (auto& c : cases) {
        c.report();
        // Compares the whole list, so a second report from the same call would fail.
        EXPECT_EQ(Reports(), std::vector{c.expected + R"(,"CommonData_GameTime":0.0,"CommonData_AdsNum":0})"});
    }
    // A value given by the caller wins over the common one of that name: 5 stays, and just the
    // game time is added.
    Report("own", {{"CommonData_AdsNum", 5}});
    EXPECT_EQ(Reports(), std::vector<std::string>{R"(own {"CommonData_AdsNum":5,"CommonData_GameTime":0.0})"});
    // Neither this guide step nor this item is one that gets reported.
    OnGuideEvent(5, 11, "x");
    UpdateProps("Hour", 1, PropChannelType::Shop);
    EXPECT_TRUE(Reports().empty());
}

class NoPlatformTest : public EngineTest {};

TEST_F(NoPlatformTest, DropsReports) {
    ExpectError("数据接口未初始化");
    Report("lost");
}

}  // namespace
