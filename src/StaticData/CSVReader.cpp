/*
 * Reads a table in a single pass without copying its text. LoadCSVFile has to come first: it takes
 * the column names, whose count NextRow then holds each row against. Both get their lines from
 * NextLine, which cuts them off the front of mRest, so there is no way back except loading again.
 */
#include "CSVReader.h"

#include <algorithm>
#include <cstdio>
#include <cstring>

namespace {
constexpr char mSeparator = '|';

void SplitLine(std::string_view line, std::vector<std::string_view>& cells) {
    cells.clear();
    const char* from = line.data();
    const char* end = from + line.size();
    // Each separator closes one cell, which may be empty.
    while (auto* at = static_cast<const char*>(std::memchr(from, mSeparator, size_t(end - from)))) {
        cells.emplace_back(from, size_t(at - from));
        from = at + 1;
    }
    // What follows the last separator is a cell even when it is empty: "a||" gives three.
    cells.emplace_back(from, size_t(end - from));
}
}  // namespace

bool CSVReader::LoadCSVFile(std::string_view text, std::string_view name) {
    mName = name;
    mRest = text;
    mLine = 0;
    mNameStr.clear();
    NextLine();
    std::string_view names = NextLine();
    if (names.empty()) return false;
    SplitLine(names, mNameStr);
    NextLine();
    return true;
}

bool CSVReader::NextRow() {
    for (std::string_view line = NextLine(); !line.empty(); line = NextLine()) {
        SplitLine(line, mCells);
        if (mCells.size() == mNameStr.size()) return true;
        // A row of the wrong width is reported and passed over; the loop goes on to the next.
        std::printf("load csv file error: %.*s, line %d has %zu cells instead of %zu\n", int(mName.size()),
                    mName.data(), mLine, mCells.size(), mNameStr.size());
    }
    return false;
}

std::string_view CSVReader::NextLine() {
    while (!mRest.empty()) {
        std::string_view line = mRest.substr(0, mRest.find('\n'));
        line = line.substr(0, line.find('\r'));  // that ends a line, too, alone or before a '\n'
        mRest.remove_prefix(line.size());
        mRest.remove_prefix(mRest.starts_with("\r\n") ? 2 : std::min<size_t>(1, mRest.size()));
        // Empty lines count as well, so that the number matches the file.
        ++mLine;
        if (!line.empty()) return line;
    }
    return {};
}

int CSVReader::FindColumn(std::string_view name) const {
    auto found = std::find(mNameStr.begin(), mNameStr.end(), name);
    return found == mNameStr.end() ? -1 : int(found - mNameStr.begin());
}
