/*
 * Checks a list that shows names as rows in a scroll view. Make builds a page whose list member is
 * bound both to the scroll view and to the row template, and keeps the canvas that Shown reads, so
 * it has to run first. A test then hands names to the list and looks at the rows that result, by
 * name, number or place.
 */
#include "ui/RowList.h"

#include "engine/controls/Text.h"
#include "engine/object/Register.h"
#include "engine/object/TemplateTest.h"

namespace {

class RowListTestRow : public Component {
  public:
    void Show(const std::string& name) { mName->SetText(name); }
    FIELDS(mName)

  private:
    Ref<Text> mName;
};
COMPONENT(RowListTestRow)

class RowListTestPage : public Component {
  public:
    RowList<RowListTestRow> mRows;
    FIELDS(mRows)
};
COMPONENT(RowListTestPage)

class RowListTest : public TemplateTest {
  protected:
    // Rows of 100 x 50 in a view of 500 x 200.
    RowListTestPage* Make(const std::string& rowSize) {
        canvas = Build(
            "<Canvas><RowListTestPage><ScrollView bind='mRows' size='500 200'><Template bind='mRows'>"
            "<RowListTestRow size='" +
            rowSize +
            "'><Text bind='mName'/></RowListTestRow>"
            "</Template></ScrollView></RowListTestPage></Canvas>");
        return canvas->GetBelow<RowListTestPage>();
    }
    std::string Shown() const {
        std::string names;
        for (auto* row : canvas->GetAllBelow<RowListTestRow>())
            if (row->object->IsActiveInTree()) names += row->object->GetBelow<Text>()->GetText();
        return names;
    }

    Object* canvas = nullptr;
};

TEST_F(RowListTest, ShowsWhatItIsGivenWithAsFewRowsAsItNeeds) {
    auto* page = Make("400 50");
    static const struct {
        std::vector<std::string> rows;
        const char* shown;
    } cases[] = {
        {{}, ""}, {{"a", "b"}, "ab"}, {{"c"}, "c"}, {{"a", "b", "c", "d", "e", "f", "g", "h"}, "abcdef"}, {{}, ""}};
    for (auto& one : cases) {
        page->mRows.Show(one.rows);
        Run(0.1f);
        EXPECT_EQ(Shown(), one.shown);
    }
    // The last list was empty, yet six rows are left: they are hidden and used again, not
    // destroyed.
    EXPECT_EQ(canvas->GetAllBelow<RowListTestRow>().size(), 6u);
}

TEST_F(RowListTest, NarrowRowsStandBesideEachOther) {
    // Three rows fit beside each other, 3 * 150 + 2 * 12 = 474 of 500, so the fourth starts the
    // next line.
    auto* page = Make("150 50");
    page->mRows.Show({"a", "b", "c", "d"});
    auto rows = canvas->GetAllBelow<RowListTestRow>();
    ASSERT_EQ(rows.size(), 4u);
    auto place = [&](size_t i) { return rows[i]->object->Position(); };
    EXPECT_EQ(place(2).y, place(0).y);
    EXPECT_EQ(place(1).x - place(0).x, 162);
    EXPECT_EQ(place(0).y - place(3).y, 62);
}

TEST_F(RowListTest, EndsWithItsLastRow) {
    // Four rows and three gaps fill the view exactly: 4 * 41 + 3 * 12 = 200. A gap after the last
    // row would make it 212.
    auto* page = Make("400 41");
    page->mRows.Show({"a", "b", "c", "d"});
    auto* view = canvas->GetBelow<ScrollView>();
    EXPECT_EQ(view->content->AsPanel()->Size().y, view->ViewSize().y);  // nothing to scroll
}

TEST_F(RowListTest, AListOnAHiddenPageFillsWhenItIsSeen) {
    auto* page = Make("400 50");
    page->SetActive(false);
    // The names arrive while the page is off and are not given again, so the list has to keep
    // them.
    page->mRows.Show({"a", "b", "c", "d", "e", "f", "g", "h"});
    page->SetActive(true);
    Run(0.1f);
    EXPECT_EQ(Shown(), "abcdef");
}

}  // namespace
