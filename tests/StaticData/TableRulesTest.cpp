// What the game's rules ask of its tables beyond valid references: order, numbers that something is divided by or drawn
// with, steps that can be reached.

#include <regex>

#include "SheetsTest.h"
#include "StaticData/StaticShipBuild.h"

namespace {

// Lists whose values belong together one by one.
constexpr struct {
    // Column names parted by spaces. The first one sets the length that the others must have.
    const char *table, *columns;
} kParallel[] = {
    {"BattlePass", "VipRewardTypes VipRewardSparkle"},
    {"Chapter", "AltarCostPropIDs AltarCostPropsCount"},
    {"Chapter", "BattleLevelID Points"},
    {"Collectibles", "RewardIDs LvAddRewardCounts"},
    {"Drift", "RewardIDs RewardWeight"},
    {"Dungeon", "RewardStage RewardTypes"},
    {"Fishing", "PropId PropWeight PropValue"},
    {"FleetMaker", "RareProp RarePropNum RarePropWeight"},
    {"FleetSkin", "AttributeTypes AttributeBaseValues AttributeAddValue"},
    {"FleetTech", "AttributeType AttributeValue"},
    {"GetFunction", "GetType GetTypeID"},
    {"GunTechnology", "AttributeTypes AttributeValues"},
    {"HuangJinKuangGong", "Sundries SundriesWeight"},
    {"HuangJinKuangGong", "SundriesNum SundriesNumWeight"},
    {"Job", "NeedAttrType CrucialATT Gain"},
    {"Logistics", "BoatIDs BoatWeights RewardIDs"},
    {"MiniGameSanXian", "RewardID RewardWeight"},
    {"PayShop", "PushType PushContionue"},
    {"PayShop", "RewardTypes IsHide FirstGiveCounts"},
    {"SailEventGroup", "SailEventType SailEventTypeWeight"},
    {"ShipBuild", "AttributeTypes AttributeValues"},
    {"ShipData", "UnlockBuildIDs BuildMaxLevels"},
    {"ShipPartSampleLevel", "AttributeType AttributeValue"},
    {"ShipPartSuit", "QualityLevel AttributeValue"},
    {"Skill", "AttributeType AttributeValue"},
    {"Treasure", "AttributeTypes AttributeBaseValues AttributeAddValue IsPercentage"},
};

// Rows are read in this order. Without a start any will do; with one the numbers follow each other without a gap.
constexpr struct {
    // A table may stand here twice, once for each column that has an order of its own.
    const char *table, *column;
    // The number of the first row, or of the first row in each group. With -1 the numbers may
    // leave gaps but must still grow.
    int start = -1;
    const char* group = nullptr;  // each value of this column begins anew
} kRising[] = {
    {"AdsAssistance", "AdsID"},
    {"BattlePass", "Chapter", 1},
    {"Chapter", "Id", 1},
    {"FishTaskPointReward", "RequirePoint"},
    {"FleetBuild", "Level", 0, "SlotId"},
    {"FleetLevel", "Level", 1},
    {"FleetOverwatchLevel", "ID", 1},
    {"FleetSkinUpLevel", "LevelID", 0},
    {"FleetSlotLevel", "Level", 0},
    {"FleetTech", "TechLevel", 0, "TechID"},
    {"GunAptitudeScore", "ID", 1},
    {"GunAptitudeScore", "Stage"},
    {"GunCardPool", "ID", 1},
    {"GunUpLevel", "ID", 0},
    {"HeroQuality", "UpLevelId"},
    {"HeroUpLevel", "LevelID", 1},
    {"OnlinePointTaskReward", "RequirePoint"},
    {"SevenDayTaskReward", "RequirePoint"},
    {"ShipBuild", "Level", 0, "BuildTypeId"},
    {"ShipData", "ShipStage", 1},
    {"ShipPart", "QualityLevel", 0, "PartID"},
    {"ShipPartUpLevel", "QualityLevel", 0},
    {"Shop", "LevelID"},
    {"SignIn", "DayIndex", 1},
    {"TreasureUpLevel", "LevelID", 0},
};

// Rows that have no key of their own, yet may not repeat these.
constexpr struct {
    // The two cells count as a pair: a GiftID may come back with another DayIndex. Where one
    // column alone must be unique, it is named twice.
    const char *table, *first, *second;
} kOnce[] = {
    {"ActivityShop", "ShopType", "ID"},
    {"DrawCardList", "Group", "DrawCount"},
    {"GunTechnology", "GunId", "UnlockGunAptitudeScoreID"},
    {"MiniGameAnimalCatch", "GameID", "GameID"},
    {"MiniGameAnimalCatchAnimal", "AnimalId", "AnimalId"},
    {"ThreeDayGift", "GiftID", "DayIndex"},
};

// Texts that tell by how much their row changes what.
constexpr struct {
    // The types and values are lists that belong together, and each value has to be found in the
    // text.
    const char *table, *text, *types, *values;
} kTold[] = {
    {"GunTechnology", "Des", "AttributeTypes", "AttributeValues"},
    {"Skill", "SkillDes", "AttributeType", "AttributeValue"},
};

// Something is divided by these, drawn with them or waits for them.
constexpr struct {
    // Each column is read as a single number in every row of the table, so an entry here holds for
    // rows added later too.
    const char *table, *columns;
} kAboveZero[] = {
    {"Chapter", "AddProgress ChapterRatio DriftCD DriftDifficulty SailEventProgress"},
    {"Collectibles", "BasicProductionTime Weight"},
    {"DispatchLand", "Time"},
    {"Drift", "Weight"},
    {"Dungeon", "DownTime"},
    {"Enemy", "Atk HP Speed"},
    {"FleetMaker", "MakeTime"},
    {"FleetOverwatchLevel", "InspiritTime LevelUpExp"},
    {"FleetSkinUpLevel", "Exp"},
    {"FleetTrade", "OrderTime"},
    {"Gift", "Weight"},
    {"GunType", "AttributeRatio CoolCD Energy HurtRation MaxAptitude MaxBulletCount StartBulletCount"},
    {"Hero", "AttributeRatio"},
    {"HeroCard", "CostHeroBadgeCount CostPropsCount"},
    {"HeroUpLevel", "SkillHarmUp SkillTreatUp"},
    {"Level",
     "EnemyInitialAtkPower EnemyInitialCreateSpeedPower EnemyInitialHPkPower EnemyInitialSpeedPower "
     "TargetAttributeScore"},
    {"Logistics", "BoatSpeed GameTime ObstaclesSpeed"},
    {"Market", "Weight"},
    {"MiniGameAnimalCatch", "MaxEnergy Time"},
    {"MiniGameSpiritPlant", "BaseSpeed BaseView Time Weight"},
    {"Puzzle", "Column Row Weight"},
    {"SeaMap", "PropWeight SeaMapWeight"},
    {"ShipData", "Camera GunCount SailorCount"},
    {"ShipPartUpLevel", "Exp"},
    {"Task", "CompleteNumber"},
    {"Trade", "BasePrice Weight"},
    {"TreasureUpLevel", "Exp"},
};

// The same for single rows.
constexpr struct {
    // `key` is the column to search, `rows` the keys to find in it and `value` the column that is
    // judged. A key that is renamed in the table must be renamed here, or the search throws.
    const char *table, *key, *value, *rows;
} kRowsAboveZero[] = {
    {"Config", "Key", "Value",
     "BattleRepairColdTime ClickAddNum EventPointCD FishMaxTimes MaxShipBuildPeddenCount SeaMapFragmentCount "
     "ShipCompassRecoveTime WeatherCD"},
    {"DrawCard", "DrawCardId", "Floors", "3"},
    {"Prop", "Id", "Parameter", "MinTimeProp"},
    {"ShipAttribute", "AttributeType", "BaseValue",
     "20101 600901 601201 601401 601601 601701 602001 603101 603201 603401 603501 603901 604001 604201 604301 604401 "
     "604501 604601 604701 606301 606401 606501 700601"},
};

// Each check walks its tables and notes faults through Check without stopping at the first, so one
// run names as much as possible; Faults gives them back as text. Only a row that Get can't find
// ends the run early, with an exception. The checks share no results of their own, just the
// tables, which a test may change before it calls them.
class TableRules : public SheetsTest {
  protected:
    // Faults come out in the order of these calls. CheckLists runs first, so uneven lists are
    // noted before later checks pair their values or throw on the missing ones.
    std::string FindFaults() {
        CheckLists();
        CheckOrder();
        CheckNumbers();
        CheckTexts();
        CheckShip();
        CheckGuns();
        CheckVoyage();
        CheckTasks();
        CheckGoodsAndCrew();
        CheckFleet();
        return Faults();
    }

