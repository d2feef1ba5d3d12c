/*
 * Tests what lies over the game's screens: the waiting wheel, the pop-up question, toasts, the tip
 * in the middle and the loading screen. The fixture starts the game without entering it and lets
 * it run for half a second. Most requests go through DialogManager, and the results are read from
 * the object tree. Time matters throughout, as the overlays come, rise and vanish by themselves
 * while Run lets the seconds pass.
 */
#include "GameTest.h"
#include "engine/controls/Text.h"
#include "model/RunningManager.h"
#include "ui/DialogManager.h"
#include "ui/LoadingComponent.h"
#include "ui/TipComponent.h"

namespace {

class OverlaysTest : public GameTest {
  protected:
    OverlaysTest() {
        Start();
        Run(0.5f);
    }
    static DialogManager& Dialogs() { return DialogManager::Instance(); }
    // The toasts or tips that show, the oldest first.
    static std::vector<Object*> Shown(const std::string& name) {
        // Hidden children are passed over, so a toast or tip that is only kept inactive does not
        // count as shown.
        std::vector<Object*> shown;
        for (auto* child : Game::Find("TipComponent")->Children())
            if (child->IsActive() && child->name == name) shown.push_back(child);
        return shown;
    }
    // Appends to notes, which thus records which callbacks ran, in what order and how often. It
    // captures the fixture, so it must not outlive the test.
    Action<> Note(const std::string& text) {
        return Always([this, text] { notes += text; });
    }

