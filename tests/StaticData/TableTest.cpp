// How tables are read, what a broken one gets, and that the game's own are sound.

#include "MissingFields.h"
#include "SheetsTest.h"
#include "StaticData/AllTables.h"
#include "TestPackage.h"
#include "engine/assets/TextAsset.h"

namespace {

// ErrorOf makes the text the only Tips table of a short-lived package and fills the shared Tips
// from it again. The package is gone when ErrorOf returns, but the rows stay in Tips, so a test
// can look at them afterwards. Each Init replaces the rows of the one before.
class Tables : public EngineTest {
  protected:
    // The message that stops the start, or "".
    static std::string ErrorOf(const std::string& tips) {
        TestPackage package({{"CSV/Tips.csv", tips}});
        try {
            StaticDataInterface::Tips->Init();
            return "";
        } catch (const TableError& error) {
            return error.what();
        }
    }
};

TEST_F(Tables, AreReadLineByLine) {
    // The same two rows three times: with \n, with \r\n and with \r alone. The second text has its
    // columns in another order, one without a name, a blank line before the rows and no line end
    // after the last. The third has a column More that the record does not know.
    const char* texts[] = {
        "-\nId|Des\n-\n1|one\n2|two\n",
        "-\r\nDes||Id\r\n-\r\n\r\none|x|1\r\ntwo||2",
        "-\rId|Des|More\r-\r1|one|\r\r2|two|",
    };
    for (auto* text : texts) {
        EXPECT_EQ(ErrorOf(text), "");
        ASSERT_EQ(StaticDataInterface::Tips->GetCount(), 2) << text;
        EXPECT_EQ(StaticDataInterface::Tips->Find(2)->Des, "two") << text;
    }
    // A file that stops before its first row makes an empty table and no error, even when the line
    // with the column names is not there.
    for (auto* text : {"-\n", "-\nId|Des", "-\nId|Des\n-\n"}) {
        EXPECT_EQ(ErrorOf(text), "");
        EXPECT_EQ(StaticDataInterface::Tips->GetCount(), 0) << text;
    }
}

TEST_F(Tables, LeaveOutRowsOfAnotherLengthAndSaySo) {
    testing::internal::CaptureStdout();
    // Row "1" has one cell for two columns. It is dropped with a message on the standard output
    // instead of an exception, and the row after it is still read.
    EXPECT_EQ(ErrorOf("-\nId|Des\n-\n1\n2|two\n"), "");
    EXPECT_EQ(testing::internal::GetCapturedStdout(), "load csv file error: Tips, line 4 has 1 cells instead of 2\n");
    EXPECT_EQ(StaticDataInterface::Tips->GetCount(), 1);
}

TEST_F(Tables, NameAllTheirFaults) {
    EXPECT_EQ(ErrorOf("-\nId|Des\n-\n1|one\n2|two\n\n1|three\n2|four\n"),
              "Tips, line 7: the key is taken: 1\nTips, line 8: the key is taken: 2");
    // Column names are told apart by case: ID does not count as Id. Columns that stand there twice
    // are named first, then those that the record needs and does not find.
    EXPECT_EQ(ErrorOf("-\nID|Text|Text\n-\n1|one|one\n"),
              "Tips, column Text: the column stands there twice\n"
              "Tips, column Id: the column is missing\n"
              "Tips, column Des: the column is missing");
}

// The game leaves out rows with a cell too many or too few, and takes what is no number for 0. Its own tables have
// none.
class TableFiles : public SheetsTest {
  protected:
    template <class Record>
    void CheckFile(const std::string& table) {
        EXPECT_EQ(MissingFields<Record>(), "") << table;
        Record record;
        CheckFile(table, TableColumns::Of<Record>(), &record);
    }

  private:
    // Reads all rows into the same record.
    void CheckFile(const std::string& table, const TableColumns& columns, void* record) {
        std::string text = LoadAsset<TextAsset>("CSV/" + table)->text;
        auto lines = Split(text, '\n');
        auto names = Split(lines[1], '|');
        for (size_t i = 3; i + 1 < lines.size(); ++i) {
            SheetRow row{table, int(i) + 1, {}};
            auto cells = Split(lines[i], '|');
            if (cells.size() != names.size()) {
                // No cell can be matched to a column here, so the fault goes under the first
                // column's name and the cells are not looked at.
                Check(false, row, names[0], fmt::format("{} cells in {} columns", cells.size(), names.size()));
                continue;
            }
            for (auto& column : columns) {
                // Finds the cell by the column's name, as the file may order its columns in its
                // own way. This relies on the second line naming every column of the record.
                std::string_view cell = cells[size_t(std::ranges::find(names, column.name) - names.begin())];
                bool clean = column.parse(cell, static_cast<char*>(record) + column.offset);
                std::string value = CellText(column, record);
                // For whole numbers the parser's own verdict is not enough, so the value is
                // written out again and compared with the cell: "2.5" comes back as 2 and
                // "20000001" as 20000000, and both are faults.
                if (*column.type == typeid(int) || *column.type == typeid(int64_t)) clean = value == cell;
                Check(clean, row, column.name, fmt::format("\"{}\" is read as {}", cell, value));
            }
        }
    }
};

TEST_F(TableFiles, AreReadAsTheyAreWritten) {
    StaticDataInterface::EachTable([this]<class T>(T& table) {
        // Tables that offer no Rows() are passed over.
        if constexpr (requires { table.Rows(); }) {
            CheckFile<typename T::Row>(table.Name());
            std::string text = LoadAsset<TextAsset>("CSV/" + table.Name())->text;
            // Each line ends in \n and three lines stand before the rows, so two rows make five
            // line ends. A row that the loader dropped, or a blank line, breaks the sum.
            EXPECT_EQ(table.GetCount() + 3, std::ranges::count(text, '\n')) << table.Name();
        }
    });
    CheckFile<Static_TranslationText_t>("TranslationText");
    std::string faults = Faults();
    EXPECT_TRUE(faults.empty()) << faults;
}

// Shows that the check above can fail: one bad row for each kind of fault, so that an empty list
// of faults means something.
TEST_F(TableFiles, AreNamedWhenTheyAreNot) {
    std::string tips = "-\nId|Des\n-\n1|one|\n2.5|two\n20000001|three\n";
    TestPackage package({{"CSV/Tips.csv", tips}});
    CheckFile<Static_Tips_t>("Tips");
    EXPECT_EQ(Faults(),
              "Tips, line 4, column Id: 3 cells in 2 columns\n"
              "Tips, line 5, column Id: \"2.5\" is read as 2\n"
              "Tips, line 6, column Id: \"20000001\" is read as 20000000\n");
}

}  // namespace