    void CheckLists() {
        for (auto& rule : kParallel)
            for (auto& row : Rows(rule.table)) {
                // The first column is also compared with itself, which can't fail and keeps the
                // loop simple.
                auto columns = Split(rule.columns, ' ');
                for (auto column : columns)
                    Check(row.List(column).size() == row.List(columns[0]).size(), row, column,
                          fmt::format("another number of values than in {}", columns[0]));
            }
    }

    void CheckOrder() {
        for (auto& rule : kRising) {
            // The last number of each group. Rules without a group use the empty key, so their
            // whole table is one sequence; rows of different groups may be mixed.
            std::map<std::string, float> last;
            for (auto& row : Rows(rule.table)) {
                std::string group = rule.group ? row.Text(rule.group) : "";
                float number = row.Number(rule.column);
                auto before = last.find(group);
                if (rule.start >= 0) {
                    // The start holds for the first row of a group, and after that the number
                    // before plus 1. With start 0 the rows 0, 1, 3 fault the third, which must be
                    // 2.
                    float next = before == last.end() ? float(rule.start) : before->second + 1;
                    Check(number == next, row, rule.column, fmt::format("must be {}", next));
                } else {
                    // Equal numbers are faulted too, not just falling ones.
                    Check(before == last.end() || number > before->second, row, rule.column, "must rise");
                }
                // Keeps the number that was read, not the one expected: after 0, 1, 3 a 4 is fine
                // again, so one gap gives one fault. It must come after the checks, since `before`
                // may point to this very entry.
                last[group] = number;
            }
        }
        for (auto& rule : kOnce) {
            // emplace reports false for a pair that is already there, so the first row passes and
            // each repetition is faulted.
            std::set<std::pair<std::string, std::string>> seen;
            for (auto& row : Rows(rule.table))
                Check(seen.emplace(row.Text(rule.first), row.Text(rule.second)).second, row, rule.second,
                      "stands there twice");
        }
    }

