#pragma once
// For tests that judge the content of the game's tables: every row as its author sees it, cell by cell, taken from the
// records that the game has read. Faults are gathered, so that a designer hears of all of them at once.

#include <map>
#include <set>

#include "EngineTest.h"
#include "StaticData/Table.h"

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

// The record's field as its cell is written.
std::string CellText(const TableColumn& column, const void* record);

class SheetsTest : public EngineTest {
  protected:
    using Sheet = std::vector<SheetRow>;

    SheetsTest();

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
    void Read(Table& table);

    std::string mFaults;
};
