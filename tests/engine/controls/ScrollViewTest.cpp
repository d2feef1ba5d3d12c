#include "engine/controls/ScrollView.h"

#include "engine/object/Register.h"
#include "engine/object/TemplateTest.h"

using namespace engine;

namespace {

class ScrollListener : public Component {
  public:
    void Moved(Vec2 to) { heard.push_back(to); }
    std::vector<Vec2> heard;
    HANDLERS(Moved)
};
COMPONENT(ScrollListener)

class ScrollViewTest : public TemplateTest {
  protected:
    // A view of 400 x 600 in the middle of a screen of 1080 x 1920; a unit is a pixel.
    void Make(const std::string& attributes, const std::string& contentSize) {
        Object* canvas =
            Build("<Canvas><ScrollListener><ScrollView name='view' size='400 600' changed='Moved' " + attributes +
                  "><Panel size='" + contentSize + "'/></ScrollView></ScrollListener></Canvas>");
        view = canvas->GetBelow<ScrollView>();
        listener = canvas->GetBelow<ScrollListener>();
        Run(0.1f);
        listener->heard.clear();
    }
    // Pixels are y down. Each move takes a frame.
    void Swipe(Vec2 from, Vec2 by, int frames, bool letGo = true) {
        auto& input = Input::Instance();
        input.Press(1, from);
        Frame();
        for (int i = 1; i <= frames; ++i) {
            input.Move(1, from + by * (float(i) / float(frames)));
            Frame();
        }
        if (letGo) input.Release(1, from + by);
    }
    static void Frame() { Engine::Instance().Step(1 / 60.f); }
    // How far the content's upper left corner is from the view's, to the left and up.
    Vec2 Pushed() const {
        Vec2 at = view->content->Position();
        return {-200 - at.x, at.y - 300};
    }