    void CheckNumbers() {
        for (auto& rule : kAboveZero)
            for (auto column : Split(rule.columns, ' '))
                for (auto& row : Rows(rule.table)) Check(row.Number(column) > 0, row, column, "must be above 0");
        for (auto& row : Rows("Config")) {
            std::vector<float> numbers;
            // Config holds texts as well as numbers. Only values made up of digits, points,
            // semicolons and minus signs have to parse: 1.5;3 is tried, while a word passes
            // untested.
            bool numeric = row.Text("Value").find_first_not_of("0123456789.;-") == std::string::npos;
            Check(!numeric || ParseText(row.Text("Value"), numbers), row, "Value", "is no clean number or list");
        }
        for (auto& rule : kRowsAboveZero)
            for (auto key : Split(rule.rows, ' ')) {
                auto& row = Get(rule.table, rule.key, std::string(key));
                // The value may be a list, and then each of its numbers has to be above 0.
                for (float number : row.Numbers(rule.value)) Check(number > 0, row, rule.value, "must be above 0");
                // An empty cell may leave the loop above without a number to judge, so it is
                // faulted on its own.
                Check(!row.Text(rule.value).empty(), row, rule.value, "must be above 0");
            }
    }

    void CheckTexts() {
        // 0.1 is told as 10 %, and so is 1.1 times as much.
        auto tells = [](std::string text, float value) {
            // Turns everything but digits into spaces, including the bytes of Chinese characters
            // and the percent sign, so that only whole numbers are left. A told 1.5 becomes 1 and
            // 5.
            std::ranges::replace_if(text, [](char c) { return c < '0' || c > '9'; }, ' ');
            auto told = Split(text, ' ');
            // Tries the plain value, the value as a percentage and the part above 1 as a
            // percentage. For 0.1 these are 0, 10 and -90, for 1.1 they are 1, 110 and 10; a text
            // with 10 fits both. A negative one never matches, as the signs are gone from the
            // text.
            return std::ranges::any_of(std::array{value, 100 * value, 100 * (value - 1)}, [&](float meant) {
                return std::ranges::count(told, fmt::format("{:.0f}", meant));
            });
        };
        for (auto& rule : kTold)
            for (auto& row : Rows(rule.table)) {
                auto types = row.List(rule.types);
                auto values = row.Numbers(rule.values);
                auto& text = row.Text(rule.text);
                // The Chinese text itself is the key of its translation. Without a row there, the
                // null pointer makes each value of the text a fault further down.
                auto* translation = Find("TranslationText", "ZH", text);
                // Stops at the shorter list; CheckLists already names lists of different lengths.
                for (size_t i = 0; i < std::min(types.size(), values.size()); ++i) {
                    // Only the first grade tells how many guns can be mounted.
                    if (types[i] == "22101" && row.Text("UnlockGunAptitudeScoreID") != "1") continue;
                    // The sign is left to the wording: -0.2 is looked for as 20, whether the text
                    // speaks of less or more.
                    float value = std::abs(values[i]);
                    bool good = tells(text, value);
                    for (auto* language : {"TW", "EN"})
                        good &= translation && tells(translation->Text(language), value);
                    // One fault stands for all three languages, so the Chinese text has to be
                    // compared as well as TW and EN.
                    Check(good, row, rule.text, fmt::format("doesn't tell {} in each language", value));
                }
            }
    }

