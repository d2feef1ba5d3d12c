/*
 * Tests a scrolling list that shows many rows with few views by handing views that have left the
 * visible part to rows that enter it. CrateList plays the owner of the data: it answers the
 * control's questions about sizes and counts, makes views on request and notes which row each view
 * is told to show. Make builds the list, ScrollTo moves it, and ExpectWhole compares the views
 * with an independent calculation of what should be visible. The tests change the count in
 * CrateList first and then tell the control to refresh.
 */
#include "ui/ReuseScrollRectCtrl.h"

#include "engine/controls/ScrollView.h"
#include "engine/object/Register.h"
#include "engine/object/TemplateTest.h"

namespace {

// Rows of 100 x 50, 10 apart. It notes what its views are told.
class CrateList : public Component, public IReuseScrollRect {
  public:
    // What the control is told when it asks; a change here has no effect on the views until it
    // asks again.
    int count = 0, eachLine = 1, bottomSpace = 0;
    std::vector<Ref<Object>> views;
    std::vector<int> shows;  // by view
    // Pairs of view and row, in the order of the calls. Tests clear it to count only what follows.
    std::vector<std::pair<int, int>> told;

    Vec2 GetItemSize() override { return {100, 50}; }
    Vec2 GetItemGap() override { return {10, 10}; }
    int GetAllDataCount() override { return count; }
    int GetEachLineCount() override { return eachLine; }
    int GetBottomSpace() override { return bottomSpace; }
    // Adds to the views made before and returns the new ones alone. The index that UpdateItem
    // receives is the place in views, so the order must not change.
    std::vector<Ref<Object>> CreateUIItems(int more) override {
        std::vector<Ref<Object>> made;
        for (int i = 0; i < more; ++i) {
            made.push_back(Object::Make("crate", object->GetBelow<ScrollView>()->content.get()));
            made.back()->Add<Panel>()->SetSize({100, 50});
        }
        views.insert(views.end(), made.begin(), made.end());
        // -1 marks a view that has not been told any row yet.
        shows.resize(views.size(), -1);
        return made;
    }
    void UpdateItem(int item, int data) override {
        shows.at(item) = data;
        told.emplace_back(item, data);
    }
};
COMPONENT(CrateList)

class ReuseScrollRectCtrlTest : public TemplateTest {
  protected:
    void Make(int count, int eachLine, Vec2 view, const std::string& attributes = "") {
        Object* canvas = Build("<Canvas><CrateList><ScrollView components='ReuseScrollRectCtrl' size='" + ToText(view) +
                               "' " + attributes + "><Panel/></ScrollView></CrateList></Canvas>");
        crates = canvas->GetBelow<CrateList>();
        scroll = canvas->GetBelow<ScrollView>();
        control = canvas->GetBelow<ReuseScrollRectCtrl>();
        // The counts must be set before InitComponent, which lays out the first rows and asks for
        // views.
        crates->count = count;
        crates->eachLine = eachLine;
        control->InitComponent(crates.get());
    }
    // Scrolls so many units from the start.
    void ScrollTo(float way) {
        Vec2 range = scroll->content->AsPanel()->Size() - scroll->ViewSize();
        // Vertically 1 is the top and 0 the bottom, so the way is subtracted: with content of 180
        // in a view of 150, a way of 15 gives 1 - 15 / 30 = 0.5. Content that fits leaves no range
        // to divide by and stays at its start.
        scroll->SetNormalisedPosition({range.x > 0 ? way / range.x : 0, range.y > 0 ? 1 - way / range.y : 1});
    }
    // Whatever can be seen is there once, in its place, and nothing else is.
    void ExpectWhole() {
        Vec2 view = scroll->ViewSize(), at = scroll->content->Position();
        // Works out from the content's position how far it is scrolled. That position is measured
        // from the middle of the view, so half the view is taken off; y grows upwards, so
        // scrolling down raises the content.
        Vec2 pushed{-view.x / 2 - at.x, at.y - view.y / 2};
        // Lines are centred: four crates take 4 * 110 - 10 = 430, which leaves 35 on each side in
        // a view of 500.
        float left = (view.x - (float(crates->eachLine) * 110 - 10)) / 2;
        std::vector<int> seen(crates->count, 0);
        for (size_t i = 0; i < crates->views.size(); ++i) {
            if (!crates->views[i]->IsActive()) continue;
            int data = crates->shows[i];
            ASSERT_LT(data, crates->count);
            ++seen[data];
            Vec2 place = crates->views[i]->Position();
            if (scroll->horizontal)
                EXPECT_NEAR(place.x, float(data) * 110 + 50, 0.01f) << data;
            else {
                EXPECT_NEAR(place.x, left + float(data % crates->eachLine) * 110 + 50, 0.01f) << data;
                EXPECT_NEAR(place.y, -float(data / crates->eachLine) * 60 - 25, 0.01f) << data;
            }
        }
        for (int data = 0; data < crates->count; ++data) {
            float from =
                scroll->horizontal ? float(data) * 110 - pushed.x : float(data / crates->eachLine) * 60 - pushed.y;
            // Visible means that the end lies past the start of the view and the beginning before
            // its end; merely touching doesn't count. Rows outside may have a view in reserve, but
            // not two.
            bool visible = from + (scroll->horizontal ? 100 : 50) > 0 && from < (scroll->horizontal ? view.x : view.y);
            if (visible)
                EXPECT_EQ(seen[data], 1) << data;
            else
                EXPECT_LE(seen[data], 1) << data;
        }
    }

