#pragma once
// A table filled from a few lines: the columns that a test cares about, then its rows. All other cells are empty.

#include "StaticData/Table.h"

// As a file of the content folder.
std::string TableText(const std::vector<std::string>& lines, const TableColumns& columns);
template <class Record>
std::string TableText(const std::vector<std::string>& lines) {
    return TableText(lines, TableColumns::Of<Record>());
}

template <class Holder>
class TextTable : public Holder {
  public:
    TextTable(std::initializer_list<std::string> lines) : TextTable(std::vector<std::string>(lines)) {}
    explicit TextTable(const std::vector<std::string>& lines) : mText(TableText<typename Holder::Row>(lines)) {
        Holder::Init();
    }

  private:
    std::string ReadText() const override { return mText; }
    std::string mText;
};