    void CheckShip() {
        auto& stages = Rows("ShipData");
        // The facilities of the first row are the ones a new ship has, so those the game can't do
        // without must be among them.
        auto first = stages[0].List("UnlockBuildIDs");
        for (std::string type : {"1", "4", "5", "6"})
            Check(std::ranges::count(first, type), stages[0], "UnlockBuildIDs",
                  "deck, powder keg, salvage gun and helm belong to the first ship: " + type);
        for (auto& stage : stages) {
            auto types = stage.List("UnlockBuildIDs");
            auto caps = stage.Numbers("BuildMaxLevels");
            // Pairs each facility with its highest level on this ship, and stops at the shorter
            // list.
            for (size_t i = 0; i < std::min(types.size(), caps.size()); ++i)
                for (float level = 0; level < caps[i]; ++level) {
                    // The row of a level holds the price and chapter of the step up from it. A
                    // highest level of 3 looks at rows 0, 1 and 2 for these and needs row 3 just
                    // to exist, so the top row may go without a price.
                    auto* step = FindStep(types[i], level);
                    Check(step && FindStep(types[i], level + 1), stage, "BuildMaxLevels",
                          fmt::format("facility {} has no level {}", types[i], level + 1));
                    // The missing row is noted already, and there is nothing to read from it.
                    if (!step) continue;
                    // Otherwise the ship would promise a level that the player's chapter still
                    // keeps closed.
                    Check(step->Number("UnlcokChapterID") <= stage.Number("UnlcokChapterID"), *step, "UnlcokChapterID",
                          fmt::format("ship {} needs this step earlier", stage.Text("ShipStage")));
                    Check(!step->Text("UseGoodsIDs").empty(), *step, "UseGoodsIDs", "this step has no price");
                }
        }
        for (auto& row : Rows("ShipBuild")) {
            bool onDeck = row.Text("BuildPageType") == "1";
            Check(onDeck || row.Number("BuildTime") == 0, row, "BuildTime", "rooms are built at once: must be 0");
            Check(!onDeck || row.Text("Res").find_first_not_of("0123456789") == std::string::npos, row, "Res",
                  "the look of a facility on deck is a number");
        }
        // Taken from the last row, which is the highest level because CheckOrder demands that this
        // table counts up from 0.
        float most = Rows("ShipPartUpLevel").back().Number("QualityLevel");
        std::set<std::string> parts = Values("ShipPart", "PartID"),
                              totals = Values("ShipPartSampleLevel", "QualityLevel");
        for (auto& part : parts) {
            // Compares with the highest level that can be paid for, so a longer ShipPartUpLevel
            // also asks for more rows of each part.
            auto top = [&](auto& row) { return row.Text("PartID") == part && row.Number("QualityLevel") == most; };
            Check(Count("ShipPart", top), "ShipPart", fmt::format("{} has no level {}", part, most));
        }
        // The levels of all parts are added up, and each possible sum needs a row. With 2 parts of
        // at most level 3 these are 0 to 6. The sums are compared as text, so the cell must hold a
        // plain whole number.
        for (int total = 0; total <= int(most) * int(parts.size()); ++total)
            Check(totals.contains(std::to_string(total)), "ShipPartSampleLevel", fmt::format("{} is missing", total));
    }