    std::string notes;
};

TEST_F(OverlaysTest, TheWheelTurnsOnlyWhenItTakesLong) {
    static constexpr struct {
        // Two requests with their delays, how long to watch, and when the wheel should turn. The
        // first delay decides: {0.5, 0} turns at 0.5 although the second asks for 0. The 9 lies
        // beyond the 0.3 s watched, so no wheel is expected there.
        float first, second, until, shownAt;
    } cases[] = {{2, 2, 0.3f, 9}, {2, 0.5f, 3, 2}, {0, 2, 1, 0}, {0.5f, 0, 1, 0.5f}};
    for (auto& one : cases) {
        SCOPED_TRACE(testing::Message() << one.first << ", then " << one.second);
        Dialogs().AddLoadingCricle(one.first);
        Dialogs().AddLoadingCricle(one.second);
        float time = 0;
        for (; time < one.until; time += 0.1f) {
            EXPECT_TRUE(IsShown("LoadingCricleComponent/rootNode"));
            // Time grows in steps of 0.1 with rounding errors, so the sample right at the switch
            // may fall on either side and is not judged.
            bool isNear = std::abs(time - one.shownAt) <= 0.05f;
            EXPECT_TRUE(isNear || IsShown("LoadingCricleComponent/cricle") == (time > one.shownAt)) << time;
            Run(0.1f);
        }
        // One removal ends both requests. The 3 s afterwards are longer than any delay here, so a
        // timer that was left running would be noticed.
        Dialogs().RemoveLoadingCricle();
        for (int i = 0; i < 30; ++i) {
            EXPECT_FALSE(IsShown("LoadingCricleComponent/rootNode"));
            Run(0.1f);
        }
    }
}

TEST_F(OverlaysTest, ThePopUpAsksOneQuestion) {
    Dialogs().AddPopDialog("one", Note("1 "), Note("no "));
    Run(0.5f);
    // Replaces the open question without running either of its callbacks. With no callback for
    // "no", the cancel button is hidden.
    Dialogs().AddPopDialog("two", Note("2 "), nullptr);
    Run(0.5f);
    EXPECT_EQ(TextAt("PopComponent/content"), "two");
    EXPECT_FALSE(IsShown("PopComponent/cancel"));
    Press("PopComponent/ok");
    EXPECT_EQ(notes, "2 ");
    EXPECT_FALSE(IsShown("PopComponent/content"));

    // An answer may ask the next question.
    Dialogs().AddPopDialog("three", nullptr, Always([] { Dialogs().AddPopDialog("four", nullptr, nullptr); }));
    Run(0.5f);
    Press("PopComponent/cancel");
    Run(0.5f);
    // The new question was opened from inside the old one's callback, so closing the old one must
    // not take it away. Its missing callbacks must do no harm either.
    EXPECT_EQ(TextAt("PopComponent/content"), "four");
    EXPECT_FALSE(IsShown("PopComponent/cancel"));
    Press("PopComponent/ok");
    EXPECT_FALSE(IsShown("PopComponent/content"));
    EXPECT_EQ(notes, "2 ");
}

TEST_F(OverlaysTest, ToastsMakeRoomForEachOther) {
    for (auto* text : {"a", "b", "c"}) Dialogs().AddTipDialog(text);
    auto toasts = Shown("mTipPrefab");
    ASSERT_EQ(toasts.size(), 3u);
    float height = toasts[0]->AsPanel()->Size().y;
    EXPECT_GT(height, 50);
    // The newest toast starts at 200 and each older one is pushed up by one height, so "a" stands
    // at 200 + 2 heights. After 0.1 s all have risen by 35.
    for (int i = 0; i < 3; ++i) EXPECT_FLOAT_EQ(toasts[i]->Position().y, 200 + height * float(2 - i));
    EXPECT_EQ(toasts[0]->Find("TextTip")->Get<Text>()->GetText(), "a");
    Run(0.1f);
    for (int i = 0; i < 3; ++i) EXPECT_NEAR(toasts[i]->Position().y, 235 + height * float(2 - i), 0.1f);

    Run(0.4f);  // they have risen far enough for another one
    float before = toasts[2]->Position().y;
    Dialogs().AddTipDialog("d");
    EXPECT_EQ(toasts[2]->Position().y, before);
    // Each can be read for two seconds.
    Run(1.9f);
    // By now a, b and c are 2.4 s old and gone, while d has had 1.9 s and still shows.
    EXPECT_EQ(Shown("mTipPrefab").size(), 1u);
    Run(0.4f);
    EXPECT_TRUE(Shown("mTipPrefab").empty());
}

TEST_F(OverlaysTest, ToastsKeepOutOfALessonsLight) {
    // Sends one toast past the given light and returns the height where it starts and the last one
    // seen before it vanishes. An empty rectangle stands for no light.
    auto rises = [](Rect light) {
        TipComponent::Instance().MakeWay(light);
        Dialogs().AddTipDialog("a");
        float from = Shown("mTipPrefab")[0]->WorldPosition().y, to = from;
        while (!Shown("mTipPrefab").empty()) {
            to = Shown("mTipPrefab")[0]->WorldPosition().y;
            Run(0.05f);
        }
        return std::pair(from, to);
    };
    auto usual = rises({});
    // This light ends 200 below the toast's start and changes nothing. The next one begins right
    // at the start, so the toast has to finish lower; without a light the old path returns.
    EXPECT_EQ(rises({-100, usual.first - 400, 200, 200}), usual) << "far below";
    EXPECT_LT(rises({-100, usual.first, 200, 200}).second, usual.first);
    EXPECT_EQ(rises({}), usual);
}

TEST_F(OverlaysTest, TheSameToastShowsOnce) {
    for (auto* text : {"数量不足", "b", "数量不足", "数量不足"}) {
        Dialogs().AddTipDialog(text);
        Run(0.1f);
    }
    auto toasts = Shown("mTipPrefab");
    // The repeated text moves behind "b" instead of adding a second toast. It is sent in Chinese
    // and read in the language of the game.
    ASSERT_EQ(toasts.size(), 2u);
    EXPECT_EQ(toasts[1]->Find("TextTip")->Get<Text>()->GetText(), "Not enough");
}

TEST_F(OverlaysTest, NotesGoWithTheirLanguage) {
    Dialogs().AddTipDialog("数量不足");
    TipComponent::Instance().ShowTip("Not enough");
    RunningManager::SetVersionLanguage(RunningManager::LANGUAGE::TW);
    Run(0.1f);
    EXPECT_TRUE(Shown("mTipPrefab").empty());
    EXPECT_TRUE(Shown("mTip").empty());
}

TEST_F(OverlaysTest, ThereIsOneTipInTheMiddle) {
    Dialogs().ShowTip("a");
    Run(0.5f);
    Dialogs().ShowTip("b");
    // The second tip gets its own full time: "a" would be 1.8 s old by now, and "b" is gone after
    // 1.5 s.
    Run(1.3f);
    auto tips = Shown("mTip");
    ASSERT_EQ(tips.size(), 1u);
    EXPECT_EQ(tips[0]->Get<Text>()->GetText(), "b");
    EXPECT_FLOAT_EQ(tips[0]->Scale().x, 1);
    Run(0.2f);
    EXPECT_TRUE(Shown("mTip").empty());
}

TEST_F(OverlaysTest, TheLoadingScreenShowsHowFarItIs) {
    auto& loading = LoadingComponent::Instance();
    loading.ShowProgress(true);
    // The percentage is cut, not rounded, so 0.456 gives 45%. Sums are held between 0 and 1: 0.5 +
    // 2 gives 100% and -1 gives 0%.
    static constexpr struct {
        float set, add;
        const char* shown;
    } cases[] = {{0.456f, 0, "45%"}, {0.5f, 0.25f, "75%"}, {0.5f, 2, "100%"}, {-1, 0, "0%"}};
    for (auto& [set, add, shown] : cases) {
        loading.SetProgress(set);
        loading.AddProgress(add);
        EXPECT_EQ(TextAt("mProgress/percentText"), shown);
    }
    loading.ButtonClickEvent("enterGame");  // too early
    EXPECT_FALSE(IsShown("enterGame"));
    // Swaps the bar for the button and keeps the callback until the button is used. The notes then
    // hold "entered" once, so the early press did nothing.
    loading.LoadFinish(Note("entered"));
    EXPECT_TRUE(IsShown("enterGame"));
    EXPECT_FALSE(IsShown("mProgress"));
    loading.ButtonClickEvent("enterGame");
    EXPECT_EQ(notes, "entered");
    loading.Hide();
    EXPECT_FALSE(IsShown("mRootNode"));
}

}  // namespace
