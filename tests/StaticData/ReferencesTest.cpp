// What a table names exists: rows of other tables, pictures, templates, wave files, translations.

#include "SheetsTest.h"
#include "StaticData/StaticShipBuild.h"
#include "core/Utils/Parse.h"
#include "engine/assets/Asset.h"
#include "rules/Resources.h"

namespace {

// Each id in the first column occurs in the second one. Some cells may say "nothing" instead.
constexpr struct {
    // A cell of column may hold a list, and then each id in it has to occur in targetColumn.
    const char *table, *column, *target, *targetColumn;
    // Compared with the whole cell, not with single ids of a list. With "" an empty cell passes,
    // with "0" a cell that says 0. Left null, there is no exception and an empty cell is a fault.
    const char* nothing = nullptr;
} kReferences[] = {
    {"ActivityShop", "CostPropsID", "Prop", "Id"},
    {"BattlePass", "Chapter", "Chapter", "Id"},
    {"Chapter", "AltarCostPropIDs", "Prop", "Id"},
    {"Chapter", "BattleLevelID", "Level", "Id"},
    {"Chapter", "DriftIDs", "Drift", "ID"},
    {"Chapter", "FishIDs", "Drift", "ID"},
    {"Chapter", "GunTechnologyQuality", "GunCardPool", "ID"},
    {"Chapter", "SailEventGroupID", "SailEventGroup", "GroupID"},
    {"ChapterWave", "Enemys", "Enemy", "ID"},
    {"Dungeon", "LevelID", "Level", "Id"},
    {"Dungeon", "Type", "DungeonType", "Type"},
    {"DungeonType", "UnlockLevelID", "Level", "Id"},
    {"Enemy", "BaseAttack", "skills", "Skill"},
    {"Enemy", "SkillList", "skills", "Skill", ""},
    {"Fishing", "PropId", "Prop", "Id"},
    {"FleetBuild", "Job", "Job", "JobId", "0"},
    {"FleetLevel", "Task", "Task", "ID", ""},
    {"FleetMaker", "FormulasProp", "Prop", "Id"},
    {"FleetMaker", "RareProp", "Prop", "Id"},
    {"FleetShip", "Skill", "Skill", "SkillID"},
    {"FleetTech", "TechLayer", "FleetLayer", "TechLayer"},
    {"FleetTrade", "OrderProp", "Prop", "Id"},
    {"GunCardPool", "ExclusiveGunId", "GunType", "ID"},
    {"GunTechnology", "GunId", "GunType", "ID"},
    {"GunTechnology", "UnlockGunAptitudeScoreID", "GunAptitudeScore", "ID"},
    {"GunType", "SkillMod", "skills", "Skill"},
    {"Hero", "HeroTypeID", "Prop", "Id"},
    {"Hero", "NextID", "Hero", "ID", ""},
    {"Hero", "Skill1", "Skill", "SkillID"},
    {"Hero", "Skill2", "Skill", "SkillID", "20000"},
    {"HeroCard", "CostPropsID", "Prop", "Id"},
    {"HeroCard", "HeroTypeID", "Hero", "HeroTypeID"},
    {"HuangJinKuangGong", "Sundries", "HuangJinKuangGongSundries", "ID"},
    {"Level", "Waves", "ChapterWave", "Id"},
    {"Market", "CostID", "Prop", "Id"},
    {"MiniGameSpiritPlantGrass", "RewardIDs", "Prop", "Id"},
    {"PayShop", "DayRewardGiftID", "PayShop", "ID", ""},
    {"PayShop", "LockKey", "Unlock", "Key", ""},
    {"PayShop", "OptionalGift", "PayShop", "ID", ""},
    {"PayShop", "UnlockKey", "Unlock", "Key", ""},
    {"PreFunctionReward", "UnlockKey", "Unlock", "Key"},
    {"Prop", "GetFunctionID", "GetFunction", "Id", "0"},
    {"SailEventGroup", "SailEventType", "SailEvent", "EventID"},
    {"SailEventLevel", "BattleLevelID", "Level", "Id"},
    {"SailEventLevel", "EliteBattleLevelID", "Level", "Id"},
    {"SailEventLevel", "Id", "Chapter", "Id"},
    {"ShipBuild", "Job", "Job", "JobId"},
    {"ShipCompassList", "SailEventType", "SailEvent", "EventID"},
    {"ShipData", "UnlockBuildIDs", "ShipBuild", "BuildTypeId"},
    {"ShipPart", "PartID", "Prop", "Id"},
    {"ShipPart", "SuitId", "ShipPartSuit", "SuitID"},
    {"Skill", "SkillModel", "skills", "Skill"},
    {"ThreeDayGift", "GiftID", "PayShop", "ID"},
    {"Trade", "ID", "Prop", "Id"},
    {"Treasure", "ID", "Prop", "Id"},
};

// The same for columns whose meaning depends on another one.
constexpr struct {
    // A rule applies to the rows whose typeColumn holds exactly this type: a Prop of type 300
    // needs its Id among the HeroTypeID of Hero, and rows of other types are passed over.
    const char *table, *typeColumn, *type, *column, *target, *targetColumn;
} kReferencesByType[] = {
    {"Config", "Key", "GuideDrawGunIds", "Value", "GunType", "ID"},
    {"Config", "Key", "HeroBadgePool", "Value", "Hero", "HeroTypeID"},
    {"Config", "Key", "InitialLand", "Value", "DispatchLand", "LevelId"},
    {"Config", "Key", "StartChapterID", "Value", "Chapter", "Id"},
    {"Config", "Key", "StartFleetReconnaissanceShipSlotID", "Value", "FleetBuild", "SlotId"},
    {"Config", "Key", "StartGunId", "Value", "GunType", "ID"},
    {"Config", "Key", "StartHero", "Value", "Hero", "HeroTypeID"},
    {"Config", "Key", "StartLevelID", "Value", "Level", "Id"},
    {"Config", "Key", "ThreeDayGiftId1", "Value", "PayShop", "ID"},
    {"Config", "Key", "ThreeDayGiftId2", "Value", "PayShop", "ID"},
    {"Config", "Key", "VipGiftId1", "Value", "PayShop", "ID"},
    {"Config", "Key", "VipGiftId2", "Value", "PayShop", "ID"},
    {"FleetBuild", "BuildType", "5", "Parameter2", "FleetMaker", "FormulasID"},
    {"FleetBuild", "BuildType", "6", "Parameter2", "FleetTrade", "OrderID"},
    {"Prop", "Type", "300", "Id", "Hero", "HeroTypeID"},
    {"Prop", "Type", "301", "Id", "Treasure", "ID"},
    {"Prop", "Type", "302", "Id", "Trade", "ID"},
    {"Prop", "Type", "501", "Parameter", "GunType", "ID"},
    {"Prop", "Type", "601", "Parameter", "Collectibles", "BoxType"},
    {"Prop", "Type", "602", "Parameter", "Collectibles", "BoxType"},
    {"Prop", "Type", "603", "Parameter", "Collectibles", "BoxType"},
    {"Prop", "Type", "701", "Parameter", "ShipPart", "Quality"},
    {"Prop", "Type", "702", "Id", "ShipPart", "PartID"},
    {"Prop", "Type", "801", "Parameter", "Hero", "Quality"},
    {"Prop", "Type", "802", "Parameter", "FleetShip", "ID"},
    {"Task", "TaskType", "5", "CompleteCondition", "Prop", "Id"},
    {"Task", "TaskType", "12", "CompleteCondition", "Hero", "HeroTypeID"},
    {"Task", "TaskType", "13", "CompleteCondition", "Hero", "HeroTypeID"},
    {"Task", "TaskType", "14", "CompleteCondition", "ShipBuild", "BuildTypeId"},
    {"Task", "TaskType", "15", "CompleteCondition", "ShipData", "ShipStage"},
    {"Task", "TaskType", "17", "CompleteCondition", "Treasure", "ID"},
    {"Task", "TaskType", "26", "CompleteCondition", "ShipBuild", "BuildTypeId"},
    {"Task", "TaskType", "27", "CompleteCondition", "GunCardPool", "ID"},
};

// Rows that the game's code asks for by their key.
constexpr struct {
    // Keys are parted by one blank. The compiler joins neighbouring literals without adding
    // anything, so each piece but the last must end in a blank, or two keys would melt into one
    // that no table has.
    const char *table, *column, *keys;
} kNamedRows[] = {
    {"AdsCount", "AdsKey", "1 2 3 4 5 6 7 8 9 10 11 12 13 14 15"},
    {"Config", "Key",
     "AdBuyFood AdBuyGold AdBuyResourceMaxTimes AdBuyWood AdCabinBuildMultSpeedCount AdSeaMapGetCount "
     "BattleLoseFallCountOnSalvage BattleRepairAwakeColdTime BattleRepairColdTime CabinBuildMultSpeedAdCount "
     "ClickAddNum CompassAdCount CompassAdRecoveryCount DrawCardScorePoint DriftStockRatio EventMaxCount EventPointCD "
     "EventPointMax EventTriggerCD FishEndTime FishMaxTimes FishWaterIntervalTime FiveStarOpenChapterID "
     "FleetBuildMaxCount FleetStartDispatch_1 GuideDrawGunIds GunPowerRatio GunPriority1 GunPriority2 GunPriority3 "
     "GunPriority4 GunPriority5 GunPriority6 GunPriority7 GunPriority8 HeroBadgePool HeroPowerRatio "
     "HeroSkillPowerRatio "
     "HuangJinKuangGongCount InitialLand LeverPowerValue MaxOffLineTime MaxShipBuildPeddenCount PowerGapAttack "
     "PowerGapDamageReduce PowerGapDamageReduceLimit RepairShipReductionRatio RevenueFactorOffline RudderCD "
     "RudderCompassAddTime SailEventAltarAdsMultiple SailIncomeRatio SeaMapAdCount SeaMapFragmentCount "
     "ShipCompassMaxTimes ShipCompassRecoveTime ShipCompassStartTimes ShopGoldAdsBoxCD ShopGoldAdsBoxReward "
     "ShopGoldAdsBoxTimes ShopHeroAdsBoxCD ShopHeroAdsBoxTimes ShopHeroBoxGold1 ShopHeroBoxGold10 ShopSeaMapAdsBoxCD "
     "ShopSeaMapAdsBoxTimes StartChapterID StartFleetReconnaissanceShipSlotID StartGold StartGunId StartHero "
     "StartLevelID StartSliver StartWood ThreeDayDownTime ThreeDayGiftId1 ThreeDayGiftId2 TradePriceStage "
     "TreasureShardCount TreasureShardCountWeight VipGiftId1 VipGiftId2 WeatherCD"},
    {"Drift", "ID", "10001"},
    {"DungeonType", "Type", "1 2"},
    {"Event", "Id", "3 4 5 6 8 9"},
    {"Fishing", "ID", "1"},
    {"GetFunction", "Id", "1 2 3 4 5 6 7 8 9 10 11"},
    {"Hero", "HeroTypeID", "Hero1019 Hero1023"},
    {"HuangJinKuangGong", "ID", "1"},
    {"HuangJinKuangGongSundries", "ID", "1 2"},
    {"Job", "JobId", "1 2 3 4 5 6 7 8 9 10 11 12 13 14 16 17 18 19 20 21 22 99"},
    {"LimitActive", "ID", "OnLine GoFishing HeroScore"},
    {"Logistics", "ID", "1"},
    {"MiniGameSanXian", "Count", "1"},
    {"PayShop", "ID",
     "AdsVip1 AdsVip2 AdsVip3 AdsVip4 AdsVip5 BattlePass FreeGift GiftChaoZhi_BookCoin GiftChaoZhi_Diamond "
     "GiftChaoZhi_Gold GiftChaoZhi_Xunlian SkinGift01 VipGroup1 VipGroup2"},
    {"Prop", "Id",
     "AdsSkip AdsVip1 AdsVip2 BuildQueueUp ChallengeRewardPoint Diamond Diamond01 FishingRod Food Food01 GachaPoints "
     "GoFishingTaskPoint Gold Gold01 HeroBadge MinTimeProp OnlineTimePoint OptionalSkin OrangeHeroVoucher Pinion "
     "RedHeroVoucher SeaMap ShipCompassTicket SkipBattle TaskPoint TechnologyPoint TechnologyPoint01 U1007 U1008 "
     "VipAdsFree VipBuildTimeDown VipOfflineUp VipResourceUp Wood Wood01"},
    {"SailEvent", "EventID", "1 2 3 4 5 6 7 8 9 10 11 12 13 14 15 16 17 18 19 20 21 22"},
    {"ShipBuild", "BuildTypeId", "1 2 3 4 5 6 8 11 13 2001 2002 2003 2011 2012 2013 2014"},
    {"SignIn", "DayIndex", "1 2 3 4 5 6 7 8 9 10 11 12 13 14"},
    {"Task", "ID", "MainTask1"},
    {"Tips", "Id", "8"},
    {"Unlock", "Key",
     "BattlePass Fleet FunctionActive FunctionAdsAssistance FunctionAutomaticSalvage FunctionBattleExit "
     "FunctionBattleSkill FunctionBuild FunctionCabinBuild FunctionChapterReward FunctionCompass FunctionCrew "
     "FunctionDownWidget FunctionDungeon FunctionDungeon_show FunctionEvent FunctionFleet_Show FunctionGun "
     "FunctionGunChange FunctionGunTechnology FunctionMainTaskGuideHand FunctionPreGame_show FunctionSeaMap "
     "FunctionSevenTask FunctionShipExpansion FunctionShipSuit FunctionShipSuit_Show FunctionShop FunctionSignIn "
     "FunctionTreasure FunctionTreasure_Show FunctionWarehouse FunctionWeather PayScroll PreferentialGift ThreeDayGift "
     "Vip"},
    {"skills", "Skill", "CommonShoot"},
};

// Where the game looks for the pictures of a column.
constexpr struct {
    // The folder and the text of the cell are joined by a slash to make the path, without a file
    // ending.
    const char *table, *column, *folder;
} kPictures[] = {
    {"Chapter", "BossAvatar", "Common/ImageRes/Boss"},
    {"Chapter", "BossIcon", "Dialog/EventDialog/Res"},
    {"Collectibles", "Icon", "Common/ImageRes/Collections"},
    {"Collectibles", "Res", "Common/ImageRes/Collections"},
    {"Collectibles", "SearchIcon", "Common/ImageRes/Collections"},
    {"DispatchLand", "Icon", "Common/ImageRes/DispatchPoint"},
    {"Drift", "Icon", "Common/ImageRes/Salvage"},
    {"Dungeon", "BossIcon", "Dialog/DungeonsDialog/Res"},
    {"DungeonType", "BgSprite", "Dialog/DungeonsDialog/Res"},
    {"DungeonType", "SmallIcon", "Common/ImageRes/UpFunction"},
    {"DungeonType", "TitleSprite", "Dialog/DungeonsDialog/Res"},
    {"Enemy", "Icon", "Common/ImageRes/Boss"},
    {"FleetBuild", "BigIcon", "Common/ImageRes/ShipIcon"},
    {"FleetBuild", "Icon", "Common/ImageRes/PropIcons"},
    {"FleetShip", "BigIcon", "Common/ImageRes/ShipIcon"},
    {"FleetShip", "SmallIcon", "Common/ImageRes/PropIcons"},
    {"FleetSkin", "IconLarge", "Common/ImageRes/ShipSkinIcon"},
    {"FleetSkin", "IconMedium", "Common/ImageRes/ShipSkinIcon"},
    {"FleetSkin", "IconSmall", "Common/ImageRes/ShipSkinIcon"},
    {"FleetTech", "TechIcon", "Common/ImageRes/Skill"},
    {"GunAptitudeScore", "Icon", "Common/ImageRes/QualityImages"},
    {"GunType", "Icon", "Common/ImageRes/GunIcons"},
    {"Hero", "Icon", "Common/ImageRes/HeroIcon"},
    {"MantisEvent", "Icon", "Dialog/EventDialog/Res"},
    {"MiniGameSpiritPlantGrass", "Res", "Scene/SpiritPlantScene/Image"},
    {"MiniGameSpiritPlantProp", "Res", "Scene/SpiritPlantScene/Image"},
    {"PayShop", "RewardIcon", "Common/ImageRes/Shop"},
    {"PreFunctionReward", "Icon", "Common/ImageRes/PreGame"},
    {"Prop", "SmallIcon", "Common/ImageRes/PropIcons"},
    {"Puzzle", "ID", "Dialog/PuzzleDialog/Res"},
    {"SailEvent", "EventIcon", "Common/ImageRes/EventPoint"},
    {"SailEvent", "Icon", "Dialog/EventDialog/Res"},
    {"ShipData", "Icon", "Common/ImageRes/CabinOutShipBuild"},
    {"ShipPart", "Icon", "Common/ImageRes/PropIcons"},
    {"ShipPartSuit", "Icon", "Common/ImageRes/ShipParts"},
    {"Skill", "SkillIcon", "Common/ImageRes/Skill"},
    {"Treasure", "Icon", "Common/ImageRes/Treasure"},
};

// Columns that name a template of the sea.
constexpr struct {
    // Goes between the name in the cell and .prefab. GunType has two rules because each gun needs
    // a template for both endings, _Up and _Down.
    const char *table, *column, *end = "";
} kTemplates[] = {
    {"Enemy", "Mod"},
    {"Event", "Mod"},
    {"FleetBuild", "Res"},
    {"GunType", "Res", "_Up"},
    {"GunType", "Res", "_Down"},
    {"Hero", "Res"},
    {"ShipData", "ShipModleID"},
};

// A wave file: who comes in a fight, and when.
struct WaveChoice {
    // The ids are kept as text and turned into numbers by CheckChoices. Entries of EnemyList are
    // checked by EnemyId, those of FormationList by FormationId.
    std::string EnemyId, FormationId;  // its place in the row's list, from 1
    // Starts at 0, which CheckChoices reports, so the default can't pass for a real weight.
    int Weight = 0;
    FIELDS(EnemyId, FormationId, Weight)
};
// Speed and duration are demanded only from steps of the type RandomEnemy. A step of the type
// AppointEnemy may leave them at 0.
struct WaveStep {
    std::string ExecuteType;
    float EnemyCreateSpeed = 0, ExecuteDurationTime = 0;
    std::vector<WaveChoice> EnemyList, FormationList;
    FIELDS(ExecuteType, EnemyCreateSpeed, ExecuteDurationTime, EnemyList, FormationList)
};
struct Wave {
    std::vector<WaveStep> ExecuteList;
    FIELDS(ExecuteList)
};

// docs/glossary.md: things have one name.
constexpr std::pair<const char*, const char*> kOtherWords[] = {
    {"EN", " hero"}, {"EN", " Hero"}, {"EN", " cabin "}, {"EN", " voucher"}, {"EN", " claim"}, {"EN", " Claim"},
    {"TW", "英雄"},  {"TW", "炮"},    {"TW", "大砲"},    {"TW", "商店"},     {"TW", "絕技"},
};

// Runs all the checks over the sheets that the fixture holds and gathers the faults as one text.
// The checks read the rows anew each time, so a test can change cells first and then ask what is
// found.
class References : public SheetsTest {
  protected:
    // The order of the calls is the order of the report, and AreNamedWhenBroken compares that
    // report word for word. Moving a check means moving its lines there too.
    std::string FindFaults() {
        CheckRows();
        CheckGoods();
        CheckPictures();
        CheckTemplates();
        CheckWaves();
        CheckTexts();
        return Faults();
    }