    void CheckGuns() {
        std::string start = Get("Config", "Key", "StartGunId").Text("Value");
        auto& guns = Rows("GunType");
        Check(guns[0].Text("ID") == start, guns[0], "ID",
              "the first gun must be the one of Config, StartGunId: " + start);
        // The greatest number of ports over all ships, not just the first, because the first gun
        // must be able to fill any of them.
        float ports = 0;
        for (auto& stage : Rows("ShipData")) ports = std::max(ports, stage.Number("GunCount"));
        for (auto& gun : guns) {
            std::string ai = gun.Text("Ai");
            Check(ai == "Auto" || ai == "NotAim" || ai == "Common", gun, "Ai", "must be Auto, NotAim or Common");
            for (auto* column : {"BaseAptitude", "AptitudeGroupUp", "ChangeAptitudeGroupUp"}) {
                auto range = gun.Numbers(column);
                // The size is tested first, so that range[1] isn't read from a shorter list. Equal
                // numbers are allowed and leave no choice.
                Check(range.size() == 2 && range[0] <= range[1], gun, column, "must be a least and a greatest number");
            }
            auto* grade = Find("GunTechnology", "GunId", gun.Text("ID"));
            Check(grade && grade->Text("UnlockGunAptitudeScoreID") == "1", gun, "ID",
                  "needs rows in GunTechnology from grade 1");
        }
        for (auto& row : Rows("GunTechnology")) {
            auto types = row.List("AttributeTypes");
            // The place of 22101 among the types is also the place of its value. If it isn't
            // found, the result is the length of the list, which both tests below rely on.
            size_t mounts = size_t(std::ranges::find(types, "22101") - types.begin());
            Check(mounts < types.size(), row, "AttributeTypes", "needs 22101, how many of the gun can be mounted");
            // Holds for each grade of the first gun. With at most 8 ports on any ship, every one
            // of its rows needs at least 8 here.
            if (row.Text("GunId") == start && mounts < types.size())
                Check(row.Numbers("AttributeValues").at(mounts) >= ports, row, "AttributeValues",
                      "the first gun must fit on every port");
        }
        for (auto& pool : Rows("GunCardPool")) {
            // Qualities count downwards, the best having the smallest number. From 2 to 5 there
            // are 5 - 2 + 1 = 4 weights to give.
            int best = int(pool.Number("MaxQuality")), worst = int(pool.Number("MinQuality"));
            for (auto* column : {"QualityWeight", "AdQualityWeight"})
                Check(int(pool.List(column).size()) == worst - best + 1, pool, column,
                      fmt::format("must have a weight for each quality from {} to {}", best, worst));
            for (int quality = best; quality <= worst; ++quality) {
                // Guns of another kind than 0 don't help to fill a quality, even if they have the
                // right number.
                auto ordinary = [&](auto& gun) {
                    return gun.Number("Quality") == float(quality) && gun.Text("GunKind") == "0";
                };
                Check(Count("GunType", ordinary) >= 3, pool, "MaxQuality",
                      fmt::format("needs three ordinary guns of quality {}", quality));
            }
        }
    }

