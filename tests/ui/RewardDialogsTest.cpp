/*
 * Follows the dialogs that present rewards, from the goods handed in to what the player sees in
 * which order. Single rewards go through OpenRewardDialog, which may show a sailor and
 * collectibles before the list of goods; ten draws and skins are opened directly with their
 * parameters. Cells are counted by their scale, as they pop up one after another. Nearly every
 * step depends on time: a press that comes too early is ignored, and the Run calls between steps
 * leave room for the animations.
 */
#include "GameTest.h"
#include "StaticData/StaticCollectibles.h"
#include "StaticData/StaticFleetSkin.h"
#include "StaticData/StaticFleetSkinUpLevel.h"
#include "StaticData/StaticHero.h"
#include "StaticData/StaticProp.h"
#include "StaticData/StaticTranslationText.h"
#include "StaticData/StaticTreasure.h"
#include "core/Dialogs.h"
#include "core/Goods.h"
#include "engine/controls/Text.h"
#include "model/UserModel.h"
#include "rules/Goods.h"
#include "ui/DialogManager.h"
#include "ui/GoodsItem.h"
#include "ui/ShowRewardComponent.h"

namespace {

using Goods = std::vector<GoodsInfo>;

class RewardDialogsTest : public GameTest {
  protected:
    RewardDialogsTest() { EnterGame(); }