    void CheckRows() {
        for (auto& rule : kReferences) {
            // The values of the target are gathered once for each rule, so a row costs only a
            // search in the set.
            auto known = Values(rule.target, rule.targetColumn);
            for (auto& row : Rows(rule.table)) {
                // Has to come before CheckIds, which reports an empty cell even where the rule
                // allows it.
                if (rule.nothing && row.Text(rule.column) == rule.nothing) continue;
                CheckIds(row, rule.column, known, rule.target);
            }
        }
        for (auto& rule : kReferencesByType) {
            auto known = Values(rule.target, rule.targetColumn);
            // known is a copy that belongs to this rule, so the extra value does not reach the
            // other rules.
            if (std::string_view(rule.target) == "Treasure") known.insert("-1");  // a task for any of them
            for (auto& row : Rows(rule.table))
                if (row.Text(rule.typeColumn) == rule.type) CheckIds(row, rule.column, known, rule.target);
        }
        for (auto& rule : kNamedRows) {
            auto known = Values(rule.table, rule.column);
            // There is no row to point at when one is missing, so the fault names just the table:
            // "Tips: the game needs a row 8".
            for (auto key : Split(rule.keys, ' '))
                Check(known.contains(std::string(key)), rule.table, fmt::format("the game needs a row {}", key));
        }
    }

