#pragma once
// For tests that judge what stands in the game's tables: every row as its author sees it, cell by cell, taken from the
// records that the game has read. Faults are gathered, so that a designer hears of all of them at once.

#include <map>
#include <set>

#include "EngineTest.h"
#include "StaticData/AllTables.h"
#include "engine/assets/TextAsset.h"

struct SheetRow {
    std::string table;
    int line = 0;
    std::map<std::string, std::string, std::less<>> cells;

    const std::string& Text(std::string_view column) const { return const_cast<SheetRow*>(this)->Cell(column); }
    std::string& Cell(std::string_view column) {
        auto found = cells.find(column);
        if (found == cells.end()) throw std::logic_error(fmt::format("{} has no column {}", table, column));
        return found->second;
    }
    bool Has(std::string_view column) const { return cells.find(column) != cells.end(); }
    std::vector<std::string> List(std::string_view column) const {
        auto parts = Split(Text(column), ';');
        return {parts.begin(), parts.end()};
    }
    std::vector<float> Numbers(std::string_view column) const {
        std::vector<float> numbers;
        ParseText(Text(column), numbers);
        return numbers;
    }
    float Number(std::string_view column) const {
        float number;
        ParseText(Text(column), number);
        return number;
    }
};

// A field as its cell is written.
template <class T>
std::string CellText(const T& field) {
    if constexpr (std::is_same_v<T, float>)
        return ToText(field);
    else if constexpr (std::is_enum_v<T>)
        return std::to_string(int(field));
    else
        return fmt::format("{}", field);
}
template <class T>
std::string CellText(const std::vector<T>& list) {
    std::vector<std::string> parts;
    for (const T& item : list) parts.push_back(CellText(item));
    return fmt::format("{}", fmt::join(parts, ";"));
}

// The designers' list of skills; the game itself reads none of it.
struct SkillName {
    std::string Skill;
    FIELDS(Skill)
};
class SkillList : public ListTable<SkillName> {
  public:
    SkillList() : ListTable("skills") {}

  private:
    std::string ReadText() const override { return LoadAsset<TextAsset>("Common/Data/Skill/skills.csv")->text; }
};

class SheetsTest : public EngineTest {
  protected:
    using Sheet = std::vector<SheetRow>;

    SheetsTest() {
        StaticDataInterface::EachTable([this]<class Table>(Table& table) {
            if constexpr (requires { table.Rows(); }) Read(table);
        });
        struct Texts : ListTable<Static_TranslationText_t> {
            Texts() : ListTable("TranslationText") {}
        } texts;
        Read(texts);
        SkillList skills;
        Read(skills);
    }

    Sheet& Rows(std::string_view table) {
        auto found = mSheets.find(table);
        if (found == mSheets.end()) throw std::logic_error(fmt::format("there is no table {}", table));
        return found->second;
    }
    // The first row with that cell, or null.
    const SheetRow* Find(std::string_view table, std::string_view column, std::string_view value) {
        for (auto& row : Rows(table))
            if (row.Text(column) == value) return &row;
        return nullptr;
    }
    template <class F>
    int Count(std::string_view table, F&& fits) {
        return int(std::ranges::count_if(Rows(table), fits));
    }
    std::set<std::string> Values(std::string_view table, std::string_view column) {
        std::set<std::string> values;
        for (auto& row : Rows(table)) values.insert(row.Text(column));
        return values;
    }

    void Check(bool good, const SheetRow& row, std::string_view column, const std::string& fault) {
        if (!good) mFaults += fmt::format("{}, line {}, column {}: {}\n", row.table, row.line, column, fault);
    }
    void Check(bool good, std::string_view table, const std::string& fault) {
        if (!good) mFaults += fmt::format("{}: {}\n", table, fault);
    }
    // What has been found since it was last asked for.
    std::string Faults() { return std::exchange(mFaults, {}); }

    std::map<std::string, Sheet, std::less<>> mSheets;  // by the table's name

  private:
    template <class Table>
    void Read(Table& table) {
        table.Init();
        Sheet& sheet = mSheets[table.Name()];
        for (auto* record : table.Rows()) {
            SheetRow row{table.Name(), int(sheet.size()) + 4, {}};
            Fields::Each(const_cast<typename Table::Row&>(*record),
                         [&](std::string_view column, auto& field) { row.cells.emplace(column, CellText(field)); });
            sheet.push_back(std::move(row));
        }
    }

    std::string mFaults;
};
