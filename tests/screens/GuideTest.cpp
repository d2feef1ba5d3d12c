/*
 * Plays short lessons on a throwaway screen and checks which step the guide shows, what ends it
 * and what progress the player keeps. Each test hands table rows and step markup to Open, which
 * packs them into a package, reads the guide table again and puts the screen on a canvas of its
 * own. Taps go in through Input at a pixel, so whatever lies on top there gets them. The buttons
 * of the screen append to one static string, which the tests compare and clear.
 */
#include "StaticData/TextTable.h"
#include "TestPackage.h"
#include "core/AudioManager.h"
#include "core/GameSettings.h"
#include "core/MessageManager.h"
#include "core/Routes.h"
#include "core/TextLanguage.h"
#include "engine/controls/Canvas.h"
#include "engine/controls/Text.h"
#include "engine/draw/Painter.h"
#include "engine/input/Reach.h"
#include "engine/object/Prefab.h"
#include "engine/object/Register.h"
#include "model/PlayerTest.h"
#include "screens/guide/GuidanceCut.h"
#include "screens/guide/GuideManager.h"
#include "ui/PopComponent.h"

namespace {

// A screen with lessons. It notes what happens on it.
class LessonScreen : public Component {
  public:
    // Static, so that tests can read it without a pointer to the screen and after the screen is
    // gone. Two screens that are open together write into the same string.
    static inline std::string notes;
    // The blank ends each note, so one tap on the left button reads "left " and two would read
    // "left left ".
    void Note(const std::string& what) { notes += what + " "; }
    HANDLERS(Note)
};
COMPONENT(LessonScreen)

struct ShadowPainter : Painter {
    // The highest alpha painted so far, from 0 to 255. It can't fall again, so every measurement
    // needs a fresh painter.
    int darkest = 0;
    // A shade may arrive as triangles or as a filled rectangle, and both feed the same maximum.
    // Pictures, texts and clips are ignored below, because they say nothing about the shade.
    void Triangles(const std::vector<Corner>& corners, const Matrix&, const Picture*) override {
        for (auto& corner : corners) darkest = std::max(darkest, int(corner.colour.a));
    }
    void Fill(Rect, const Matrix&, Colour colour) override { darkest = std::max(darkest, int(colour.a)); }
    void Draw(const Picture&, Rect, Rect, const Matrix&, Colour) override {}
    void Draw(const TextBlock&, Vec2, const Matrix&, float) override {}
    void BeginClip(Rect, const Matrix&) override {}
    void EndClip() override {}
};

class GuideTest : public PlayerTest {
  protected:
    // The switch and the notes outlive a test. Without this, the test that turns lessons off would
    // turn them off for those after it, too.
    GuideTest() {
        GameSettings::Instance().GAME_GUIDE_OFF = false;
        LessonScreen::notes = "";
    }

    // The order decides what covers what: screens open on 1, the guide stands on 5, and a test
    // uses 9 for what has to lie over the guide.
    static Object* MakeCanvas(int order) {
        auto* canvas = Object::Make("Canvas")->Add<Canvas>();
        canvas->order = order;
        return canvas->object;
    }
    static GuideManager& Guide() { return GuideManager::Instance(); }
    // The pair is (0, 0) while no progress is stored. That holds during the first step of a group,
    // too.
    static std::pair<int, int> Progress() { return {User().mGuideGroupID, User().mGuideIndexID}; }
    static bool IsFinished(int group) { return std::ranges::count(User().mFinishedGuideGroupList, group) > 0; }