    // Goods have three columns that begin alike: RewardTypes, RewardIDs, RewardCounts. Prices in two.
    void CheckGoods() {
        // Maps the type of goods to the ids that exist for it. A type that is not in the map gets
        // an empty set from operator[] below, so goods of an unknown type are reported like
        // unknown ids.
        std::map<std::string, std::set<std::string>> known = {{"1", Values("Prop", "Id")},
                                                              {"2", Values("Hero", "HeroTypeID")},
                                                              {"3", Values("Treasure", "ID")},
                                                              {"5", Values("Collectibles", "CollectionID")},
                                                              {"7", Values("FleetSkin", "ID")}};
        auto offers = Values("PayShop", "ID");
        for (auto& [table, rows] : mSheets) {
            // Type 4 means an offer of the shop and is valid only inside PayShop itself. The entry
            // is set again for each table, or the offers would still count in the tables that
            // follow.
            known["4"] = table == "PayShop" ? offers : std::set<std::string>();
            // The columns are worked out from the first row and used for all rows of the table. An
            // empty table has no first row to look at and is passed over.
            for (auto& columns : rows.empty() ? std::vector<Goods>() : GoodsColumns(rows[0]))
                for (auto& row : rows) {
                    auto ids = row.List(columns.ids);
                    // Prices have no column of types. Each of their ids then counts as type 1, a
                    // prop, so both lists have the same length and the next check compares just
                    // ids and counts.
                    auto types =
                        columns.types.empty() ? std::vector<std::string>(ids.size(), "1") : row.List(columns.types);
                    auto counts = row.Numbers(columns.counts);
                    // The three lists belong together by position. Ids "Gold" with types "1;1" and
                    // counts "5" have the lengths 1, 2 and 1, which is a fault.
                    Check(ids.size() == types.size() && ids.size() == counts.size(), row, columns.ids,
                          "another number of values than in " + columns.types + " " + columns.counts);
                    // Runs to the shorter list, since the lengths may differ: the check above
                    // reports that but does not stop. The pairs that do exist are still looked up.
                    for (size_t i = 0; i < std::min(ids.size(), types.size()); ++i)
                        Check(known[types[i]].contains(ids[i]), row, columns.ids,
                              fmt::format("there are no goods {} of type {}", ids[i], types[i]));
                    // Has a loop of its own because there may be more counts than ids.
                    for (float count : counts) Check(count > 0, row, columns.counts, "must be above 0");
                }
        }
    }

