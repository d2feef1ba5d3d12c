#pragma once
// A table filled from a few lines: the columns that a test cares about, then its rows. All other cells are empty.

#include "StaticData/Table.h"

// As a file of the content folder.
template <class Record>
std::string TableText(const std::vector<std::string>& lines) {
    std::string text = "-\n" + lines[0], others;
    Record row;
    Fields::Each(row, [&](std::string_view name, auto&) {
        if (("|" + lines[0] + "|").find(fmt::format("|{}|", name)) != std::string::npos) return;
        text += fmt::format("|{}", name);
        others += "|";
    });
    text += "\n-\n";
    for (size_t i = 1; i < lines.size(); ++i) text += lines[i] + others + "\n";
    return text;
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
