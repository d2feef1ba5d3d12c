#pragma once
// The text of one table: cells between '|', one row to a line. Of the lines that are not empty the second names the
// columns; the first and the third are for people.

#include <string>
#include <string_view>
#include <vector>

class CSVReader {
  public:
    // False when there is no table in it. The text must outlive the reader: cells are parts of it.
    bool LoadCSVFile(std::string_view text);

    int GetRowCount() const { return int(mLines.size()); }
    // The cells of a row, as many as there are columns.
    const std::string_view* GetRow(int iIndex) const { return mCells.data() + size_t(iIndex) * mNameStr.size(); }
    int LineOf(int iIndex) const { return mLines[iIndex]; }  // in the file, from 1
    const std::vector<std::string_view>& Columns() const { return mNameStr; }
    // Its position, or -1.
    int FindColumn(std::string_view name) const;

  private:
    std::vector<std::string_view> mNameStr;
    std::vector<std::string_view> mCells;
    std::vector<int> mLines;
};
