#include "Table.h"

#include "core/ABTestManager.h"
#include "core/ResourceManager.h"

std::string Table::ReadText() const {
    std::string folder = ABTestManager::Instance().GetStaticDataPath();
    std::string text = ResourceManager::LoadResourceEditText(folder + "/" + mName);
    if (text.empty() && folder != "CSV") text = ResourceManager::LoadResourceEditText("CSV/" + mName);
    return text;
}

std::vector<int> Table::FindColumns(const CSVReader& reader, const std::vector<std::string_view>& fields) {
    std::vector<int> columns;
    auto& names = reader.Columns();
    if (names.empty()) return std::vector<int>(fields.size(), 0);  // no table, so no rows either
    for (size_t i = 0; i < names.size(); ++i)
        if (!names[i].empty() && reader.FindColumn(names[i]) != int(i)) Fault(0, names[i], "the column stands there twice");
    for (auto field : fields) {
        columns.push_back(reader.FindColumn(field));
        if (columns.back() < 0) Fault(0, field, "the column is missing");
    }
    ThrowFaults();
    return columns;
}

void Table::Fault(int line, std::string_view column, const std::string& text) {
    std::string place = mName;
    if (line > 0) place += fmt::format(", line {}", line);
    if (!column.empty()) place += fmt::format(", column {}", column);
    mFaults.push_back(place + ": " + text);
}

void Table::ThrowFaults() {
    if (mFaults.empty()) return;
    std::string all = fmt::format("{}", fmt::join(std::exchange(mFaults, {}), "\n"));
    throw TableError(all);
}