    // The table has these rows, and a screen opens that has these steps.
    Object* Open(const std::vector<std::string>& rows, const std::string& steps) {
        std::vector<std::string> lines = {
            "GuideID|ID|Index|IsBegin|Tip|RequireStage|OpenMod|RequireGuideGroupID|SkipGuideGroupID"};
        // Fills each row up to nine columns. "a|1|1" has two bars and gets six more; the row of
        // "wait" has all eight and gets none. More than eight would make the length negative, so a
        // row must not have them.
        for (auto row : rows) lines.push_back(row + std::string(8 - std::ranges::count(row, '|'), '|'));
        path = fmt::format("Screen{}.prefab", ++screens);  // templates are read once
        package.emplace(std::map<std::string, std::string>{
            {"CSV/Guide.csv", TableText<Static_Guide_t>(lines)},
            {"Audio.prefab", "<AudioManager><AudioSource bind='mBgmAudioSource'/></AudioManager>"},
            {path, R"xml(<LessonScreen size="1080 1920" touch="false">
                <Panel name="left" size="100 40" at="-300 0" click="Note(left)"/>
                <Panel name="right" size="100 40" at="300 0" click="Note(right)"/>
                <GuideCtrl touch="false"><mGuideList>)xml" +
                       steps + "</mGuideList></GuideCtrl></LessonScreen>"}});
        // Has to follow the new package, from which the table is read, and to precede the screen,
        // whose steps look for their rows by mGuideID.
        StaticDataInterface::Guide->Init();
        // The sound manager of an earlier Open is used again, as tests call Open in loops.
        if (!AudioManager::Exists()) Instantiate(LoadAsset<Prefab>("Audio.prefab"));
        Object* screen = Reopen();
        AudioManager::Instance().mSoundEnable = false;
        return screen;
    }
    // Opens the screen of the last Open once more and leaves table and progress alone, as when a
    // player comes back. Needs an Open before it, which sets the path. The short run lets the
    // first step begin.
    Object* Reopen(int order = 1) const {
        Object* screen = Instantiate(LoadAsset<Prefab>(path), MakeCanvas(order));
        Run(0.1f);
        return screen;
    }
    // As a finger does it. False when something lies over that control.
    static bool Tap(const std::string& path, Vec2 drag = {}) {
        Object* control = FindShown(path);
        // A control that is missing or hidden counts as out of reach, so a false result doesn't
        // tell which of the two it was.
        if (!control || !IsReachable(*control)) return false;
        TapAt(Input::PixelOf(*control), drag);
        return true;
    }
    // Presses whatever is at that pixel, without asking whether a control can be reached. The
    // finger lifts at pixel plus drag, and both are in pixels of the window.
    static void TapAt(Vec2 pixel, Vec2 drag = {}) {
        Input::Instance().Press(0, pixel);
        Run(0.02f);
        if (drag != Vec2()) Input::Instance().Move(0, pixel + drag);
        Input::Instance().Release(0, pixel + drag);
        Run(0.05f);
    }

    // The real one, with its pictures.
    Object* guide = Instantiate(LoadAsset<Prefab>("Common/Overlay/GuideManager.prefab"), MakeCanvas(5));
    // Still empty while the guide above is built, which therefore comes from the game's own files.
    // Each Open replaces the former package.
    std::optional<TestPackage> package;
    std::string path;
    int screens = 0;
};

