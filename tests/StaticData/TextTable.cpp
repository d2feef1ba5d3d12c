/*
 * Writes a table as file text: three head lines with the column names in the second, then the
 * rows, each filled up with empty cells.
 */
#include "TextTable.h"

std::string TableText(const std::vector<std::string>& lines, const TableColumns& columns) {
    std::string text = "-\n" + lines[0], others;
    for (auto& column : columns) {
        // The bars around both make only whole names match, so ID is not found inside HeroTypeID.
        if (("|" + lines[0] + "|").find(fmt::format("|{}|", column.name)) != std::string::npos) continue;
        text += fmt::format("|{}", column.name);
        // One bar for each added column keeps the rows as long as the head line; shorter rows
        // would be dropped.
        others += "|";
    }
    text += "\n-\n";
    for (size_t i = 1; i < lines.size(); ++i) text += lines[i] + others + "\n";
    return text;
}