    void CheckPictures() {
        for (auto& rule : kPictures)
            for (auto& row : Rows(rule.table)) CheckPicture(row, rule.column, rule.folder);
        // The folder of the big picture depends on the type of the prop, which a line in kPictures
        // can't express: type 300 is looked up with the heroes, 301 with the treasures, the rest
        // with the props.
        for (auto& row : Rows("Prop"))
            CheckPicture(row, "BigIcon",
                         row.Text("Type") == "300"   ? "Common/ImageRes/HeroIcon"
                         : row.Text("Type") == "301" ? "Common/ImageRes/Treasure"
                                                     : "Common/ImageRes/PropIcons");
        for (auto& row : Rows("ShipBuild")) {
            // Page type 1 needs a single picture, from the folder for the outside. Any other type
            // counts as a room and needs three: the plain one, one ending in _front, and one
            // ending in _tubiao from another folder.
            bool isRoom = row.Text("BuildPageType") != "1";
            CheckPicture(row, "Icon", isRoom ? "Dialog/CabinBuildDialog/Res" : "Common/ImageRes/CabinOutShipBuild");
            if (!isRoom) continue;
            CheckPicture(row, "Icon", "Dialog/CabinBuildDialog/Res", "_front");
            CheckPicture(row, "Icon", "Common/ImageRes/CabinShipBuild", "_tubiao");
        }
    }