    Ref<ScrollView> view;
    Ref<ScrollListener> listener;
};

TEST_F(ScrollViewTest, PositionsCountFromTheLowerLeft) {
    static constexpr struct {
        const char *attributes, *content;
        Vec2 position, pushed;
    } cases[] = {
        {"", "0 1600", {0, 1}, {0, 0}},
        {"", "0 1600", {0, 0}, {0, 1000}},
        {"", "0 1600", {0.7f, 0.75f}, {0, 250}},
        {"horizontal='true' vertical='false'", "1400 0", {0.25f, 0.3f}, {250, 0}},
        {"horizontal='true'", "1400 1600", {0.5f, 0.5f}, {500, 500}},
        {"", "0 300", {0, 0}, {0, 0}},  // nothing to scroll
    };
    for (auto& one : cases) {
        SCOPED_TRACE(testing::Message() << one.attributes << " " << one.content);
        Make(one.attributes, one.content);
        view->SetNormalisedPosition(one.position);
        EXPECT_EQ(Pushed(), one.pushed);
        // It is told once, and within the call.
        EXPECT_EQ(listener->heard.size(), one.pushed == Vec2() ? 0u : 1u);
        Frame();
        EXPECT_EQ(listener->heard.size(), one.pushed == Vec2() ? 0u : 1u);
        Destroy(view->object->Parent()->Parent());
        Frame();
    }
}

TEST_F(ScrollViewTest, FollowsTheFingerGlidesAndComesToRest) {
    Make("", "0 5000");
    Swipe({540, 1100}, {0, -300}, 10, false);
    float held = Pushed().y;
    EXPECT_NEAR(held, 270, 30.1f);  // a drag begins only after a short way
    Run(0.5f);
    EXPECT_EQ(Pushed().y, held);
    Input::Instance().Release(1, {540, 800});
    Run(1);
    EXPECT_EQ(Pushed().y, held);  // the finger had stopped before it let go

    Swipe({540, 1100}, {0, -300}, 10);
    Frame();
    float released = Pushed().y;
    Run(0.3f);
    float gliding = Pushed().y;
    EXPECT_GT(gliding, released + 150);
    // A touch holds it.
    Input::Instance().Press(1, {540, 900});
    Frame();
    float touched = Pushed().y;
    Run(0.5f);
    EXPECT_EQ(Pushed().y, touched);
    Input::Instance().Release(1, {540, 900});
    Run(1);
    EXPECT_EQ(Pushed().y, touched);

    // On a slow phone a whole flick comes within one frame.
    auto& input = Input::Instance();
    input.Press(1, {540, 1100});
    for (float y : {1000.f, 900.f, 800.f}) input.Move(1, {540, y});
    input.Release(1, {540, 800});
    Run(1);
    EXPECT_GT(Pushed().y, touched + 600);
}

TEST_F(ScrollViewTest, SpringsBackFromBeyondItsEnds) {
    Make("", "0 1600");
    Swipe({540, 700}, {0, 480}, 10, false);
    EXPECT_LT(Pushed().y, -80);
    EXPECT_GT(Pushed().y, -300);  // it resists
    EXPECT_GT(view->NormalisedPosition().y, 1);
    Input::Instance().Release(1, {540, 1180});
    Run(1);
    EXPECT_EQ(Pushed().y, 0);

    // A fling against the lower end runs over it, and comes back.
    view->SetNormalisedPosition({0, 0.1f});
    Swipe({540, 1150}, {0, -400}, 4);
    float farthest = 0;
    for (int i = 0; i < 90; ++i) {
        Frame();
        farthest = std::max(farthest, Pushed().y);
    }
    EXPECT_GT(farthest, 1020);
    EXPECT_EQ(Pushed().y, 1000);
    EXPECT_EQ(view->NormalisedPosition().y, 0);
    EXPECT_EQ(listener->heard.back().y, 0);
}

TEST_F(ScrollViewTest, KeepsItsPlaceWhenItsContentGrows) {
    Make("", "0 1600");
    view->SetNormalisedPosition({0, 0.5f});
    listener->heard.clear();
    view->content->AsPanel()->SetSize({0, 2600});
    EXPECT_EQ(Pushed().y, 500);
    Frame();
    EXPECT_EQ(listener->heard, std::vector<Vec2>(1, Vec2{0, 0.75f}));
    // Shrunk, it slides back to what is left.
    view->content->AsPanel()->SetSize({0, 800});
    Run(1);
    EXPECT_EQ(Pushed().y, 200);
}

TEST_F(ScrollViewTest, StandsInTheMiddleUntilItNeedsABar) {
    SetFiles({{"styles.xml", "<Styles><Frame name='bar'/></Styles>"}});
    Make("track='bar' thumb='bar' padding='0 0 40 0'", "0 600");
    EXPECT_EQ(Pushed(), (Vec2{-20, 0}));
    view->content->AsPanel()->SetSize({0, 1600});
    view->SetNormalisedPosition({0, 0.5f});
    EXPECT_EQ(Pushed(), (Vec2{0, 500}));
    view->content->AsPanel()->SetSize({0, 500});
    Run(1);
    EXPECT_EQ(Pushed(), (Vec2{-20, 0}));
}

// In a column it takes what the others leave, however long its content is.
TEST_F(ScrollViewTest, ItsContentPushesNothingApart) {
    Object* window = Build(R"(<Canvas><Column name="window" size="500 900">
        <Panel size="500 100"/><ScrollView grow="1" fill="X"><Panel size="0 7000"/></ScrollView><Panel size="500 200"/>
    </Column></Canvas>)");
    auto* list = window->GetBelow<ScrollView>();
    EXPECT_EQ(list->Size(), (Vec2{500, 600}));
    EXPECT_EQ(list->content->AsPanel()->Size(), (Vec2{500, 7000}));
    EXPECT_EQ(window->Find("window")->AsPanel()->Size().y, 900);
}

}  // namespace
