#pragma once
// What all table holders are made of. A record lists its columns as FIELDS; the holder's file then holds only its
// lookups:
//
//   struct Static_Chapter_t { int Id = 0; std::string Name; FIELDS(Id, Name) };
//   class StaticChapter : public KeyedTable<Static_Chapter_t, &Static_Chapter_t::Id> {
//     public:
//       StaticChapter() : KeyedTable("Chapter") {}
//       const Static_Chapter_t* GetChapter(int id) const;
//   };
//   namespace StaticDataInterface { inline constexpr Holder<StaticChapter> Chapter; }
//
// and everyone asks StaticDataInterface::Chapter->GetChapter(3).

#include <algorithm>

#include "CSVReader.h"
#include "game.h"

// Stops the start: a table's content is wrong. It names every fault of the table.
struct TableError : std::runtime_error {
    using runtime_error::runtime_error;
};

class Table {
  public:
    explicit Table(std::string name) : mName(std::move(name)) {}
    virtual ~Table() = default;
    const std::string& Name() const { return mName; }

  protected:
    // From the folder of the player's test group, else from the common one; "" when there is neither.
    virtual std::string ReadText() const;
    // The column of each field, in the order of the record's list.
    std::vector<int> FindColumns(const CSVReader& reader, const std::vector<std::string_view>& fields);
    void Fault(int line, std::string_view column, const std::string& text);
    void ThrowFaults();

    // Calls add(record, line in the file) for every row.
    template <class Record, class F>
    void ReadRows(F&& add) {
        std::string text = ReadText();
        CSVReader reader;
        reader.LoadCSVFile(text);
        std::vector<std::string_view> fields;
        Record sample;
        Fields::Each(sample, [&](std::string_view name, auto&) { fields.push_back(name); });
        std::vector<int> columns = FindColumns(reader, fields);
        while (reader.NextRow()) {
            auto& cells = reader.GetRow();
            const int* column = columns.data();
            Record record;
            // Whatever is no number counts as 0, as the game's authors are used to.
            Fields::Each(record, [&](std::string_view, auto& field) { ParseText(cells[*column++], field); });
            add(std::move(record), reader.GetLine());
        }
        ThrowFaults();
    }

  private:
    std::string mName;
    std::vector<std::string> mFaults;
};

// The rows in the order of the file, and what most lookups ask of them.
template <class Record>
class RowTable : public Table {
  public:
    using Row = Record;
    using Table::Table;
    RowTable(const RowTable&) = delete;

    int GetCount() const { return int(mRows.size()); }
    const std::vector<const Record*>& Rows() const { return mRows; }
    // Null when there is none.
    const Record* FirstRow() const { return mRows.empty() ? nullptr : mRows.front(); }
    const Record* LastRow() const { return mRows.empty() ? nullptr : mRows.back(); }

    // Where([&](auto& row) { return row.Star == 1; })
    template <class F>
    std::vector<const Record*> Where(F&& fits) const {
        std::vector<const Record*> found;
        for (auto* row : mRows)
            if (fits(*row)) found.push_back(row);
        return found;
    }
    template <class F>
    const Record* FirstWhere(F&& fits) const {
        for (auto* row : mRows)
            if (fits(*row)) return row;
        return nullptr;
    }
    template <class F>
    const Record* LastWhere(F&& fits) const {
        for (size_t i = mRows.size(); i-- > 0;)
            if (fits(*mRows[i])) return mRows[i];
        return nullptr;
    }

    // The values of a column, as a draw by weight takes them.
    template <class T>
    static std::vector<T> Column(const std::vector<const Record*>& rows, T Record::*column) {
        std::vector<T> values;
        for (auto* row : rows) values.push_back(row->*column);
        return values;
    }
    // The values that a column has in these rows, each once, in the order in which they first come.
    template <class T>
    static std::vector<T> Distinct(const std::vector<const Record*>& rows, T Record::*column) {
        std::vector<T> values;
        for (auto* row : rows)
            if (std::ranges::find(values, row->*column) == values.end()) values.push_back(row->*column);
        return values;
    }

  protected:
    // Fills what the holder works out of its rows.
    virtual void Derive() {}
    std::vector<const Record*> mRows;
};

// Rows by the value of one column.
template <class Record, auto KeyField>
class KeyedTable : public RowTable<Record> {
  public:
    using Key = std::remove_cvref_t<decltype(std::declval<Record>().*KeyField)>;
    using RowTable<Record>::RowTable;

    bool Init() {
        this->mRows.clear();
        mDatas.clear();
        this->template ReadRows<Record>([this](Record record, int line) {
            Key key = record.*KeyField;
            if (!mDatas.Add(key, std::move(record)))
                this->Fault(line, "", "the key is taken: " + fmt::format("{}", key));
        });
        for (auto& [key, record] : mDatas) this->mRows.push_back(&record);
        this->Derive();
        return true;
    }
    // Null when there is none.
    const Record* Find(typename OrderedMap<Key, Record>::Key key) const { return mDatas.Find(key); }
    const OrderedMap<Key, Record>& All() const { return mDatas; }
    // In a table of levels this is the highest level. The key's zero value without rows.
    Key LastKey() const { return this->LastRow() ? this->LastRow()->*KeyField : Key{}; }

  protected:
    OrderedMap<Key, Record> mDatas;
};

// Rows without a key of their own.
template <class Record>
class ListTable : public RowTable<Record> {
  public:
    using RowTable<Record>::RowTable;

    bool Init() {
        this->mRows.clear();
        mDatas.clear();
        this->template ReadRows<Record>([this](Record record, int) { mDatas.push_back(std::move(record)); });
        for (auto& record : mDatas) this->mRows.push_back(&record);
        this->Derive();
        return true;
    }
    const std::vector<Record>& All() const { return mDatas; }

  protected:
    std::vector<Record> mDatas;
};

namespace StaticDataInterface {

// Stands for the one holder of a table, which is made empty when first asked for.
template <class T>
struct Holder {
    T* operator->() const { return &**this; }
    T& operator*() const {
        struct Held : Singleton<Held> {
            T holder;
        };
        return Held::Instance().holder;
    }
};

}  // namespace StaticDataInterface