    void CheckTemplates() {
        for (auto& rule : kTemplates)
            for (auto& row : Rows(rule.table)) CheckTemplate(row, rule.column, rule.end);
        // Drift rows that a chapter lists under DriftIDs need a template. Those listed only under
        // FishIDs are not asked for one, though their Icon is checked with the other pictures.
        auto floating = Values("Chapter", "DriftIDs");  // fish are only pictures
        for (auto& row : Rows("Drift"))
            if (floating.contains(row.Text("ID"))) CheckTemplate(row, "Res");
    }

    void CheckWaves() {
        for (auto& row : Rows("ChapterWave")) {
            std::string file = row.Text("WaveMod");
            // Looks for the file before reading it. When it is missing, the row gets this one
            // fault and the loop goes on, since there are no steps to judge.
            if (FindContent("StreamingAssets/" + file + ".json").empty()) {
                Check(false, row, "WaveMod", "there is no file StreamingAssets/" + file + ".json");
                continue;
            }
            // The name is passed as it stands in the cell, without the folder and the ending that
            // the search above adds.
            auto steps = GameFunction::GetJsonObject<Wave>(file).ExecuteList;
            Check(!steps.empty(), row, "WaveMod", file + " brings nobody");
            for (auto& step : steps) {
                // Tells the two known types apart: the next check accepts either of them, and the
                // one after it applies to random steps alone.
                bool random = step.ExecuteType == "RandomEnemy";
                Check(random || step.ExecuteType == "AppointEnemy", row, "WaveMod",
                      fmt::format("{} has a step of an unknown type, {}", file, step.ExecuteType));
                Check(!random || (step.EnemyCreateSpeed > 0 && step.ExecuteDurationTime > 0), row, "WaveMod",
                      file + " has a step without speed or duration");
                // Every step needs enemies, whereas an empty list of formations is accepted:
                // CheckChoices then has nothing to go through.
                Check(!step.EnemyList.empty(), row, "WaveMod", file + " has a step without enemies");
                CheckChoices(row, step.EnemyList, &WaveChoice::EnemyId, "Enemys", "enemy");
                CheckChoices(row, step.FormationList, &WaveChoice::FormationId, "Formation", "formation");
            }
        }
    }
    // Serves both lists of a step. The pointer to member says which id of a choice to read, and
    // column names the list in the row that the id points into.
    void CheckChoices(const SheetRow& row, const std::vector<WaveChoice>& choices, std::string WaveChoice::* id,
                      const char* column, const char* thing) {
        for (auto& choice : choices) {
            // 0 lies outside the allowed places, so a choice whose text gives no number fails the
            // check below.
            int place = 0;
            ParseText(choice.*id, place);
            std::string wanted = fmt::format("{} asks for {} {}", row.Text("WaveMod"), thing, choice.*id);
            // Places count from 1: with three entries in the cell 1 to 3 are valid, and with an
            // empty cell none is. The fault is put down to the list in the table, not to the wave
            // file.
            Check(place >= 1 && place <= int(row.List(column).size()), row, column, wanted);
            Check(choice.Weight > 0, row, "WaveMod", wanted + " without weight");
        }
    }

