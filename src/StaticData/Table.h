#pragma once
// What all table holders are made of. A record lists its columns as FIELDS; the holder's file then holds only its
// lookups:
//
//   struct Static_Chapter_t { int Id = 0; std::string Name; FIELDS(Id, Name) };
//   class StaticChapter : public KeyedTable<"Chapter", &Static_Chapter_t::Id> {
//     public:
//       const Static_Chapter_t* GetChapter(int id) const;
//   };
//   namespace StaticDataInterface { inline constexpr Holder<StaticChapter> Chapter; }
//
// AllTables.h names it, and everyone asks StaticDataInterface::Chapter->GetChapter(3).

#include <algorithm>

#include "CSVReader.h"
#include "Prelude.h"

// A field of a record as a column of its table: where the record keeps it, and how its cell is read.
struct TableColumn {
    std::string_view name;
    size_t offset;
    const std::type_info* type;
    bool (*parse)(std::string_view cell, void* field);
};
class TableColumns : public std::vector<TableColumn> {
  public:
    template <class Record>
    static TableColumns Of() {
        TableColumns columns;
        Record sample;
        columns.mRecord = reinterpret_cast<char*>(&sample);
        Fields::Each(sample, columns);
        return columns;
    }
    template <class Field>
    void operator()(std::string_view name, Field& field) {
        push_back({name, size_t(reinterpret_cast<char*>(&field) - mRecord), &typeid(Field),
                   [](std::string_view cell, void* out) { return ParseText(cell, *static_cast<Field*>(out)); }});
    }

  private:
    char* mRecord = nullptr;
};

// Stops the start: a table's content is wrong. It names every fault of the table.
struct TableError : std::runtime_error {
    using runtime_error::runtime_error;
};

class Table {
  public:
    explicit Table(std::string name) : mName(std::move(name)) {}
    virtual ~Table() = default;
    const std::string& Name() const { return mName; }
    // Reads the table, again if need be.
    bool Init() { return Read(), true; }

  protected:
    // From the folder of the player's test group, else from the common one; "" when there is neither.
    virtual std::string ReadText() const;
    // Reads all rows.
    virtual void Read() = 0;
    void Fault(int line, std::string_view column, const std::string& text);

    // Calls add(record, line in the file) for every row; the record may be moved away.
    template <class Record, class F>
    void ReadRows(F&& add) {
        RowReader rows(*this, TableColumns::Of<Record>());
        while (rows.Next()) {
            Record record;
            rows.Fill(&record);
            add(record, rows.Line());
        }
        ThrowFaults();
    }

  private:
    class RowReader {
      public:
        RowReader(Table& table, TableColumns columns);
        bool Next() { return mReader.NextRow(); }
        void Fill(void* record) const;
        int Line() const { return mReader.GetLine(); }

      private:
        std::string mText;
        CSVReader mReader;
        TableColumns mColumns;
        std::vector<int> mCells;  // where each column is in the file
    };
    // The place of each column in the file.
    std::vector<int> FindColumns(const CSVReader& reader, const TableColumns& columns);
    void ThrowFaults();

    std::string mName;
    std::vector<std::string> mFaults;
};

// A table's name, also that of its file. As a template argument it spares the tables a constructor, with which every
// file that includes them would compile all of the table.
template <size_t N>
struct TableName {
    char text[N];
    consteval TableName(const char (&name)[N]) { std::copy_n(name, N, text); }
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
    static std::vector<T> Column(const std::vector<const Record*>& rows, T Record::* column) {
        std::vector<T> values;
        for (auto* row : rows) values.push_back(row->*column);
        return values;
    }
    // The values that a column has in these rows, each once, in the order in which they first come.
    template <class T>
    static std::vector<T> Distinct(const std::vector<const Record*>& rows, T Record::* column) {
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

template <class Record, class Field>
Record RecordOf(Field Record::*);  // for decltype

// Rows by the value of one column.
template <TableName kName, auto KeyField>
class KeyedTable : public RowTable<decltype(RecordOf(KeyField))> {
    using Record = decltype(RecordOf(KeyField));

  public:
    using Key = std::remove_cvref_t<decltype(std::declval<Record>().*KeyField)>;
    KeyedTable() : RowTable<Record>(kName.text) {}

    // Null when there is none.
    const Record* Find(typename OrderedMap<Key, Record>::Key key) const { return mDatas.Find(key); }
    const OrderedMap<Key, Record>& All() const { return mDatas; }
    // In a table of levels this is the highest level. The key's zero value without rows.
    Key LastKey() const { return this->LastRow() ? this->LastRow()->*KeyField : Key{}; }

  protected:
    void Read() override {
        this->mRows.clear();
        mDatas.clear();
        this->template ReadRows<Record>([this](Record& record, int line) {
            Key key = record.*KeyField;
            if (!mDatas.Add(key, std::move(record)))
                this->Fault(line, "", "the key is taken: " + fmt::format("{}", key));
        });
        for (auto& [key, record] : mDatas) this->mRows.push_back(&record);
        this->Derive();
    }
    OrderedMap<Key, Record> mDatas;
};

// Rows without a key of their own.
template <TableName kName, class Record>
class ListTable : public RowTable<Record> {
  public:
    ListTable() : RowTable<Record>(kName.text) {}

    const std::vector<Record>& All() const { return mDatas; }

  protected:
    void Read() override {
        this->mRows.clear();
        mDatas.clear();
        this->template ReadRows<Record>([this](Record& record, int) { mDatas.push_back(std::move(record)); });
        for (auto& record : mDatas) this->mRows.push_back(&record);
        this->Derive();
    }
    std::vector<Record> mDatas;
};

namespace StaticDataInterface {

// Stands for the one holder of a table, which is made empty when first asked for. Holders are large, so only
// StaticDataInterface.cpp compiles them; "used" lets everyone link with them.
template <class T>
struct Holder {
    T* operator->() const { return &**this; }
    [[gnu::used]] T& operator*() const;
};

}  // namespace StaticDataInterface