    // The index is the row in the hero table. GetGoodsInfo returns a list, of which the single
    // sailor is the first entry.
    static GoodsInfo Hero(size_t kind) {
        auto* row = StaticDataInterface::Hero->GetAllDatas().at(kind);
        return GameFunction::GetGoodsInfo(GoodsType::Hero, row->HeroTypeID, 1).at(0);
    }
    static GoodsInfo Collectible(size_t i) {
        return {GoodsType::Collection, StaticDataInterface::Collectibles->GetAllDatas().at(i)->CollectionID, 1};
    }
    static GoodsInfo Gold(int64_t count) { return {GoodsType::Props, Constant::Gold_ID, count}; }
    // Cells that have popped up.
    static int CellsIn(const std::string& path) {
        // Cells exist before they pop up, so one counts only when its scale is above 0.5. A
        // missing container gives 0.
        int cells = 0;
        if (Object* content = Game::Find(path))
            for (auto* cell : content->GetAllBelow<GoodsItem>()) cells += cell->object->Scale().x > 0.5f;
        return cells;
    }
    void Open(const std::string& path, Parameters parameters) {
        DialogManager::Instance().CreateDialog(path, std::move(parameters));
    }
};

TEST_F(RewardDialogsTest, RewardsLieInTheirContainer) {
    auto* copies = StaticDataInterface::Props->GetAllDatasByType(PropType::HeroSuiPian).at(0);
    GoodsInfo copy{GoodsType::Props, copies->Id, 1};
    GoodsInfo treasure{GoodsType::Treasure, StaticDataInterface::Treasure->FirstRow()->ID, 1};
    // All goods of a reward share one container. One HeroSuiPian prop takes the gold along into
    // the first; treasures lie there among themselves, but go to the second together with gold. A
    // count of 0 gets no cell.
    const struct {
        Goods goods;
        int rare, plain;
    } cases[] = {
        {{Gold(5), Gold(6), Gold(7), Gold(8), Gold(9)}, 0, 5},
        {{Gold(5), copy}, 2, 0},
        {{treasure, treasure}, 2, 0},
        {{treasure, Gold(5)}, 0, 2},
        {{Gold(0)}, 0, 0},
    };
    for (auto& one : cases) {
        int closed = 0;
        GameFunction::OpenRewardDialog(one.goods, Always([&] { ++closed; }));
        Run(1);
        EXPECT_EQ(CellsIn("ShowRewardPropsDialog/mContent1"), one.rare);
        EXPECT_EQ(CellsIn("ShowRewardPropsDialog/mContent2"), one.plain);
        Press("ShowRewardPropsDialog/ok");
        // The callback runs at the press, once, without waiting for the dialog to leave. Even the
        // reward without cells can be closed this way.
        EXPECT_EQ(closed, 1);
        Run(1);
        EXPECT_FALSE(IsShown("ShowRewardPropsDialog"));
    }
}

TEST_F(RewardDialogsTest, CollectiblesAreShownAtOnceAndTheLastSailorLater) {
    // Two sailors and two collectibles are mixed with gold to show that their place in the list
    // doesn't set the order of the shows.
    GameFunction::OpenRewardDialog({Hero(0), Collectible(0), Gold(1), Collectible(1), Hero(1)});
    Run(0.2f);
    EXPECT_TRUE(IsShown("CollectionShowDialog"));
    EXPECT_FALSE(IsShown("SturdyCrewDialog"));
    EXPECT_FALSE(IsShown("ShowRewardPropsDialog/ok")) << "they come last, and once";
    Run(0.3f);
    Press("SturdyCrewDialog/Close");
    EXPECT_TRUE(IsShown("SturdyCrewDialog"));  // the sailor has only begun to appear
    Run(1);
    // The name is that of the second sailor; the first one gets no show of his own.
    EXPECT_EQ(TextAt("SturdyCrewDialog/mHeroName"),
              StaticTranslationText::GetText(StaticDataInterface::Hero->GetAllDatas().at(1)->Name));
    Press("SturdyCrewDialog/Close");
    Run(0.5f);
    // Both collectibles follow in the order in which they were given, each closed by its own
    // press, and then the list of goods appears.
    for (int i = 0; i < 2; ++i) {
        EXPECT_EQ(TextAt("CollectionShowDialog/mCollectionName"),
                  StaticTranslationText::GetText(StaticDataInterface::Collectibles->GetAllDatas().at(i)->Name));
        Press("CollectionShowDialog/ok");
        Run(0.5f);
    }
    EXPECT_FALSE(IsShown("CollectionShowDialog"));
    EXPECT_TRUE(IsShown("ShowRewardPropsDialog/ok"));
}

TEST_F(RewardDialogsTest, TenDrawsPauseForSailorsAndCollectibles) {
    // The sailor is the fourth draw and the collectible the sixth, so the cells stop at 4 and at 6
    // until the show is closed, and end at 7.
    Goods goods{Gold(1), Gold(1), Gold(1), Hero(0), Gold(2), Collectible(0), Gold(3)};
    Open(Constant::TenLotteriesDialog, {{"goodlist", goods}});
    constexpr char cells[] = "TenLotteriesDialog/mContent", close[] = "TenLotteriesDialog/ok";
    Run(0.1f);
    Press(close);  // too early
    auto& icons = ShowRewardComponent::Instance();
    // Starts an icon flying to prove that the sailor's show ends such effects, which would cross
    // the picture.
    icons.ShowRewardEffect(Constant::Food_ID, 1, ShowRewardEffectType::Fly, {});
    ASSERT_TRUE(RunUntil([] { return IsShown("SturdyCrewDialog"); }, 5));
    EXPECT_FALSE(icons.IsFlying()) << "across the stage";
    Run(1.5f);
    EXPECT_EQ(CellsIn(cells), 4);
    Press("SturdyCrewDialog/Close");
    Run(1.5f);
    EXPECT_EQ(CellsIn(cells), 6);
    Press("CollectionShowDialog/ok");
    Run(1);
    EXPECT_EQ(CellsIn(cells), 7);
    Press(close);
    Run(0.5f);
    EXPECT_FALSE(IsShown("TenLotteriesDialog"));
}

TEST_F(RewardDialogsTest, TenDrawsGoOnWhenAShowDoesNotOpen) {
    ExpectError("界面已存在");
    // With this dialog already open, the draws can't open it for their own sailor, and the log
    // says that it exists. They must not wait for a closing that never comes, so both cells still
    // appear.
    Open(Constant::SturdyCrewDialog, {{"heroBaseInfo", Hero(1).parameters.at("heroInfo")}});
    Run(1);
    Open(Constant::TenLotteriesDialog, {{"goodlist", Goods{Hero(0), Gold(2)}}, {"badgeCount", 10}});
    Run(1);
    EXPECT_EQ(CellsIn("TenLotteriesDialog/mContent"), 2);
    EXPECT_EQ(TextAt("TenLotteriesDialog/mBadgeCount"), " X 10");
}

TEST_F(RewardDialogsTest, ASkinRisesFromWhereItWas) {
    auto& levels = *StaticDataInterface::FleetSkinUpLevel;
    auto exp = [&](int level) { return levels.GetFleetSkinLevel(level)->Exp; };
    const std::string id = StaticDataInterface::FleetSkin->FirstRow()->ID;
    int top = levels.GetFleetSkinMaxLevel();
    // Level and exp are what the user holds after the gain; the last two are where the dialog
    // should begin. In {2, 0, 1} one point is taken back from the start of level 2, which gives
    // level 1 with exp(1) - 1. A gain of 1000 that reaches back past the beginning stops at level
    // 0 with 0.
    const struct {
        int level;
        int64_t exp, gained;
        int fromLevel;
        int64_t fromExp;
    } cases[] = {
        {0, 0, 0, 0, 0},
        {1, 1, 1, 1, 0},
        {2, 1, 1 + exp(1) + exp(0), 0, 0},
        {2, 0, 1, 1, exp(1) - 1},
        {1, 0, 1000, 0, 0},
        {top, exp(top) * 2, 1, top, exp(top) * 2 - 1},  // nothing is left to fill
    };
    for (auto& one : cases) {
        SCOPED_TRACE(testing::Message() << one.level << " " << one.exp << " " << one.gained);
        // Stores the state after the gain, since the dialog is told just the skin and the gain and
        // has to count backwards.
        UserModel::Writable().mFleetSkinInfo[id] = {id, one.level, one.exp};
        Open(Constant::RewardSkinDialog, {{"SkinID", id}, {"Exp", one.gained}});
        auto shows = [&](int level, int64_t held) {
            EXPECT_EQ(TextAt("RewardSkinDialog/mStar"), std::to_string(level));
            EXPECT_EQ(TextAt("RewardSkinDialog/mCount"), fmt::format("{}/{}", held, exp(level)));
        };
        while (!IsShown("RewardSkinDialog/mStar") || TextAt("RewardSkinDialog/mStar").empty()) Run(1 / 60.f);
        // At the top level the start is not checked, only the end.
        if (one.fromLevel < top) shows(one.fromLevel, one.fromExp);
        Run(6);
        shows(one.level, one.exp);
        // The panel for a new level appears only if the level rose, and the sign for a new skin
        // only at level 0 with no points.
        EXPECT_EQ(IsShown("RewardSkinDialog/mUpPanel"), one.level > one.fromLevel);
        EXPECT_EQ(IsShown("RewardSkinDialog/mNew"), one.level == 0 && one.exp == 0);
        Press("RewardSkinDialog/Close");
        Run(1);
    }
    // The message names a SkinID that doesn't exist; the dialog must then stay closed.
    ExpectError("不存在的SkinID：other");
    Open(Constant::RewardSkinDialog, {{"SkinID", "other"}, {"Exp", 1}});
    Run(1);
    EXPECT_FALSE(IsShown("RewardSkinDialog"));
}

}  // namespace
