#include "CSVReader.h"

#include <algorithm>
#include <cstdio>
#include <cstring>

namespace {
constexpr char mSeparator = '|';

void SplitLine(std::string_view line, std::vector<std::string_view>& cells) {
    const char* from = line.data();
    const char* end = from + line.size();
    while (auto* at = static_cast<const char*>(std::memchr(from, mSeparator, size_t(end - from)))) {
        cells.emplace_back(from, size_t(at - from));
        from = at + 1;
    }
    cells.emplace_back(from, size_t(end - from));
}
}  // namespace

bool CSVReader::LoadCSVFile(std::string_view text) {
    int lineInFile = 0, filled = 0;
    while (!text.empty()) {
        ++lineInFile;
        size_t end = text.find('\n');
        std::string_view line = text.substr(0, end);
        text.remove_prefix(end == text.npos ? text.size() : end + 1);
        if (line.ends_with('\r')) line.remove_suffix(1);
        if (line.empty()) continue;
        int number = filled++;
        if (number == 1) SplitLine(line, mNameStr);
        if (number < 3) continue;
        size_t before = mCells.size();
        SplitLine(line, mCells);
        if (mCells.size() - before == mNameStr.size()) {
            mLines.push_back(lineInFile);
        } else {
            std::printf("load csv file error: line %d has %zu cells instead of %zu\n", lineInFile, mCells.size() - before,
                        mNameStr.size());
            mCells.resize(before);
        }
    }
    return filled > 1;
}

int CSVReader::FindColumn(std::string_view name) const {
    auto found = std::find(mNameStr.begin(), mNameStr.end(), name);
    return found == mNameStr.end() ? -1 : int(found - mNameStr.begin());
}