// Seven steps of one group, each with another way to end: a tap on the text, on the control, a
// command, a tap anywhere, a drag, a command without a pointer, and time alone.
TEST_F(GuideTest, EachKindOfStepEndsInItsOwnWay) {
    Open({"talk|1|1||甲", "tap|1|2||乙", "build|1|3", "anywhere|1|4", "drag|1|5", "wait|1|6||||||9", "soon|1|7"},
         R"xml(<GuideItem mGuideID="talk" mGuideType="Dialogue" mDelayTime="0.3"
                       mOnGuideStart="Note(begins)" mOnGuideEnd="Note(ends)"/>
            <GuideItem mGuideID="tap" mClickImage="left"/>
            <GuideItem mGuideID="build" mClickImage="left" mFinishedCommand="WaitClickFastBuild"/>
            <GuideItem mGuideID="anywhere" mClickImage="left" mClickGuideContineType="ClickAll" mMaskTouchDelayTime="1"
                       mEnablePass="true"/>
            <GuideItem mGuideID="drag" mGuideType="Draw" mClickImage="left" mDrawStart="left" mDrawEnd="right"/>
            <GuideItem mGuideID="wait" mGuideType="Custom" mFinishedCommand="ChangeGun"/>
            <GuideItem mGuideID="soon" mGuideType="Custom" mFinishedCommand="ChangeGun" mShowTime="3"/>)xml");
    // Progress is stored from the second step on, so step 1 expects (0, 0) and step 3 expects (1,
    // 3). Clearing the notes makes each call see just what came since the last one.
    auto expect = [](int step, const char* notes) {
        EXPECT_EQ(Progress(), std::pair(step > 1 ? 1 : 0, step > 1 ? step : 0));
        EXPECT_TRUE(Guide().IsGuiding());
        EXPECT_EQ(LessonScreen::notes, notes) << step;
        LessonScreen::notes = "";
    };
    // Whoever holds the screen down or taps on meant something else than what is said now.
    Input::Instance().Press(1, {10, 10});
    // Longer than the delay of 0.3 seconds, so the text has begun while finger 1 is still down.
    // Neither the tap of finger 0 nor the later release of finger 1 may end it.
    Run(0.5f);
    TapAt({10, 10});
    expect(1, "begins ");
    Run(1);
    Input::Instance().Release(1, {10, 10});
    Run(0.1f);
    expect(1, "");
    EXPECT_FALSE(Tap("left"));
    TapAt({10, 10});
    expect(2, "ends ");
    // The step points at the left button. The right one is covered, and a tap in the dark doesn't
    // end the step.
    EXPECT_FALSE(Tap("right"));
    TapAt({10, 10});
    EXPECT_EQ(Progress().second, 2);
    EXPECT_TRUE(Tap("left"));
    expect(3, "left ");  // the button has heard it, too
    // This step waits for its command. The button may be used meanwhile, but neither that nor
    // another command takes the guide further.
    EXPECT_TRUE(Tap("left"));
    Guide().FinishedCommand(GuideCommand::ChangeGun);
    expect(3, "left ");
    Guide().FinishedCommand(GuideCommand::WaitClickFastBuild);
    Run(0.1f);
    // The mask ignores taps for its first second, and only a tenth of it has passed.
    TapAt({10, 10});
    expect(4, "");  // not yet
    Run(1);
    TapAt(Input::PixelOf(*FindShown("left")));
    expect(5, "left ");  // which lies below
    // The centres of the buttons are 600 units apart. A drag of 300 pixels isn't enough, while 500
    // is, even when it ends 50 off the line.
    EXPECT_TRUE(Tap("left", {300, 0}));
    expect(5, "");  // too short
    EXPECT_TRUE(Tap("left", {500, 50}));
    expect(6, "");
    EXPECT_TRUE(Tap("right"));
    expect(6, "right ");
    Guide().FinishedCommand(GuideCommand::ChangeGun);
    // The last step has a show time of 3 seconds. After 2 it still stands, and after 4 it has gone
    // without any command.
    Run(2);
    expect(7, "");
    Run(2);
    EXPECT_FALSE(Guide().IsGuiding());
    EXPECT_EQ(Progress(), std::pair(0, 0));
    // Group 9 counts as finished as well, because the row of "wait" names it in its last column.
    EXPECT_TRUE(IsFinished(1) && IsFinished(9));
}

// With a next step, the text is about that step's control; without one, about its own. One tap
// then ends the text and presses the control, unless the control is in the dark.
TEST_F(GuideTest, ATapThatEndsATextIsHeardByWhatTheTextIsAbout) {
    struct {
        const char* looks;  // of the text
        bool hasNext;
        const char* tapped;
        const char* heard;
    } cases[] = {{R"(mGuideShape="None")", true, "left", "left "},
                 {R"(mGuideShape="None")", true, "right", ""},
                 {R"(mClickImage="left")", false, "left", "left "},
                 {R"(mClickImage="left")", false, "right", ""},
                 {R"(mClickImage="left" mGuideShape="None" mIsMaskBlack="false")", false, "left", "left "},
                 {R"(mClickImage="left" mGuideShape="None")", false, "left", ""}};  // it lies in the dark
    for (auto& [looks, hasNext, tapped, heard] : cases) {
        SCOPED_TRACE(fmt::format("{} {} {}", looks, hasNext, tapped));
        // A finished group doesn't begin again, so each round has to forget the one before.
        User().mFinishedGuideGroupList.clear();
        LessonScreen::notes = "";
        std::vector<std::string> rows = {"a|1|1"};
        std::string steps = fmt::format(R"(<GuideItem mGuideID="a" mGuideType="Dialogue" {}/>)", looks);
        if (hasNext) {
            rows.push_back("b|1|2");
            steps += R"(<GuideItem mGuideID="b" mClickImage="left"/>)";
        }
        Object* screen = Open(rows, steps);
        Run(1);
        TapAt(Input::PixelOf(*FindShown(tapped)));
        EXPECT_EQ(LessonScreen::notes, heard);
        // Without a next step the tap finishes the group wherever it falls. With one, the same tap
        // must also have done step b: on "left" it has, on "right" b is still waiting.
        EXPECT_EQ(IsFinished(1), !hasNext || *heard);
        Destroy(screen);
        Run(0.1f);
    }
}

