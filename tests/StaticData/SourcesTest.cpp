// Whatever the game shows as a goal comes from somewhere, without money, and "Where to find it" leads there.

#include "SheetsTest.h"

namespace {

// Columns that hand goods out, by the place where the player gets them.
constexpr struct {
    // The column is read as a list, so one cell may bring several goods. A table with two such
    // columns has an entry for each.
    const char *table, *ids;
} kSources[] = {
    {"Chapter", "UnlockPropIDs"},   {"Collectibles", "RewardIDs"},
    {"DispatchLand", "RewardIDs"},  {"DrawCard", "RewardIDs"},
    {"Drift", "RewardIDs"},         {"Dungeon", "RewardIDs"},
    {"Dungeon", "SkipRewardIDs"},   {"FishTaskPointReward", "RewardId"},
    {"FleetMaker", "FormulasProp"}, {"FleetTrade", "OrderProp"},
    {"Gift", "RewardIDs"},          {"Level", "FirstRewardIDs"},
    {"MantisEvent", "Reward1IDs"},  {"Market", "RewardID"},
    {"SeaMap", "RewardGoodsIDs"},   {"SevenDayTaskReward", "RewardId"},
    {"Shop", "Slot1RewardIDs"},     {"SignIn", "GoodsID"},
    {"Task", "RewardIDs"},
};

// The ways of GetFunction, by their type and what they name. Some goods are handed out by the game itself.
constexpr struct {
    // A column with its value narrows the table to some of its rows. Goods in `more`, parted by
    // semicolons, count without any row, so a way with an empty table can only pass through them.
    const char *type, *id, *table, *column = nullptr, *value = nullptr, *more = "";
} kWays[] = {
    {"1", "1", "Level"},
    {"1", "3", "", nullptr, nullptr, "Hero1001"},
    {"1", "5", "Market"},
    {"1", "14", "", nullptr, nullptr, "CurioCrate1"},
    {"1", "15", "Gift", "Type", "4"},
    {"1", "17", "Gift", "Type", "6"},
    {"1", "20", "", nullptr, nullptr, "AnimalCrate1"},
    {"1", "21", "", nullptr, nullptr, "PlantCrate1"},
    {"2", "1", "Dungeon", "Type", "1"},
    {"2", "2", "Dungeon", "Type", "2"},
    {"3", "-1", "Task", "TaskKind", "1"},
    {"4", "-1", "MantisEvent"},
    {"5", "-1", "Shop", nullptr, nullptr, "Gold;Wood;Food;HeroBadge;Hero1001"},
    {"6", "-1", "Drift"},
    {"7", "-1", "Collectibles"},
    {"8", "-1", "", nullptr, nullptr, "Hero1001"},
};

class Sources : public SheetsTest {
  protected:
    // How many rows of the table bring one of these goods.
    int Bringing(const std::set<std::string>& goods, std::string_view table, const char* column, const char* value) {
        // A row counts once however many of its columns bring the goods: a Dungeon row with them
        // in both RewardIDs and SkipRewardIDs adds 1, because any_of gives a bool.
        int count = 0;
        for (auto& row : Rows(table)) {
            if (column && row.Text(column) != value) continue;
            count += std::ranges::any_of(kSources, [&](auto& source) {
                return source.table == table &&
                       std::ranges::any_of(row.List(source.ids), [&](auto& id) { return goods.contains(id); });
            });
        }
        return count;
    }

