#pragma once
// The text of one table: cells between '|', one row to a line. Of the lines that are not empty the second names the
// columns; the first and the third are for people.

#include <string_view>
#include <vector>

class CSVReader {
  public:
    // False when there is no table in it. The text must outlive the reader: cells are parts of it. So must the name,
    // which messages give.
    bool LoadCSVFile(std::string_view text, std::string_view name);
    // Goes on to the next row; false after the last.
    bool NextRow();

    // The cells of the row, as many as there are columns.
    const std::vector<std::string_view>& GetRow() const { return mCells; }
    int GetLine() const { return mLine; }  // in the file, from 1
    const std::vector<std::string_view>& Columns() const { return mNameStr; }
    // Its position, or -1.
    int FindColumn(std::string_view name) const;

  private:
    // The next line that is not empty; "" after the last.
    std::string_view NextLine();

    std::string_view mName, mRest;
    int mLine = 0;
    std::vector<std::string_view> mNameStr;
    std::vector<std::string_view> mCells;
};
