/*
 * Checks the rules of the ship's cabins: when they can be raised, what their crew adds, which
 * collectibles can be set to work or sold, and what these yield. The functions read the player's
 * record and the ship's attributes, which the constructor fills; Own adds a collectible to the
 * record and Place puts one into a cabin's slot. Within a test the record grows step by step, so
 * the order of the lines decides what each check sees.
 */
#include "rules/Cabins.h"

#include <limits>
#include <set>

#include "RulesTest.h"
#include "StaticData/StaticChapter.h"
#include "StaticData/StaticHero.h"
#include "StaticData/StaticJob.h"
#include "StaticData/StaticProp.h"
#include "StaticData/StaticShipBuild.h"
#include "StaticData/StaticShipData.h"

namespace {

using enum ShipBuildType;
using List = std::vector<int64_t>;

class CabinsTest : public RulesTest {
  protected:
    // 2001 is the animal house and 2002 the plant house. At stage 1 the ship lets them rise to
    // levels 3 and 1. The fox and the owl are of the same collect type but come from different
    // boxes, and the fern is of another type.
    CabinsTest()
        : RulesTest(
              {{"CSV/Collectibles.csv",
                TableText<Static_Collectibles_t>(
                    {"CollectionID|CollectType|BoxType|UnlockChapter|Weight|Quality|BasicProductionTime|RewardTypes|"
                     "RewardIDs|RewardCounts|LvAddRewardCounts|SellFactor",
                     "fox|1|1|1|1|103|100|1;1|TechnologyPoint;Gold|10;5|1.5;0|0.5",
                     "owl|1|2|1|1|101|100|1|Gold|5|0|0.5", "fern|2|1|3|1|102|100|1|TechnologyPoint|10|0|0.5"})},
               {"CSV/ShipBuild.csv",
                TableText<Static_ShipBuild_t>(
                    {"BuildTypeId|Level|Job|CollectSlotCount|UnlcokChapterID|UseGoodsIDs|UseGoodsCounts",
                     "2001|0|8|0|1|Gold|10", "2001|1|8|2|1|Gold|10", "2001|2|8|3|9|Gold|10", "2002|0|9|0|1||",
                     "2002|1|9|2|1||"})},
               {"CSV/ShipData.csv",
                TableText<Static_ShipData_t>({"ShipStage|UnlockBuildIDs|BuildMaxLevels", "1|2001;2002|3;1"})},
               {"CSV/Job.csv", TableText<Static_Job_t>({"JobId|NeedAttrType|Gain", "8|1;10|0.5;2"})},
               {"CSV/Hero.csv", TableText<Static_Hero_t>({"ID|HeroTypeID|Gunnery|Craft|Wisdom", "Ann1|Ann|10|20|30"})},
               {"CSV/Chapter.csv", TableText<Static_Chapter_t>({"Id|CollictibleLevel", "1|2;4", "2|"})},
               {"CSV/Prop.csv", TableText<Static_Prop_t>({"Id|Type", "Gold|1", "TechnologyPoint|1"})}},
              StaticDataInterface::Collectibles, StaticDataInterface::ShipBuild, StaticDataInterface::ShipData,
              StaticDataInterface::Job, StaticDataInterface::Hero, StaticDataInterface::Chapter,
              StaticDataInterface::Props) {
        User().mUnlockChapterID = 1;
        User().mShipStage = 1;
        RunningManager::Instance().mShipFinialAttribute = {{AttributeType::ReductionTimeOfAnimalPark, 30.7f},
                                                           {AttributeType::YieldGainOfAnimalPark, 0.5f}};
    }
    static void Own(int64_t uid, const std::string& id, int level = 1) { User().mCollectInfos[uid] = {uid, id, level}; }
    static void Place(ShipBuildType cabin, int index, int64_t uid, TaskStatus status) {
        // Both lookups create what is missing, so the first Place in a cabin also gives the player
        // that cabin.
        User().mShipBuildInfos[cabin].collectiblesSlotInfos[index] = {index, uid, status};
    }
};

TEST_F(CabinsTest, RiseAsFarAsTheShipAndTheChapterAllow) {
    EXPECT_TRUE(GameFunction::CabinBuildIsCanUpLv(AnimalHouse, false)) << "not built yet";
    // With true the cost counts as well, and there is no gold yet. The 10 gold given next is
    // exactly enough.
    EXPECT_FALSE(GameFunction::CabinBuildIsCanUpLv(AnimalHouse, true));
    User().mProps["Gold"] = 10;
    EXPECT_TRUE(GameFunction::CabinBuildIsCanUpLv(AnimalHouse, true));
    User().mShipBuildInfos[AnimalHouse] = {AnimalHouse, 2};
    // The ship would allow level 3, but the row of level 2 asks for chapter 9 and the player is in
    // chapter 1.
    EXPECT_FALSE(GameFunction::CabinBuildIsCanUpLv(AnimalHouse, false)) << "a later chapter";
    User().mShipBuildInfos[PlantHouse] = {PlantHouse, 1};
    EXPECT_FALSE(GameFunction::CabinBuildIsCanUpLv(PlantHouse, false)) << "a later stage";
    // The deck is not among the buildings this stage of the ship unlocks.
    EXPECT_FALSE(GameFunction::CabinBuildIsCanUpLv(Deck, false));
    EXPECT_EQ(GameFunction::GetUnLockCabinBuildSlotCount(AnimalHouse), 3);
    // A cabin the player does not have still counts as one slot.
    EXPECT_EQ(GameFunction::GetUnLockCabinBuildSlotCount(TreasureHouse), 1);
}

TEST_F(CabinsTest, TheCrewsAbilitiesAddUp) {
    User().mMyHeroInfos = {{1, MyHeroInfo{{1, "Ann1", 1}}}, {2, MyHeroInfo{{2, "Ann1", 1}}}};
    User().mShipBuildInfos[AnimalHouse] = {AnimalHouse, 1, {}, {1, 2, 3}};
    // Two sailors with a craft of 20 each; uid 3 is listed in the crew but not owned, and adds
    // nothing.
    EXPECT_EQ(GameFunction::GetAOnWarCanbinHeroAttribute(AnimalHouse, JobNeedAttrType::Craft), 40);
    // The gunnery of both is 20, times the job's gain of 0.5. For AverageValue the three abilities
    // are summed, not averaged: 60 for each sailor, 120 together, times the gain of 2.
    EXPECT_EQ(GameFunction::GetAOnWarCabinHeroEffectAttribute(AnimalHouse, JobNeedAttrType::Gun), 10);
    EXPECT_EQ(GameFunction::GetAOnWarCabinHeroEffectAttribute(AnimalHouse, JobNeedAttrType::AverageValue), 240);
    EXPECT_EQ(GameFunction::GetAOnWarCanbinHeroAttribute(PlantHouse, JobNeedAttrType::Craft), 0);
}

TEST_F(CabinsTest, RedDotsAskForWork) {
    using enum TaskStatus;
    auto red = [] { return GameFunction::CabinBuildIsCanAddGood(AnimalHouse); };
    Own(1, "fox");
    EXPECT_FALSE(red()) << "no cabin";
    Place(AnimalHouse, 1, 1, Pending);
    // A uid of -1 marks an empty slot. From here on there is room, and only a free collectible of
    // the right type is lacking.
    Place(AnimalHouse, 2, -1, None);
    EXPECT_FALSE(red()) << "the only one is at work";
    Own(2, "fern");
    EXPECT_FALSE(red()) << "it lives elsewhere";
    Own(3, "owl");
    EXPECT_TRUE(red());
    Place(AnimalHouse, 2, 3, Pending);
    EXPECT_FALSE(red()) << "all are at work";
    // A collectible whose reward was received keeps its slot but can start again, so the dot
    // returns although no other is free.
    Place(AnimalHouse, 2, 3, Received);
    EXPECT_TRUE(red()) << "it can start again";

    EXPECT_FALSE(GameFunction::CabinBuildIsCanGetReward());
    Place(AnimalHouse, 1, 1, Completed);
    EXPECT_TRUE(GameFunction::CabinBuildIsCanGetReward());
}

TEST_F(CabinsTest, TheMostEfficientComesFirst) {
    // The foxes have levels 2 to 12, so a higher uid means a higher efficiency.
    for (int level = 1; level <= 6; ++level) Own(level, "fox", level * 2);
    Own(7, "owl");
    Own(8, "fern");
    Place(AnimalHouse, 1, 6, TaskStatus::Received);
    Place(AnimalHouse, 2, 5, TaskStatus::Pending);
    // 5 and 6 are missing because they sit in slots, whether working or not, and the fern is of
    // another type. The owl yields no technology points and comes last.
    EXPECT_EQ(GameFunction::GetOneTypeCollectSortUIDs(AnimalHouse), (List{4, 3, 2, 1, 7}));
    EXPECT_EQ(GameFunction::GetFirstCollectUID(AnimalHouse), 4);
    EXPECT_EQ(GameFunction::GetFirstCollectUID(TreasureHouse), -1);
    // Unlike the list above, this one counts the resting fox 6, but not fox 5, which is at work.
    EXPECT_EQ(GameFunction::GetShowIsToChangeCollectionEfficiency(CollectType::RareAnimals), 6) << "it only rests";
    EXPECT_EQ(GameFunction::GetShowIsToChangeCollectionEfficiency(CollectType::Qizhen), -1);
    EXPECT_EQ(GameFunction::GetHaveCollectionCount(AnimalHouse), 7);
    EXPECT_EQ(GameFunction::GetHaveCollectionCount(Deck), 0);

    // The five strongest foxes stay, so the weakest fox and the owl are sold; 99 belongs to
    // nothing and is ignored. Four foxes alone leave none to spare.
    EXPECT_EQ(GameFunction::GetOneKeySellCollections({1, 2, 3, 4, 5, 6, 7, 99}, {6}), (List{1, 7}));
    EXPECT_EQ(GameFunction::GetOneKeySellCollections({1, 2, 3, 4}, {}), List());

    // Level 2 yields 10 + 1.5 points, cut to 11, in 100 seconds.
    EXPECT_FLOAT_EQ(GameFunction::GetCollectEfficiency(1), 0.11f);
    EXPECT_EQ(GameFunction::GetCollectGoldEfficiency(7), 0.05f);
    // The lowest float is below any real efficiency, so what yields no points, or does not exist,
    // sorts behind everything else.
    for (int64_t uid : {7, 99})
        EXPECT_EQ(GameFunction::GetCollectEfficiency(uid), std::numeric_limits<float>::lowest());
}

TEST_F(CabinsTest, CollectiblesYieldMoreWithTheirLevel) {
    auto counts = [](const std::vector<GoodsInfo>& goods) {
        List list;
        for (auto& info : goods) list.push_back(info.count);
        return list;
    };
    // Three levels above the first add 3 * 1.5 to the 10 points, and 14.5 is cut to 14. Gold has
    // no addition and stays at 5.
    EXPECT_EQ(counts(GameFunction::GetCollectionOutPutIncome("fox", 4)), (List{14, 5}));
    EXPECT_EQ(counts(GameFunction::GetSellCollectionOutPutIncome("fox", 4)), (List{7, 2}));
    // The animal park's gain of 0.5 makes 21 of 14 points, and 7 of 5 gold, where 7.5 is cut.
    EXPECT_EQ(counts(GameFunction::GetReceiveCollectionOutPutIncome(AnimalHouse, "fox", 4)), (List{21, 7}));
    EXPECT_EQ(counts(GameFunction::GetSellCollectionOutPutIncome("nonsense", 4)), List());
    // 100 seconds less 30.7 would be 69.3, and the result is 70, not 69. The plant house keeps its
    // 100, since the reduction belongs to the animal park.
    EXPECT_EQ(GameFunction::GetCabinCollectionNeedTime(AnimalHouse, "fox"), 70);
    EXPECT_EQ(GameFunction::GetCabinCollectionNeedTime(PlantHouse, "fern"), 100);
    EXPECT_EQ(GameFunction::GetCabinCollectionNeedTime(AnimalHouse, "nonsense"), 0);
}

TEST_F(CabinsTest, BoxesHoldOneOfTheChaptersLevel) {
    std::set<int64_t> levels;
    // The level is drawn at random from 2 to 4, both included. With equal chances, 100 draws all
    // but rule out that one of the three is missed.
    for (int i = 0; i < 100; ++i) {
        auto box = GameFunction::GetCollectionBox(1, 2);
        EXPECT_EQ(box->ID, "owl");
        levels.insert(box->count);
    }
    EXPECT_EQ(levels, (std::set<int64_t>{2, 3, 4}));
    EXPECT_FALSE(GameFunction::GetCollectionBox(2, 1)) << "a later chapter";
    User().mUnlockChapterID = 2;
    // Chapter 2 names no levels, and the box then holds level 1.
    EXPECT_EQ(GameFunction::GetCollectionBox(1, 2)->count, 1);
}

}  // namespace
