/*
 * Turns a table's text into checked rows for the holders. The reader fetches the text, matches the
 * record's columns with the header once, and then fills one record for each row by those places.
 * Faults collect in the table and are thrown together, so one start shows them all.
 */
#include "Table.h"

#include "core/ABTestManager.h"
#include "core/ResourceManager.h"

std::string Table::ReadText() const {
    std::string folder = ABTestManager::Instance().GetStaticDataPath();
    std::string text = ResourceManager::LoadResourceEditText(folder + "/" + mName);
    if (text.empty() && folder != "CSV") text = ResourceManager::LoadResourceEditText("CSV/" + mName);
    return text;
}

Table::RowReader::RowReader(Table& table, TableColumns columns)
    : mText(table.ReadText()), mColumns(std::move(columns)) {
    mReader.LoadCSVFile(mText, table.mName);
    mCells = table.FindColumns(mReader, mColumns);
}

// The record must be of the type whose columns were given, since each value is written at a raw
// byte offset.
void Table::RowReader::Fill(void* record) const {
    auto& cells = mReader.GetRow();
    // Whatever is no number counts as 0, as the game's authors are used to.
    for (size_t i = 0; i < mColumns.size(); ++i)
        mColumns[i].parse(cells[mCells[i]], static_cast<char*>(record) + mColumns[i].offset);
}

std::vector<int> Table::FindColumns(const CSVReader& reader, const TableColumns& columns) {
    std::vector<int> places;
    auto& names = reader.Columns();
    if (names.empty()) return std::vector<int>(columns.size(), 0);  // no table, so no rows either
    // A name that stands at 1 and 4 is found at one place only, so the other index exposes it.
    for (size_t i = 0; i < names.size(); ++i)
        if (!names[i].empty() && reader.FindColumn(names[i]) != int(i))
            Fault(0, names[i], "the column stands there twice");
    for (auto& column : columns) {
        places.push_back(reader.FindColumn(column.name));
        if (places.back() < 0) Fault(0, column.name, "the column is missing");
    }
    // Throwing here keeps a place of -1 from ever reaching Fill.
    ThrowFaults();
    return places;
}

void Table::Fault(int line, std::string_view column, const std::string& text) {
    std::string place = mName;
    if (line > 0) place += fmt::format(", line {}", line);
    if (!column.empty()) place += fmt::format(", column {}", column);
    mFaults.push_back(place + ": " + text);
}

void Table::ThrowFaults() {
    if (mFaults.empty()) return;
    // The exchange empties the list, so a later Init does not report old faults again.
    std::string all = fmt::format("{}", fmt::join(std::exchange(mFaults, {}), "\n"));
    throw TableError(all);
}