    void CheckGoals() {
        // Gathers the goods of all sources first, since a good may be handed out by any of the
        // tables and the checks below only ask whether it is in this set.
        std::set<std::string> had;
        for (auto& source : kSources)
            for (auto& row : Rows(source.table))
                for (auto& id : row.List(source.ids)) had.insert(id);
        // Crates hold one of a quality, or a certain one.
        std::set<std::string> qualities;
        // The set grows while this loop runs: an opened crate adds what it holds. Goods checked
        // here that come only out of a crate therefore need their row below that crate's row.
        for (auto& row : Rows("Prop")) {
            std::string type = row.Text("Type");
            bool isCrate = type == "601" || type == "602" || type == "603" || type == "701" || type == "802";
            Check(!(isCrate || type == "303") || had.contains(row.Text("Id")), row, "Id", "can't be had");
            // The Parameter of type 701 is a quality, compared with ShipPart below; that of the
            // other crates is the id of the goods inside. A crate that can't be had adds nothing.
            if (isCrate && had.contains(row.Text("Id")))
                (type == "701" ? qualities : had).insert(row.Text("Parameter"));
        }
        for (auto& row : Rows("ShipPart"))
            Check(qualities.contains(row.Text("Quality")), row, "PartID", "is in no crate that can be had");
        for (std::string table : {"FleetShip", "Treasure"})
            for (auto& row : Rows(table)) Check(had.contains(row.Text("ID")), row, "ID", "can't be had");
        Check(had.contains("OptionalSkin"), "FleetSkin", "can only be bought");
        for (auto& row : Rows("Hero"))
            Check(Find("HeroCard", "HeroTypeID", row.Text("HeroTypeID")), row, "HeroTypeID", "never comes aboard");
        for (auto& gun : Rows("GunType"))
            Check(Count("GunCardPool",
                        [&](auto& pool) {
                            // A smaller number is a better quality, so MaxQuality is the lower
                            // bound: a pool from MaxQuality 2 to MinQuality 5 makes a gun of
                            // quality 3. Guns of kind 1 must be named by a pool instead.
                            float quality = gun.Number("Quality");
                            return gun.Text("GunKind") == "1"
                                       ? pool.Text("ExclusiveGunId") == gun.Text("ID")
                                       : quality <= pool.Number("MinQuality") && quality >= pool.Number("MaxQuality");
                        }),
                  gun, "ID", "is made in no foundry");
    }

    void CheckWays() {
        for (auto& row : Rows("GetFunction")) {
            // All goods that send the player to this row. If no prop points here the set stays
            // empty, and each way of the row other than type 9 is faulted.
            std::set<std::string> wanted;
            for (auto& prop : Rows("Prop"))
                if (prop.Text("GetFunctionID") == row.Text("Id")) wanted.insert(prop.Text("Id"));
            auto types = row.List("GetType"), ids = row.List("GetTypeID");
            for (size_t i = 0; i < types.size(); ++i) {
                if (types[i] == "9") continue;  // a pack that the caller names
                // at() throws when GetTypeID is shorter than GetType, which keeps the plain ids[i]
                // below within the list.
                std::string name = fmt::format("{} {}", types[i], ids.at(i));
                auto way = std::ranges::find_if(kWays, [&](auto& w) { return types[i] == w.type && ids[i] == w.id; });
                if (way == std::end(kWays)) {
                    Check(false, row, "GetTypeID", "no such way: " + name);
                    continue;
                }
                std::string_view table = way->table;
                // Ways without a table bring 0 rows and need 1, so they depend on byGame.
                int bringing = table.empty() ? 0 : Bringing(wanted, table, way->column, way->value);
                // Only the next task can be done, so it should be most of them.
                int needed = table == "Task" ? Count(table, [](auto& t) { return t.Text("TaskKind") == "1"; }) / 2 : 1;
                bool byGame = std::ranges::any_of(Split(way->more, ';'),
                                                  [&](auto id) { return wanted.contains(std::string(id)); });
                // One row is enough, except for tasks: of 41 tasks of kind 1, 20 must bring the
                // goods, as the half is rounded down.
                Check(byGame || bringing >= needed, row, "GetTypeID", "doesn't bring it: " + name);
            }
        }
    }
};

TEST_F(Sources, LeadToEveryGoal) {
    CheckGoals();
    CheckWays();
    std::string faults = Faults();
    EXPECT_TRUE(faults.empty()) << faults;
}

TEST_F(Sources, AreMissedWhenTheyDryUp) {
    std::erase_if(Rows("Market"), [](auto& row) { return row.Text("RewardID") == "ShipPartCrate102"; });
    for (auto& row : Rows("Dungeon")) row.Cell("SkipRewardIDs") = "Gold";
    Rows("GetFunction")[1].Cell("GetTypeID") = "21;-1";
    CheckGoals();
    CheckWays();
    std::string faults = Faults();
    // Looks for pieces of the text instead of the whole, because one dried-up source can cause
    // several faults.
    for (auto* fault :
         {"column Id: can't be had", "PartID: is in no crate", "GetFunction, line 4", "GetFunction, line 5"})
        EXPECT_NE(faults.find(fault), faults.npos) << fault;
}

}  // namespace