    void CheckVoyage() {
        // Lives on from chapter to chapter, so the numbers of the fights have to grow through the
        // whole story.
        float last = 0;
        for (auto& chapter : Rows("Chapter")) {
            // Begins anew with each chapter, below the 0 that its first fight must have.
            float progress = -1;
            auto levels = chapter.List("BattleLevelID");
            for (auto& id : levels) {
                auto& level = Get("Level", "Id", id);
                float number = level.Number("Id"), needed = level.Number("LevelProgress");
                // Only the first fight of a chapter may leave a gap: 1, 2, 3 and then 11, 12 is
                // fine, 1, 2, 4 within a chapter is not.
                Check(id == levels[0] ? number > last : number == last + 1, chapter, "BattleLevelID",
                      "levels must follow each other: " + id);
                // The needed progress 0, 40, 100 passes; 0, 40, 40 doesn't, since two fights would
                // be due at once.
                Check(id == levels[0] ? needed == 0 : needed > progress && needed <= 100, level, "LevelProgress",
                      "must rise through the chapter, from 0 to at most 100");
                Check(level.Text("ChapterType") == (id == levels.back() ? "0" : "1"), level, "ChapterType",
                      "must be 0 for the chapter's last fight, the boss's, and 1 for all others");
                // Updated after a fault as well, so that one wrong fight doesn't fault all that
                // follow it.
                last = number, progress = needed;
            }
            // Follows the last fight to its waves and on to their enemies. A single enemy of type
            // 3 in any wave is enough.
            bool boss = false;
            for (auto& wave : Get("Level", "Id", levels.back()).List("Waves"))
                for (auto& enemy : Get("ChapterWave", "Id", wave).List("Enemys"))
                    boss |= Get("Enemy", "ID", enemy).Text("Type") == "3";
            Check(boss, chapter, "BattleLevelID", "the last fight has no boss");

            float id = chapter.Number("Id");
            for (std::string type : {"1", "2", "3", "4", "5", "6"}) {
                // Both ends belong to the range: a gift from chapter 2 to 4 is open in 2, 3 and 4.
                // Each type needs one in every chapter, or a draw there would come up empty.
                auto open = [&](auto& gift) {
                    return gift.Text("Type") == type && gift.Number("StartChapter") <= id &&
                           gift.Number("EndChapter") >= id;
                };
                Check(Count("Gift", open), chapter, "Id", "Gift has nothing of type " + type);
            }
            Check(Find("SailEventLevel", "Id", chapter.Text("Id")), chapter, "Id", "has no row in SailEventLevel");
            // Made anew for each chapter, so different chapters may use the same events. Within
            // one, an event that comes twice is faulted, even inside a single group.
            std::set<std::string> events;
            auto groups = chapter.List("SailEventGroupID");
            Check(groups.size() == 3, chapter, "SailEventGroupID", "must be three groups");
            for (auto& group : groups)
                for (auto& event : Get("SailEventGroup", "GroupID", group).List("SailEventType"))
                    Check(events.insert(event).second, chapter, "SailEventGroupID", "two groups share event " + event);
        }
        // After the loop `last` is the final fight of the last chapter, so Level must end with
        // that row and have no fights behind it.
        Check(Rows("Level").back().Number("Id") == last, Rows("Level").back(), "Id",
              "the last row must be the last fight of the story");
        // A Parameter of 0 names no fight and is left out.
        for (auto& row : Rows("Unlock"))
            if (row.Text("Type") == "1" && row.Text("Parameter") != "0")
                Check(Find("Level", "Id", row.Text("Parameter")), row, "Parameter", "must be a fight");
        // Once it is finished, the last chapter closes again what one of its fights has opened.
        float final = Rows("Chapter").back().Numbers("BattleLevelID").at(0);
        for (auto& row : Rows("DungeonType"))
            Check(row.Number("UnlockLevelID") < final, row, "UnlockLevelID", "must be a fight before the last chapter");
        for (auto& row : Rows("SailEvent"))
            Check(row.Text("EventID") == row.Text("EventTypeId"), row, "EventTypeId", "must be the same as EventID");
        // Adds up the counts of the same goods: Gold, Wood, Gold with 5, 1, 3 gives Gold 8 and
        // Wood 1. Order and splitting thus don't matter when two lists are compared. at() throws
        // if there are fewer counts than goods.
        auto sum = [](auto& row, const char* ids, const char* counts) {
            std::map<std::string, float> goods;
            for (size_t i = 0; auto& id : row.List(ids)) goods[id] += row.Numbers(counts).at(i++);
            return goods;
        };
        for (auto& row : Rows("Dungeon")) {
            // What is shown for the whole dungeon has to equal the sum of its stages, in goods as
            // well as in counts.
            Check(sum(row, "ShowRewardIDs", "ShowRewardCounts") == sum(row, "RewardIDs", "RewardCounts"), row,
                  "ShowRewardCounts", "not what all stages bring");
            Check(row.List("RewardStage").size() == 10, row, "RewardStage", "must have ten stages");
            // The fight is looked up only for type 1, so LevelID may hold something else for other
            // types without causing an exception.
            Check(row.Text("Type") != "1" || Get("Level", "Id", row.Text("LevelID")).List("Waves").size() == 10, row,
                  "LevelID", "must have ten waves");
        }
    }