// The columns after the name are group, index, IsBegin, tip, stage, feature and required group. A
// group starts at index 1 or at a step marked TRUE, and only if it isn't finished and its
// conditions hold.
TEST_F(GuideTest, AStepBeginsWhenItsTurnHasCome) {
    struct {
        const char* row;
        const char* finished;  // groups
        bool begins;
    } cases[] = {{"a|2|1|0", "", true},
                 {"a|2|2|0", "", false},
                 {"a|2|2|TRUE", "", true},
                 {"a|2|1|0", "2", false},
                 {"a|2|1|0||99", "", true},
                 {"a|2|1|0||100", "", false},
                 {"a|2|1|0||0||3", "", false},
                 {"a|2|1|0||0||3", "3", true},
                 {"a|2|1|0||0|NoSuchFunction", "", false},
                 {"a|2|1|0||0|FunctionSeaMap", "", true}};
    for (auto& [row, finished, begins] : cases) {
        // The stage has to be passed, not just reached: with 100 here, a row that asks for 99
        // begins and one that asks for 100 doesn't.
        User().mUnlcokLevelID = 100;
        User().mFinishedGuideGroupList.clear();
        ParseText(finished, User().mFinishedGuideGroupList);
        Object* screen = Open({row}, R"(<GuideItem mGuideID="a" mClickImage="left"/>)");
        EXPECT_EQ(Guide().GetCurGuideItem() != nullptr, begins) << row << " " << finished;
        Destroy(screen);
        Run(0.1f);
        EXPECT_FALSE(Guide().IsGuiding()) << row;
    }
}

// Commands aren't kept. ChapterFinish is lost while step a is shown and has to come again before
// step b begins.
TEST_F(GuideTest, ACommandIsHeardByWhoeverWaitsForItThen) {
    Open({"a|1|1", "b|2|1"}, R"(<GuideItem mGuideID="a" mClickImage="left" mTriggerCommand="ShowSeaMap"/>
                                <GuideItem mGuideID="b" mClickImage="right" mTriggerCommand="ChapterFinish"/>)");
    EXPECT_EQ(Guide().GetCurGuideItem(), nullptr);
    Guide().TriggerCommand(GuideCommand::ShowSeaMap);
    Guide().TriggerCommand(GuideCommand::ChangeGun);
    Run(0.1f);
    ASSERT_NE(Guide().GetCurGuideItem(), nullptr);
    Guide().TriggerCommand(GuideCommand::ChapterFinish);  // nobody listens now
    EXPECT_TRUE(Tap("left"));
    EXPECT_TRUE(IsFinished(1));
    EXPECT_EQ(Guide().GetCurGuideItem(), nullptr);
    Guide().TriggerCommand(GuideCommand::ChapterFinish);
    Run(0.1f);
    EXPECT_TRUE(Tap("right"));
    EXPECT_TRUE(IsFinished(2));
}

// The stored progress (1, 2) doesn't bring step b back. After reopening, the left button has to be
// tapped again before the right one counts.
TEST_F(GuideTest, AScreenThatClosesTakesItsLessonAlongUntilItOpensAgain) {
    Object* screen = Open({"a|1|1", "b|1|2", "c|1|3|TRUE"}, R"(<GuideItem mGuideID="a" mClickImage="left"/>
                                                             <GuideItem mGuideID="b" mClickImage="right"/>
                                                             <GuideItem mGuideID="c" mClickImage="other"/>)");
    EXPECT_TRUE(Tap("left"));
    EXPECT_EQ(Progress(), std::pair(1, 2));
    Destroy(screen);
    Run(0.1f);
    EXPECT_FALSE(Guide().IsGuiding());
    EXPECT_FALSE(FindShown("GuideManager/mCut"));
    Reopen();
    Run(0.5f);  // the player sees it
    EXPECT_TRUE(Tap("left"));
    EXPECT_TRUE(Tap("right"));
    // The next step's control isn't there. Nobody waits for it for ever, but a question may be read first.
    EXPECT_EQ(Progress(), std::pair(1, 3));
    // Without a control to point at, the step covers nothing, so the screen stays usable.
    EXPECT_TRUE(Tap("right"));
    Object* question = Instantiate(LoadAsset<Prefab>("Common/Overlay/PopComponent.prefab"), MakeCanvas(9));
    PopComponent::Instance().AddPopDialog("?", nullptr, nullptr);
    // Six seconds are enough for the guide to give up, as the second run shows, but they don't
    // count while a question is open.
    Run(6);
    EXPECT_EQ(Progress(), std::pair(1, 3));
    Destroy(question);
    Run(6);
    EXPECT_EQ(Progress(), std::pair(0, 0));
}