    Ref<CrateList> crates;
    Ref<ScrollView> scroll;
    Ref<ReuseScrollRectCtrl> control;
};

TEST_F(ReuseScrollRectCtrlTest, AShortListHasAViewForEachRowAndNeverReusesThem) {
    Make(10, 4, {500, 150});
    // Ten crates in lines of four make three lines of 60 each, the gap after the last one
    // included.
    EXPECT_EQ(scroll->content->AsPanel()->Size().y, 180);
    EXPECT_EQ(crates->views.size(), 10u);
    crates->told.clear();
    for (float way : {30.f, 0.f, 15.f}) ScrollTo(way);
    EXPECT_TRUE(crates->told.empty());
    ExpectWhole();
}

TEST_F(ReuseScrollRectCtrlTest, ViewsGoRoundInOrder) {
    Make(22, 4, {500, 60});
    ASSERT_EQ(crates->views.size(), 12u);
    ExpectWhole();
    static const struct {
        float way;
        std::vector<int> shows;  // by view
    } cases[] = {
        {60 * 1.9f, {12, 13, 14, 15, 4, 5, 6, 7, 8, 9, 10, 11}},
        {60 * 5, {12, 13, 14, 15, 16, 17, 18, 19, 20, 21, 10, 11}},
        {60 * 3.4f, {12, 13, 14, 15, 16, 17, 18, 19, 8, 9, 10, 11}},  // the last line's views fill the first one's gap
        {0, {0, 1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11}},
    };
    for (auto& one : cases) {
        SCOPED_TRACE(one.way);
        ScrollTo(one.way);
        EXPECT_EQ(crates->shows, one.shows);
        ExpectWhole();
    }
}

TEST_F(ReuseScrollRectCtrlTest, GoesSideways) {
    Make(30, 1, {440, 60}, "horizontal='true' vertical='false'");
    ASSERT_EQ(crates->views.size(), 6u);
    ScrollTo(1100);
    // At 1100 rows 10 to 13 fill the view of 440, and one more is ready on each side. They are
    // sorted because only the set matters here, not which view holds which row.
    auto shown = crates->shows;
    std::sort(shown.begin(), shown.end());
    EXPECT_EQ(shown, (std::vector<int>{9, 10, 11, 12, 13, 14}));
    ExpectWhole();
    ScrollTo(110 * 26);
    ExpectWhole();
    ScrollTo(0);
    ExpectWhole();
}

TEST_F(ReuseScrollRectCtrlTest, AJumpTellsEachViewOnce) {
    Make(10000, 1, {500, 600});
    EXPECT_EQ(crates->views.size(), 12u);
    for (float way : {10000 * 60 - 600.f, 0.f, 300000.f}) {
        // The view holds ten rows, and two more are kept ready. However far the jump, the rows in
        // between must not be told to any view.
        crates->told.clear();
        ScrollTo(way);
        EXPECT_EQ(crates->told.size(), 12u);
        ExpectWhole();
    }
    // One line further only one row is new.
    crates->told.clear();
    ScrollTo(300060);
    EXPECT_EQ(crates->told.size(), 1u);
}

TEST_F(ReuseScrollRectCtrlTest, FollowsItsDataWhileItIsScrolled) {
    Make(10, 1, {500, 420});
    EXPECT_EQ(crates->views.size(), 9u);
    static constexpr struct {
        // The way is scrolled while the old count still holds. In {150, 9000} the list of 200 rows
        // stands at 9000, which is the full length of 150 rows, so it has to slide back. Views are
        // neither dropped nor added as the count changes.
        int count;
        float wayBefore;
        size_t views;
    } cases[] = {{7, 180, 9}, {200, 0, 9}, {150, 9000, 9}, {3, 8000, 9}, {0, 0, 9}, {40, 0, 9}};
    for (auto& one : cases) {
        SCOPED_TRACE(one.count);
        ScrollTo(one.wayBefore);
        crates->count = one.count;
        control->RefreshScroll(-1);
        Run(1);  // it slides back when there is less now
        EXPECT_EQ(crates->views.size(), one.views);
        ExpectWhole();
    }
}

TEST_F(ReuseScrollRectCtrlTest, NewViewsFitInWhereverItIsScrolledTo) {
    Make(5, 1, {500, 180});
    EXPECT_EQ(crates->views.size(), 5u);
    Make(4, 1, {500, 180});
    // Four views stand at the end of their short list when the count jumps to 50. The fifth view
    // must join them in the right place of the round, which the scrolling afterwards would reveal.
    ScrollTo(60);
    crates->count = 50;
    control->RefreshScroll(-1);
    EXPECT_EQ(crates->views.size(), 5u);
    ExpectWhole();
    for (float way : {700.f, 2820.f, 400.f, 0.f}) {
        ScrollTo(way);
        ExpectWhole();
    }
}

TEST_F(ReuseScrollRectCtrlTest, TellsOnlyWhatHasChanged) {
    Make(10, 1, {500, 600});
    static const struct {
        // All ten rows are visible, so view and row have the same number. Starting at 8 tells the
        // last two; starting at 10, past the end, tells none.
        int from;
        std::vector<std::pair<int, int>> told;
    } cases[] = {{8, {{8, 8}, {9, 9}}}, {10, {}}};
    for (auto& one : cases) {
        crates->told.clear();
        control->RefreshScroll(one.from);
        EXPECT_EQ(crates->told, one.told);
    }
    control->RefreshOneItem(4);
    // There is no row 77, so the call is ignored.
    control->RefreshOneItem(77);
    EXPECT_EQ(crates->told, (std::vector<std::pair<int, int>>{{4, 4}}));
}

TEST_F(ReuseScrollRectCtrlTest, GoesOneWayOnly) {
    // The first attribute allows both directions, the second neither. Each list logs that only up
    // and down or left and right is supported, and makes no views.
    for (auto* attributes : {"horizontal='true'", "vertical='false'"}) {
        Make(10, 1, {500, 600}, attributes);
        EXPECT_TRUE(crates->views.empty());
    }
    EXPECT_EQ(CountInLog("该组件暂时只支持上下或者左右滑动"), 2);
}

TEST_F(ReuseScrollRectCtrlTest, GivesItsViewsBackAtTheEnd) {
    Make(10, 1, {500, 600});
    int given = 0;
    // Runs once for each view, so that their owner can take them back before they are lost with
    // the list.
    control->OnDestroyAction = Always([&](Object*) { ++given; });
    Destroy(scroll->object);
    Run(0.1f);
    EXPECT_EQ(given, 10);
}

}  // namespace