    void CheckTasks() {
        std::set<std::string> chain;
        // Follows TaskNext from the first main task until it is empty. An id seen before ends the
        // walk too, so a chain that leads back into itself can't run forever; one without a row in
        // Task throws.
        for (std::string id = "MainTask1"; !id.empty() && chain.insert(id).second;)
            id = Get("Task", "ID", id).Text("TaskNext");
        // Whatever counts these says nothing more about them.
        std::set<std::string> plain = {"1",     "3",     "4",     "7",     "8",     "11",    "16",   "18",
                                       "19",    "20",    "22",    "23",    "24",    "25",    "29",   "10102",
                                       "10202", "10302", "10404", "10602", "10702", "10802", "12002"};
        for (auto& row : Rows("Task")) {
            std::string kind = row.Text("TaskKind"), type = row.Text("TaskType");
            Check(row.Text("CompleteCondition") == "-1" || !plain.contains(type), row, "CompleteCondition",
                  "must be -1: tasks of this type have no condition");
            // Only tasks of kind 1 have to hang on the chain, since the others aren't reached
            // through TaskNext of a main task.
            Check(kind != "1" || chain.contains(row.Text("ID")), row, "ID", "no main task leads to it");
            // An id such as name_2_day01 splits into three parts at the underscores; only their
            // number is tested.
            Check(kind != "9" || Split(row.Text("ID"), '_').size() == 3, row, "ID", "must be like name_round_day01");
            bool isOne = row.Number("CompleteNumber") == 1;
            // A number above 1 must be shown through the placeholder, except for types 2 and 15,
            // whose texts may leave it out.
            Check(type == "2" || type == "15" || isOne || row.Text("Des").find("<CompleteNumber>") != std::string::npos,
                  row, "Des", "doesn't say how many");
            // Finds the placeholder right before a lower-case word that ends in s:
            // "<CompleteNumber> ships" with 1 would read "1 ships". It is static so that the
            // pattern is built once and not for each task.
            static const std::regex several("<CompleteNumber> [a-z]+s\\b");
            auto* text = Find("TranslationText", "ZH", row.Text("Des"));
            // A text without a translation passes here, as there is no English to judge.
            Check(!isOne || !text || !std::regex_search(text->Text("EN"), several), row, "Des",
                  "asks for 1 of several in English: a task done once needs a text of its own");
        }
    }

    void CheckGoodsAndCrew() {
        // Three abilities need six labels, so an ability added to a job takes two more.
        for (auto& row : Rows("Job"))
            Check(row.List("NeedAttrDes").size() == 2 * row.List("NeedAttrType").size(), row, "NeedAttrDes",
                  "must have two labels for each ability");
        for (auto& row : Rows("DrawCard")) {
            std::string quality = row.Text("Type");
            // Only cards open from chapter 1 or earlier count, because a new player can already
            // draw.
            auto open = [&](auto& card) {
                return card.Text("HeroQuality") == quality && card.Number("UnlockChapter") <= 1;
            };
            // Quality 99 is left out of the search, as no single quality has to match it.
            Check(quality == "99" || Count("HeroCard", open), row, "Type",
                  "nobody of this quality can be drawn in the first chapter");
        }
        for (auto& row : Rows("Drift"))
            Check(row.Number("AddType") >= 1 && row.Number("AddType") <= 3, row, "AddType", "must be 1, 2 or 3");
        for (auto& row : Rows("Collectibles")) {
            auto goods = row.List("RewardIDs");
            // The order of the two is free, but TechnologyPoint may not stand there twice.
            Check(goods.size() == 2 && std::ranges::count(goods, "TechnologyPoint") == 1, row, "RewardIDs",
                  "must be two goods, one of them TechnologyPoint");
        }
        // Goes through all six pairs of type and box, and each needs a row that is open in chapter
        // 1 itself.
        for (std::string type : {"1", "2", "3"})
            for (std::string box : {"1", "2"}) {
                auto inside = [&](auto& row) {
                    return row.Text("CollectType") == type && row.Text("BoxType") == box &&
                           row.Text("UnlockChapter") == "1";
                };
                Check(Count("Collectibles", inside), "Collectibles",
                      fmt::format("box {} has nothing of type {} in the first chapter", box, type));
            }
    }