    void CheckTexts() {
        // The Chinese text itself is the key of a translation, so a cell is covered when the same
        // text, letter for letter, stands in ZH.
        auto known = Values("TranslationText", "ZH");
        // TranslationText is swapped for an empty sheet, as its own texts are checked further
        // down. Columns that start with Remark and the column Description need no translation.
        for (auto& [table, rows] : mSheets)
            for (auto& row : table == "TranslationText" ? Sheet() : rows)
                for (auto& [column, text] : row.cells)
                    if (!column.starts_with("Remark") && column != "Description")
                        Check(!HasChinese(text) || known.contains(text), row, column, text + " has no translation");
        std::set<std::string> seen;
        for (auto& row : Rows("TranslationText")) {
            const std::string& key = row.Text("ZH");
            // insert returns false in second when the key was there before, so the first row
            // passes and each repetition is reported.
            Check(seen.insert(key).second, row, "ZH", "stands there twice: " + key);
            // A further language has to be added here to be checked at all.
            for (auto* language : {"TW", "EN", "JP", "TH"}) {
                const std::string& text = row.Text(language);
                Check(!text.empty(), row, language, "nothing for " + key);
                // Both sides are multisets: a translation may put the placeholders in another
                // order, but each has to occur as often as in the key.
                Check(Placeholders(text) == Placeholders(key), row, language, "other placeholders than " + key);
                Check(Figures(text) == Figures(key), row, language, "other numbers than " + key);
                // Each word applies to its own language, and the string_view makes the comparison
                // go by letters instead of addresses. The English words start with a blank so that
                // they match only at the start of a word. A blank is put before the text for the
                // same reason, or a text that begins with the word would slip through.
                for (auto& [other, word] : kOtherWords)
                    Check(language != std::string_view(other) || (" " + text).find(word) == text.npos, row, language,
                          fmt::format("the glossary has another word for{}: {}", word, text));
                // A key may hold several texts in one cell, like "a;b", and a translation must
                // then have as many parts. A key of one part sets no demand, so its translation
                // may contain the separator.
                size_t parts = row.List("ZH").size();
                Check(parts < 2 || row.List(language).size() == parts, row, language,
                      "another number of parts than " + key);
            }
        }
    }