// A second screen on order 9 covers the control. The guide hides its mask for that long, or nobody
// could get the upper screen out of the way.
TEST_F(GuideTest, WhatLiesOverTheControlCanBeUsed) {
    Open({"a|1|1"}, R"(<GuideItem mGuideID="a" mClickImage="left"/>)");
    EXPECT_TRUE(FindShown("GuideManager/mCut"));
    Object* notice = Reopen(9);
    EXPECT_FALSE(FindShown("GuideManager/mCut"));
    TapAt(Input::PixelOf(*notice->Find("right")));
    EXPECT_EQ(LessonScreen::notes, "right ");
    Destroy(notice);
    Run(0.1f);
    EXPECT_TRUE(FindShown("GuideManager/mCut"));
}

TEST_F(GuideTest, TheLightClosesInOnTheControl) {
    for (auto [shape, size] : {std::pair("Circle", Vec2{100, 100}), {"Rect", {100, 40}}}) {
        User().mFinishedGuideGroupList.clear();
        Object* screen =
            Open({"a|1|1"}, fmt::format(R"(<GuideItem mGuideID="a" mClickImage="left" mGuideShape="{}"/>)", shape));
        auto* cut = guide->GetBelow<GuidanceCut>();
        // The hole starts larger than the screen's middle and shrinks to the button of 100 by 40.
        // The circle takes the longer side as its diameter and ends at 100 by 100.
        EXPECT_GT(cut->HoleSize().y, 1000);
        Run(3);
        EXPECT_NEAR(cut->HoleSize().x, size.x, 1);
        EXPECT_NEAR(cut->HoleSize().y, size.y, 1);
        Destroy(screen);
        Run(0.1f);
    }
}

// The shade has to agree with what a tap can do. Where the whole screen may be tapped, as in the
// last case, nothing at all may be painted dark.
TEST_F(GuideTest, WhatTheFingerCannotReachLooksSo) {
    const struct {
        const char* looks;
        int least, most;  // of 255
    } cases[] = {{"", 140, 255},
                 {R"(mIsMaskBlack="false")", 60, 100},  // texts can be read
                 {R"(mGuideType="Dialogue" mGuideShape="None" mIsMaskBlack="false")", 0, 0}};
    for (auto& [looks, least, most] : cases) {
        User().mFinishedGuideGroupList.clear();
        Object* screen = Open({"a|1|1"}, fmt::format(R"(<GuideItem mGuideID="a" mClickImage="left" {}/>)", looks));
        ShadowPainter painter;
        guide->GetBelow<GuidanceCut>()->Draw(painter, {}, 1);
        EXPECT_GE(painter.darkest, least) << looks;
        EXPECT_LE(painter.darkest, most) << looks;
        Destroy(screen);
        Run(0.1f);
    }
}

TEST_F(GuideTest, WhatIsSaidFollowsTheLanguage) {
    Open({"a|1|1||船长，你醒啦！雾散了，小灯舟终于能出海了。"}, R"(<GuideItem mGuideID="a" mClickImage="left"/>)");
    auto* text = guide->Find("mTipCtrl/mText")->Get<Text>();
    for (auto [language, said] :
         {std::pair(TQ::Settings::LANGUAGE::EN, "You're awake"), {TQ::Settings::LANGUAGE::CN, "船长"}}) {
        TextLanguage::Instance().language = language;
        // The language is set before the message goes out, and the text is read right after it
        // without a frame in between. The change has to happen while the message is delivered.
        MessageManager::Instance().EmitMessage(Constant::MSG_CHANGE_LANGUAGE);
        EXPECT_TRUE(text->GetText().starts_with(said)) << text->GetText();
    }
}

TEST_F(GuideTest, AGameWithoutLessonsHasNone) {
    // Set before the screen opens. The right button can then be reached, though the step points at
    // the left one.
    GameSettings::Instance().GAME_GUIDE_OFF = true;
    Open({"a|1|1"}, R"(<GuideItem mGuideID="a" mClickImage="left"/>)");
    EXPECT_FALSE(Guide().IsGuiding());
    EXPECT_TRUE(Tap("right"));
}

TEST_F(GuideTest, AStepWithoutARowIsToldAndLeftOut) {
    // Announced before Open, since the error comes up as the screen with the unknown step opens.
    // The group then consists of step a alone, and one tap finishes it.
    ExpectError("引导数据不存在:nobody");
    Open({"a|1|1"}, R"(<GuideItem mGuideID="nobody" mClickImage="left"/><GuideItem mGuideID="a" mClickImage="left"/>)");
    EXPECT_TRUE(Tap("left"));
    EXPECT_TRUE(IsFinished(1));
}

}  // namespace
