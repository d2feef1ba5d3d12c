/*
 * Solves a shuffled picture by swapping neighbouring pieces with taps, and checks that it pays
 * once and that leaving early pays nothing. Pieces() collects the pieces, GoalOf() works out from
 * a piece's image where it belongs, and At() finds which piece lies in a cell. Solve() joins them
 * and reads the places anew after each swap, since two pieces move at once.
 */
#include "MiniGameTest.h"
#include "engine/controls/Image.h"
#include "engine/object/Object.h"
#include "model/UserModel.h"

namespace {

// Plays by what the pieces show.
class PuzzleTest : public MiniGameTest {
  protected:
    PuzzleTest() { Visit(SailRouteEventType::PuzzleSeaMap); }
    void Begin() {
        PressTwice("PuzzleDialog/begin");  // it isn't skipped so
        Run(10);
    }
    static std::vector<Object*> Pieces() {
        std::vector<Object*> pieces;
        // The image lies two levels below the piece that moves and is tapped.
        for (auto* image : Game::Find("PuzzleDialog/mGridParent")->GetAllBelow<Image>())
            if (image->object->name == "mPuzzleImg") pieces.push_back(image->object->Parent()->Parent());
        return pieces;
    }
    static Vec2 PlaceOf(const Object& piece) { return piece.AsPanel()->AnchoredPosition(); }
    // Where it belongs: its part of the picture lies so far from the middle.
    static Vec2 GoalOf(const Object& piece) { return piece.Find("mPuzzleImg")->AsPanel()->AnchoredPosition() * -1; }
    static Object* At(Vec2 place) {
        for (auto* piece : Pieces())
            if ((PlaceOf(*piece) - place).Length() < 1) return piece;
        return nullptr;
    }
    static void Tap(Object* piece) {
        TapAt(Input::PixelOf(*piece));
        Run(0.4f);
    }
    // Brings each piece home, row by row, first sideways and then up: those at home stay.
    static void Solve() {
        auto pieces = Pieces();
        // -y first puts the top row in front, then x goes from left to right.
        std::ranges::sort(pieces, [](auto* a, auto* b) {
            Vec2 one = GoalOf(*a), other = GoalOf(*b);
            return std::pair(-one.y, one.x) < std::pair(-other.y, other.x);
        });
        float cell = pieces[0]->AsPanel()->Size().x;
        // With the rows above filled and this one filled from the left, a piece still on its way
        // lies further right or lower, so its path crosses no finished one. Six swaps are the
        // limit for a piece.
        for (auto* piece : pieces)
            for (int i = 0; i < 6; ++i) {
                Vec2 way = GoalOf(*piece) - PlaceOf(*piece);
                if (way.Length() < 1) break;
                // A way of {-200, 100} with cells of 100 takes two swaps to the left, then one up.
                Vec2 step = std::abs(way.x) > 1 ? Vec2(way.x > 0 ? cell : -cell, 0) : Vec2(0, way.y > 0 ? cell : -cell);
                Object* neighbour = At(PlaceOf(*piece) + step);
                Tap(piece);
                Tap(neighbour);
            }
    }
    static int64_t Gold() { return UserModel::Instance().PropCount("Gold"); }
};

TEST_F(PuzzleTest, ThePictureIsShuffledPutTogetherAndPaidOnce) {
    for (auto* hurry : {"PuzzleDialog/ad", "PuzzleDialog/back"}) {
        SCOPED_TRACE(hurry);
        Visit(SailRouteEventType::PuzzleSeaMap);
        for (auto* piece : Pieces()) EXPECT_EQ(PlaceOf(*piece), GoalOf(*piece));
        Begin();
        int wrong = 0;
        for (auto* piece : Pieces()) wrong += PlaceOf(*piece) != GoalOf(*piece);
        EXPECT_GT(wrong, 0);
        int64_t before = Gold();
        // Counts the videos so far, to show that the ad button plays none once the picture is
        // complete.
        int videos = UserModel::Instance().mAdsTotalTimes;
        Solve();
        Press(hurry);  // while it still shines
        Run(0.5f);
        if (IsShown("PopComponent/ok")) Press("PopComponent/ok");
        Run(3);
        EXPECT_FALSE(IsShown("PuzzleDialog"));
        ASSERT_TRUE(IsShown("ShowRewardPropsDialog"));
        EXPECT_EQ(UserModel::Instance().mAdsTotalTimes, videos) << "it is solved already";
        int64_t paid = Gold() - before;
        PressTwice("ShowRewardPropsDialog/ok");
        Run(3);
        EXPECT_GT(paid, 0);
        // The second press on ok came between the two readings and added nothing.
        EXPECT_EQ(Gold() - before, paid);
        EXPECT_FALSE(Route().isArrived);
    }
}

TEST_F(PuzzleTest, WhoeverLeavesIsAskedAndGetsNothing) {
    int64_t before = Gold();
    Engine::Instance().BackKeyUp();
    Run(0.5f);
    Press("PopComponent/cancel");
    Begin();
    EXPECT_TRUE(IsShown("PuzzleDialog/ad"));
    PressTwice("PuzzleDialog/back");
    Run(0.5f);
    Press("PopComponent/ok");
    Run(2);
    EXPECT_FALSE(IsShown("PuzzleDialog"));
    EXPECT_EQ(Gold(), before);
    EXPECT_FALSE(Route().isArrived);
}

}  // namespace