  private:
    // Names the columns that belong together, not their contents. CheckGoods reads the cells of
    // each row through these names.
    struct Goods {
        std::string types, ids, counts;  // without types all are props
    };

    // Finds the groups by the way their names begin and end, so a new table with columns such as
    // RewardTypes, RewardIDs and RewardCounts is checked without a rule of its own. Groups with
    // other names are added at the end.
    static std::vector<Goods> GoodsColumns(const SheetRow& row) {
        std::vector<Goods> found;
        // Returns the first name that the row has, in the order of the endings, or an empty text
        // when there is none. The tables spell the endings differently, hence the lists below.
        auto first = [&](const std::string& start, std::initializer_list<const char*> ends) -> std::string {
            for (auto* end : ends)
                if (row.Has(start + end)) return start + end;
            return "";
        };
        for (auto& [column, text] : row.cells) {
            // Takes the last "Type" in the name, so that all before it is the common beginning:
            // "RewardTypes" gives "Reward".
            size_t end = column.rfind("Type");
            // Lets at most one letter follow "Type". RewardTypes has 11 letters and starts the
            // word at 6, so it just fits, while a name that goes on longer is no column of types.
            if (end == column.npos || column.size() > end + 5) continue;
            std::string start = column.substr(0, end);
            std::string ids = first(start, {"IDs", "ID", "Ids", "Id"});
            std::string counts = first(start, {"Counts", "Count", "sCount", "Num"});
            // Many columns of types just sort their rows. Only one that has both ids and counts
            // beside it describes goods.
            if (!ids.empty() && !counts.empty()) found.push_back({column, ids, counts});
        }
        // The count column does not begin like the other two, so the search above can't put this
        // group together and it is named in full.
        if (row.Has("RewardPrevieCount"))
            found.push_back({"RewardPreviewTypes", "RewardPreviewIds", "RewardPrevieCount"});
        // Prices are found by their id column, and the count column is taken to exist beside it.
        // The empty first member tells CheckGoods that all the ids are props.
        for (std::string price : {"UseGoods", "UseProp"})
            if (row.Has(price + "IDs")) found.push_back({"", price + "IDs", price + "Counts"});
        return found;
    }