    void CheckFleet() {
        // Only rows of level 0 are gathered, one for each ship, because the higher levels of a
        // ship may repeat its place.
        std::set<float> orders;
        for (auto& row : Rows("FleetBuild")) {
            if (row.Text("Level") == "0")
                Check(orders.insert(row.Number("Order")).second, row, "Order", "another ship has the same place");
            // More weights than islands are allowed; too few would leave an island without one.
            if (row.Text("BuildType") == "2")
                Check(float(row.List("Parameter6").size()) >= row.Number("Parameter2"), row, "Parameter6",
                      "must have a weight for each island");
        }
        // The set is sorted and has no duplicates, so the first, the last and the size are enough
        // to find a gap: 1, 2, 4 ends with 4 but has 3 entries. It needs at least one row of level
        // 0, as an empty set has no first element.
        Check(*orders.begin() == 1 && *orders.rbegin() == float(orders.size()), "FleetBuild",
              "Order must run from 1 without a gap");
        for (auto& row : Rows("FleetSkin")) {
            // Looks at the first attribute only; at(0) throws for a skin without any.
            auto* attribute = Find("ShipAttribute", "AttributeType", row.List("AttributeTypes").at(0));
            Check(attribute && !attribute->Text("Des").empty(), row, "AttributeTypes",
                  "the first one has no description in ShipAttribute");
        }
    }

  private:
    // For rows that a check can't go on without. It throws instead of noting a fault, so callers
    // may use the reference at once; where a missing row is itself the fault to report, Find with
    // its null pointer is the better choice.
    const SheetRow& Get(std::string_view table, std::string_view column, const std::string& value) {
        if (auto* row = Find(table, column, value)) return *row;
        throw std::runtime_error(fmt::format("{} has no row with {} {}", table, column, value));
    }
    // Two columns together make the key here, which Find can't search for. Gives null if the
    // facility has no such level, and CheckShip turns that into a fault.
    const SheetRow* FindStep(const std::string& type, float level) {
        for (auto& row : Rows("ShipBuild"))
            if (row.Text("BuildTypeId") == type && row.Number("Level") == level) return &row;
        return nullptr;
    }
};

TEST_F(TableRules, HoldEverywhere) {
    std::string faults = FindFaults();
    EXPECT_TRUE(faults.empty()) << faults;
}

TEST_F(TableRules, AreNamedWhenBroken) {
    // The second half compares the whole text of the faults, so any that the tables had before
    // would spoil it. The test above reports those already.
    if (!FindFaults().empty()) GTEST_SKIP() << "the tables are broken already";
    Rows("ShipData")[0].Cell("UnlockBuildIDs") = "1;4;5;6";
    // Four facilities with two levels make the lists uneven. CheckShip isn't called below, so this
    // leads to a single fault.
    Rows("ShipData")[0].Cell("BuildMaxLevels") = "1;2";
    Rows("ShipData")[0].Cell("GunCount") = "0";
    // Just one row is kept: after a day 3 the next would have to be 4, and a second row with day 2
    // would add another fault.
    Rows("SignIn").resize(1);
    Rows("SignIn")[0].Cell("DayIndex") = "3";
    Rows("GunType")[0].Cell("Ai") = "Clever";
    // Without groups there are no events to compare either, so only their number is faulted.
    Rows("Chapter")[0].Cell("SailEventGroupID") = "";
    Rows("Drift")[0].Cell("AddType") = "7";
    // The same order as in FindFaults. Changing it here changes the order of the expected lines.
    CheckLists();
    CheckOrder();
    CheckNumbers();
    CheckGuns();
    CheckVoyage();
    CheckGoodsAndCrew();
    EXPECT_EQ(Faults(),
              "ShipData, line 4, column BuildMaxLevels: another number of values than in UnlockBuildIDs\n"
              "SignIn, line 4, column DayIndex: must be 1\n"
              "ShipData, line 4, column GunCount: must be above 0\n"
              "GunType, line 4, column Ai: must be Auto, NotAim or Common\n"
              "Chapter, line 4, column SailEventGroupID: must be three groups\n"
              "Drift, line 4, column AddType: must be 1, 2 or 3\n");
}

}  // namespace