    void CheckIds(const SheetRow& row, const char* column, const std::set<std::string>& known, const char* target) {
        // An empty cell needs a check of its own, because the loop below reports ids and such a
        // cell has none to report. Rows that may stay empty have to be skipped by the caller.
        Check(!row.Text(column).empty(), row, column, fmt::format("names no {}", target));
        for (auto& id : row.List(column))
            Check(known.contains(id), row, column, fmt::format("there is no {} {}", target, id));
    }
    // An empty cell means that there is no picture and passes, and the search is not even run. The
    // ending is added to the name, so "x" with "_front" is looked up as x_front.
    void CheckPicture(const SheetRow& row, const char* column, const char* folder, const char* end = "") {
        std::string path = fmt::format("{}/{}{}", folder, row.Text(column), end);
        Check(row.Text(column).empty() || FindPicture(path), row, column, "there is no picture " + path);
    }
    // Unlike a picture, a template is a must: an empty cell is looked up as a file named just
    // ".prefab" and reported when that is not found.
    void CheckTemplate(const SheetRow& row, const char* column, const char* end = "") {
        std::string path = fmt::format("Common/Battle/Prefab/{}{}.prefab", row.Text(column), end);
        Check(!FindContent(path).empty(), row, column, "there is no template " + path);
    }
    static bool HasChinese(std::string_view text) {  // U+3400 to U+9FFF
        // In UTF-8 these characters start with a byte from E3 to E9, and following bytes lie
        // between 80 and BF, so looking at single bytes is enough. E3 already begins at U+3000,
        // which takes in marks like the full-width stop. The cast matters where char is signed:
        // there the bytes would be negative and never match.
        return std::ranges::any_of(text, [](char byte) { return uint8_t(byte) >= 0xE3 && uint8_t(byte) <= 0xE9; });
    }
    // All numbers from 2 on; one thing may be a word.
    static std::multiset<int> Figures(std::string text) {
        // Anything but a digit becomes a blank, so signs and points are lost: "1.5" is read as 1
        // and 5, of which 5 is kept. The number inside {2} counts as well. With a multiset the
        // order of the numbers is free but not how often each occurs.
        std::ranges::replace_if(text, [](char c) { return c < '0' || c > '9'; }, ' ');
        std::multiset<int> found;
        for (auto digits : Split(text, ' '))
            if (int number = Utils::IntParseByString(digits); number > 1) found.insert(number);
        return found;
    }
    // What the game replaces: {0}, <CompleteNumber>.
    static std::multiset<std::string> Placeholders(std::string_view text) {
        std::multiset<std::string> found;
        for (size_t i = 0; i < text.size(); ++i) {
            // Searches from each opening bracket to the next closing one of its kind. A bracket
            // that is never closed is ignored. The length includes both brackets: "{0}" at 0 ends
            // at 2 and has 3 letters. Anything between < and > counts, tags for formatting too.
            size_t end = text[i] == '{' ? text.find('}', i) : text[i] == '<' ? text.find('>', i) : text.npos;
            if (end != text.npos) found.emplace(text.substr(i, end - i + 1));
        }
        return found;
    }
};

TEST_F(References, Exist) {
    // All faults are gathered before the test fails, so one run shows the whole list.
    std::string faults = FindFaults();
    EXPECT_TRUE(faults.empty()) << faults;
}

TEST_F(References, AreNamedWhenBroken) {
    // The expected report below holds nothing but the faults made here, so it can be compared only
    // when the tables start without any.
    if (!FindFaults().empty()) GTEST_SKIP() << "the tables are broken already";
    Rows("Hero")[0].Cell("Skill1") = "99";
    Rows("Hero")[0].Cell("Name") = "没有";
    // Leaves the table without rows. That also leads CheckGoods through its case for empty tables,
    // and the one complaint is about the row that kNamedRows asks for.
    Rows("Tips").clear();
    auto& tasks = Rows("Task");
    // Two faults in one group: Silver is no prop, and the count 0 is not above 0.
    tasks[0].Cell("RewardTypes") = "1", tasks[0].Cell("RewardIDs") = "Silver", tasks[0].Cell("RewardCounts") = "0";
    // Gold and 5 are valid in themselves, so only the different lengths of the lists are reported.
    tasks[1].Cell("RewardTypes") = "1;1", tasks[1].Cell("RewardIDs") = "Gold", tasks[1].Cell("RewardCounts") = "5";
    Rows("Prop")[0].Cell("SmallIcon") = "golf";
    Rows("Enemy")[0].Cell("Mod") = "EnemyMist";
    // Stands for a word that the glossary replaces, here in the middle of the text and followed by
    // a mark instead of a blank.
    Rows("TranslationText")[0].Cell("EN") = "A hero?";
    Rows("ChapterWave")[0].Cell("WaveMod") = "wave_none";
    // This file exists, but the row's own list has no first formation. Two choices in the file ask
    // for it, so the same line appears twice in the report.
    Rows("ChapterWave")[1].Cell("WaveMod") = "wave_tide";
    // The lines follow the order of the checks in FindFaults and not that of the changes above:
    // the missing translation of the hero's name comes near the end, with the other texts.
    EXPECT_EQ(FindFaults(),
              "Hero, line 4, column Skill1: there is no Skill 99\n"
              "Tips: the game needs a row 8\n"
              "Task, line 4, column RewardIDs: there are no goods Silver of type 1\n"
              "Task, line 4, column RewardCounts: must be above 0\n"
              "Task, line 5, column RewardIDs: another number of values than in RewardTypes RewardCounts\n"
              "Prop, line 4, column SmallIcon: there is no picture Common/ImageRes/PropIcons/golf\n"
              "Enemy, line 4, column Mod: there is no template Common/Battle/Prefab/EnemyMist.prefab\n"
              "ChapterWave, line 4, column WaveMod: there is no file StreamingAssets/wave_none.json\n"
              "ChapterWave, line 5, column Formation: wave_tide asks for formation 1\n"
              "ChapterWave, line 5, column Formation: wave_tide asks for formation 1\n"
              "Hero, line 4, column Name: 没有 has no translation\n"
              "TranslationText, line 4, column EN: the glossary has another word for hero: A hero?\n");
}

}  // namespace
