/*
 * Builds small rigs from text, loads them as assets and checks what a Rig draws and reports while
 * its clips play. Package turns the text into files, Make loads one of them into a Rig on a new
 * object, and Draw lets it paint into a Recorder, whose list of pictures and corners is then
 * compared. Time passes only when the engine is stepped, so a test can draw the same moment
 * several times. Besides the playing itself, the tests cover rigs built on others, damaged or
 * faulty files, handlers that interfere while they are called, and the figures of the game.
 */
#include "engine/animation/Rig.h"

#include <algorithm>
#include <optional>
#include <set>

#include "EngineTest.h"
#include "Rigs.h"
#include "TestPackage.h"
#include "engine/assets/Pages.h"
#include "engine/controls/Canvas.h"
#include "engine/draw/Painter.h"

using namespace engine;

namespace {

// Remembers which pictures were drawn, and where their corners came to lie.
struct Recorder : Painter {
    struct Drawn {
        std::string picture;
        Vec2 upperLeft, lowerRight;
        int alpha;
    };
    std::vector<Drawn> drawn;

    void Draw(const Picture& picture, Rect, Rect at, const Matrix& m, Colour tint) override {
        // Here y grows upwards, so the upper edge lies at y + height. The corners go through the
        // matrix, so after a turn they need not be the upper left and lower right on the screen
        // any more.
        drawn.push_back({picture.path, m * Vec2{at.x, at.y + at.height}, m * Vec2{at.x + at.width, at.y}, tint.a});
    }
    // What a rig is not expected to need is accepted and not recorded.
    void Fill(Rect, const Matrix&, Colour) override {}
    void Draw(const TextBlock&, Vec2, const Matrix&, float) override {}
    void Triangles(const std::vector<Corner>&, const Matrix&, const Picture*) override {}
    void BeginClip(Rect, const Matrix&) override {}
    void EndClip() override {}
};

struct RigTest : EngineTest {
    // A package of its own: rigs by folder, and pictures.
    void Package(const std::vector<std::pair<std::string, std::string>>& rigs,
                 const std::vector<std::string>& pictures) {
        std::map<std::string, std::string> files;
        // A rig named f/a becomes f/a/rig.json, and its pictures are looked for in that folder:
        // body.svg in the text belongs to f/a/body in the list.
        for (auto& [name, text] : rigs) files[name + "/rig.json"] = text;
        package.emplace(files, pictures);
    }
    Rig* Make(const std::string& figure, Object* parent = nullptr) {
        auto* rig = Object::Make("figure", parent)->Add<Rig>();
        rig->SetRig(LoadAsset<RigData>(figure));
        return rig;
    }
    // Draws the present moment once, with nothing moved and in full strength. No time passes. The
    // order of the list is the order of drawing.
    static std::vector<Recorder::Drawn> Draw(Rig* rig) {
        Recorder recorder;
        rig->Draw(recorder, Matrix(), 1);
        return recorder.drawn;
    }
    // A sixteenth is exact in binary, so key times such as 0.25 or 0.5 are met precisely. Zero
    // seconds make no step at all, and a length that is no multiple is rounded up to the next
    // step.
    static void Run(float seconds) {
        for (; seconds > 0; seconds -= 0.0625f) Engine::Instance().Step(0.0625f);
    }

    // Held by the fixture, so the files are there for the whole test. Filling it again replaces
    // the earlier package.
    std::optional<TestPackage> package;
};

void ExpectAt(Vec2 is, Vec2 expected) {
    EXPECT_NEAR(is.x, expected.x, 1e-3);
    EXPECT_NEAR(is.y, expected.y, 1e-3);
}

TEST_F(RigTest, SlotsHangOnEachOtherAndFollowTheirKeys) {
    Package({{"f/a", R"({
        "slots": [
            {"name": "root", "at": [0, -10], "alpha": 0.5},
            {"name": "body", "parent": "root", "at": [4, 0], "pivot": [5, 20], "pictures": {"body": "body.svg"}}],
        "clips": {"idle": {"length": 4, "loop": true, "slots": {
            "root": {"move": [[0, 0, 0], [2, 8, -8, "linear"], [4, 0, 0]]},
            "body": {"turn": [[2, 0], [3, 90]], "scale": [[3, 1, 1], [3, 2, 1]], "alpha": [[0, 1], [4, 0, "linear"]]}}}}
    })"}},
            {"f/a/body"});
    Object* canvas = Object::Make("canvas");
    canvas->Add<Canvas>();
    Rig* rig = Make("f/a", canvas);

    // In the file y points down, so the root at 0, -10 lies 10 up and the body at 4, 10. The pivot
    // 5, 20 is counted from the upper left corner of the picture: 4 - 5 = -1 and 10 + 20 = 30. The
    // body also takes the root's alpha, and half of 255 is rounded to 128.
    auto at = Draw(rig).at(0);
    ExpectAt(at.upperLeft, {-1, 30});
    ExpectAt(at.lowerRight, {9, 10});
    EXPECT_EQ(at.alpha, 128);

    // Without a word in the key the way is eased by 3t² - 2t³: 3/16 - 2/64 = 5/32. The word
    // "linear" stands in the key where its stretch begins, so it rules the way from 2 to 4 and not
    // this one.
    Run(0.5f);  // t = 1/4 eases to 5/32
    ExpectAt(Draw(rig).at(0).lowerRight, {9 + 8 * 5 / 32.f, 10 + 8 * 5 / 32.f});
    // The clip is at 2.5 now. The root has gone 0.5 of the 2 seconds from 8 back to 0, which
    // leaves 6. The corner lies 5 to the right of the pivot, and turned by 45 degrees this is 5 *
    // sqrt(0.5) to the right and as much down.
    Run(2);  // half way back evenly, and 45 of the 90 degrees turned clockwise
    float edge = 5 * std::sqrt(0.5f);
    ExpectAt(Draw(rig).at(0).lowerRight, {4 + 6 + edge, 10 + 6 - edge});
    // At 3.5 the root is at 2, and the turn stays at its last key. The two scale keys at the same
    // time 3 make a jump instead of a change. The corner is 5 * 2 = 10 from the pivot and, turned
    // by 90 degrees, straight below it.
    Run(1);  // turned in full, twice as wide
    ExpectAt(Draw(rig).at(0).lowerRight, {4 + 2, 10 + 2 - 10});

    // In the sea a hundred of its units are one.
    rig->object->SetParent(&Engine::Instance().Scene());
    // Starts the clip over, so the corner is again at 9, 10 as in the beginning, divided by 100.
    rig->Play("idle");
    ExpectAt(Draw(rig).at(0).lowerRight, {0.09f, 0.1f});
}

TEST_F(RigTest, ADamagedFileEndsNothing) {
    auto read = [](auto&, auto& text) {
        text = R"({
            "slots": [{"name": "root"}, {"name": "body", "parent": "root", "pictures": {"a": "a.svg", "b": "b.svg"}}],
            "names": {"Moving": "idle"},
            "clips": {"idle": {"length": 1, "slots": {"body": {"picture": [[0, "a"], [0.5, "b"]], "turn": [[0, 9]]}}}}})";
        return true;
    };
    // The reader returns the same text for whatever it is asked, and the second function says yes
    // to every question, so no files are needed for packing.
    std::string good = PackRig({read, [](auto&) { return true; }}, "f");
    std::map<std::string, std::string> files;
    for (size_t i = 0; i < good.size(); ++i) {
        std::string damaged = good;
        // One file for each byte of the packed rig, with the lowest bit of that byte turned over.
        damaged[i] ^= 1;
        files[fmt::format("f{}/rig.bin", i)] = damaged;
    }
    package.emplace(files);
    for (auto& [file, damaged] : files) {
        SCOPED_TRACE(file);
        Rig* rig = Make(file);
        // Which bytes matter is not known beforehand, so the error is expected only once loading
        // has failed. A rig that still loads has to play and draw each of its clips, whatever the
        // changed byte made of them.
        if (!rig->GetRig()) ExpectError("damaged");
        for (auto& clip : rig->ClipNames()) {
            rig->Play(clip);
            Draw(rig);
            // Goes past the picture key at 0.5, so that both pictures are drawn.
            Run(0.75f);
            Draw(rig);
        }
        Destroy(rig->object);
    }
}

TEST_F(RigTest, ARigChangesOnlyWhatItNamesOfItsBase) {
    Package({{"f/base", R"({
        "slots": [
            {"name": "a", "at": [1, 0], "pictures": {"one": "one.svg", "two": "two.svg"}},
            {"name": "b", "at": [2, 0], "pictures": {"one": "one.svg"}}],
        "names": {"Moving": "move"},
        "clips": {"idle": {"length": 1}, "move": {"length": 1}}})"},
             {"f/own", R"({
        "base": "base",
        "slots": [{"name": "a", "show": "two"}, {"name": "c", "pictures": {"three": "../base/two.svg"}}],
        "clips": {"move": {"length": 3}}})"}},
            {"f/base/one", "f/base/two", "f/own/one"});
    Rig* rig = Make("f/own/rig.json");
    std::vector<std::string> pictures;
    for (auto& one : Draw(rig)) pictures.push_back(one.picture);
    // Slot a shows "two" as its own file asks, slot b still shows "one" but finds a picture of
    // that name in its own folder, and slot c is added after them. The picture "two" is missing in
    // f/own and is taken from the base.
    EXPECT_EQ(pictures, (std::vector<std::string>{"f/base/two", "f/own/one", "f/base/two"}));
    // The slot did not repeat its place, so 1, 0 is kept from the base, in hundredths.
    ExpectAt(Draw(rig)[0].upperLeft, {0.01f, 0});
    // The name Moving comes from the base but leads to the rig's own clip of that name. The base,
    // loaded by itself, must keep its length of 1.
    EXPECT_EQ(rig->GetRig()->FindClip("Moving")->length, 3);
    EXPECT_EQ(LoadAsset<RigData>("f/base")->FindClip("Moving")->length, 1);
}

TEST_F(RigTest, ABrokenRigStopsTheBuild) {
    // Each text has one fault, and the message must name both the place of the fault and the file.
    // A base is looked for beside the rig's own folder, so "nowhere" means f/nowhere and "a" means
    // the rig itself.
    struct {
        const char *text, *message;
    } cases[] = {
        {"{\n\"slots\": [\n,]}", "line 3"},
        {R"({"clips": {}})", "slots"},
        {R"({"slots": [{"name": "a", "parent": "b"}], "clips": {}})", "slot a"},
        {R"({"slots": [{"name": "a", "pictures": {"b": "b.svg"}}], "clips": {}})", "there is no picture b.svg"},
        {R"({"slots": [], "clips": {"idle": {"length": 1, "slots": {"arm": {}}}}})", "arm"},
        {R"({"slots": [{"name": "a"}], "clips": {"idle": {"length": 1, "slots": {"a": {"trun": [[0, 1]]}}}}})", "trun"},
        {R"({"slots": [{"name": "a"}], "clips": {"idle": {"length": 1, "slots": {"a": {"move": [[0, 1]]}}}}})", "move"},
        {R"({"slots": [], "clips": {"idle": {"length": 0}}})", "idle"},
        {R"({"slots": [], "clips": {}, "names": {"Attack": "attack"}})", "Attack"},
        {R"({"base": "nowhere"})", "f/a/rig.json: there is no base f/nowhere"},
        {R"({"base": "a"})", "f/a/rig.json is built on itself"},
    };
    for (auto& one : cases) {
        // Stays empty when nothing is thrown, and then the checks below fail as well.
        std::string told;
        try {
            Package({{"f/a", one.text}}, {});
        } catch (const std::exception& failure) {
            told = failure.what();
        }
        EXPECT_NE(told.find(one.message), told.npos) << one.text << ": " << told;
        EXPECT_NE(told.find("f/a/rig.json"), told.npos) << told;
    }
}

TEST_F(RigTest, ADamagedRigShowsNothing) {
    package.emplace(std::map<std::string, std::string>{{"f/a/rig.bin", "slots"}});
    ExpectError("f/a/rig.bin: damaged");
    Rig* rig = Make("f/a");
    // The Rig component exists without a rig in it. Each of these calls has to do nothing rather
    // than fail.
    EXPECT_FALSE(rig->Play("idle"));
    rig->SetTrigger("Attack");
    rig->SetPicture("a", "b");
    Run(0.125f);
    EXPECT_TRUE(Draw(rig).empty());
}

// The hand is hidden by its own alpha of 0 and appears in the clips that set it to 1. Its picture
// "none" has no file and draws nothing. The names join what a figure does to clips, so Moving2
// plays "carry"; "attack", "hurt" and "dead" do not loop and therefore come to an end.
const char* kActor = R"({
    "slots": [{"name": "hand", "pictures": {"none": "", "box": "box.svg", "fish": "fish.svg"}, "alpha": 0}],
    "names": {"Moving": "move", "Moving2": "carry", "Attack": "attack", "Hurt": "hurt", "Dead": "dead", "Rest": "rest"},
    "clips": {
        "idle": {"length": 1, "loop": true}, "move": {"length": 1, "loop": true}, "rest": {"length": 1, "loop": true},
        "carry": {"length": 1, "loop": true, "slots": {"hand": {"alpha": [[0, 1]]}}},
        "show": {"length": 1, "slots": {"hand": {"alpha": [[0, 1]], "picture": [[0, "box"], [0.5, "none"]]}}},
        "attack": {"length": 0.5}, "hurt": {"length": 0.25}, "dead": {"length": 0.5}}})";

TEST_F(RigTest, ReportsTheEndOfEachPlayButNotOfAReplacedOne) {
    Package({{"f/a", kActor}}, {"f/a/box", "f/a/fish"});
    Rig* rig = Make("f/a");
    std::vector<int> ends;
    // Kept in a variable, because the same action is needed to remove it again.
    Action<const Rig::Entry&> note = On(rig, [&](const Rig::Entry& entry) { ends.push_back(entry.id); });
    rig->AddCompleted(note);

    auto replaced = rig->Play(0, "attack", false);
    Run(0.25f);
    int own = 0;
    auto once = rig->Play(0, "attack", false, On(rig, [&] { ++own; }));
    EXPECT_FALSE(replaced == once);
    auto over = rig->Play(1, "hurt", true);
    // An unknown clip gives an empty entry and leaves the track as it is: the one started before
    // still comes to its end below.
    EXPECT_FALSE(rig->Play(0, "unknown", false));
    Run(0.5f);
    // The loop of 0.25 ends after 0.25 and again after 0.5, where the attack ends too. In that
    // step track 0 reports before track 1. The replaced entry is missing.
    EXPECT_EQ(ends, (std::vector{over.id, once.id, over.id}));
    EXPECT_EQ(own, 1);
    EXPECT_EQ(rig->Current(), once);  // it stays at its end
    rig->ClearTrack(1);
    Run(1);
    EXPECT_EQ(ends.size(), 3u);
    EXPECT_FALSE(rig->Current(1));

    rig->timeScale = 2;
    auto loop = rig->Play("idle");
    Run(1);
    // At double speed a loop of one second comes round twice in a second, and each round is
    // reported with the same id.
    EXPECT_EQ(ends, (std::vector{over.id, once.id, over.id, loop.id, loop.id}));
    rig->RemoveCompleted(note);
    rig->object->SetActive(false);
    Run(1);
    EXPECT_EQ(ends.size(), 5u);
}

TEST_F(RigTest, HandlersMayLeavePlayAndDestroy) {
    Package({{"f/a", kActor}}, {"f/a/box", "f/a/fish"});
    Rig* rig = Make("f/a");
    Ref<Rig> ref = rig;
    std::string calls;
    // It removes itself and starts another clip while the end is being reported. The handler after
    // it must still be called, and with the entry that ended, not with the new one. The variable
    // is captured by reference, so that the action can name itself.
    Action<const Rig::Entry&> leaving = Always([&] {
        calls += "leaves ";
        rig->RemoveCompleted(leaving);
        rig->Play(0, "move", true);
    });
    rig->AddCompleted(leaving);
    rig->AddCompleted(Always([&](const Rig::Entry& entry) {
        calls += entry.name + " ";
        // Destroys the rig from within its own report. The step that is under way has to finish,
        // and the last step of the test must not touch the rig any more.
        if (entry.name == "move") Destroy(rig->object);
    }));
    rig->Play(0, "attack", false);
    Engine::Instance().Step(0.5f);
    EXPECT_EQ(calls, "leaves attack ");
    Engine::Instance().Step(1);
    EXPECT_EQ(calls, "leaves attack move ");
    EXPECT_FALSE(ref);
    Engine::Instance().Step(1);
}

TEST_F(RigTest, PlaysWhatItIsDoing) {
    Package({{"f/a", kActor}, {"f/post", R"({"slots": [], "clips": {"idle": {"length": 1}}})"}},
            {"f/a/box", "f/a/fish"});
    Rig* rig = Make("f/a");
    // A bool holds until it is changed, a trigger plays its clip once. Moving2 goes before Moving
    // when both are set. During an attack the bools are noted and take effect at its end, but
    // another trigger is dropped. Rest loops until a bool wakes the figure, and Dead stays until
    // the component is switched off and on.
    struct {
        const char* what;
        std::function<void()> act;
        float wait;
        const char* clip;
    } steps[] = {
        {"at first", [] {}, 0, "idle"},
        {"walks", [&] { rig->SetBool("Moving", true); }, 2, "Moving"},
        {"carries", [&] { rig->SetBool("Moving2", true); }, 0, "Moving2"},
        {"unknown", [&] { rig->SetBool("Flying", true), rig->SetTrigger("Sing"); }, 0, "Moving2"},
        {"once", [&] { rig->SetTrigger("Attack"); }, 0.25f, "Attack"},
        {"is hit meanwhile", [&] { rig->SetTrigger("Hurt"); }, 0, "Attack"},
        {"stops meanwhile", [&] { rig->SetBool("Moving2", false); }, 0, "Attack"},
        {"and back", [] {}, 0.25f, "Moving"},
        {"stands", [&] { rig->SetBool("Moving", false); }, 0, "idle"},
        {"rests", [&] { rig->SetTrigger("Rest"); }, 5, "Rest"},
        {"wakes", [&] { rig->SetBool("Moving", true); }, 0, "Moving"},
        {"dies", [&] { rig->SetTrigger("Dead"); }, 5, "Dead"},
        {"stays dead", [&] { rig->SetTrigger("Hurt"), rig->SetBool("Moving", false); }, 1, "Dead"},
        {"comes back", [&] { rig->SetActive(false), rig->SetActive(true); }, 0, "idle"},
    };
    for (auto& step : steps) {
        step.act();
        Run(step.wait);
        // Current tells the name that was asked for, such as Moving, and not the clip "move"
        // behind it.
        EXPECT_EQ(rig->Current().name, step.clip) << step.what;
    }

    // Fired in every frame it plays again and again, each time to its end.
    int ends = 0;
    rig->AddCompleted(Always([&](const Rig::Entry& entry) { ends += entry.name == "Attack"; }));
    // 32 steps of a sixteenth are 2 seconds, enough for 4 attacks of 0.5. A trigger during the
    // attack neither starts it over nor is kept for later, so no fifth one follows.
    for (int i = 0; i < 32; ++i) {
        rig->SetTrigger("Attack");
        Run(0.0625f);
    }
    EXPECT_EQ(ends, 4);
    Run(0.5f);
    EXPECT_EQ(ends, 4);
    EXPECT_EQ(rig->Current().name, "idle");

    // Another figure shows what it can of the same doings.
    rig->SetBool("Moving", true);
    rig->SetRig(LoadAsset<RigData>("f/post"));
    // This rig knows no Moving and falls back to idle, but the bool is remembered and shows again
    // with the first rig.
    EXPECT_EQ(rig->Current().name, "idle");
    rig->SetRig(LoadAsset<RigData>("f/a"));
    EXPECT_EQ(rig->Current().name, "Moving");
}

TEST_F(RigTest, APictureSetEarlyShowsWhenItsSlotDoes) {
    Package({{"f/a", kActor}}, {"f/a/box", "f/a/fish"});
    Rig* rig = Make("f/a");
    // Set while the hand is still hidden. The unknown picture after it must not replace the fish,
    // and the unknown slot is passed over.
    rig->SetPicture("hand", "fish");
    rig->SetPicture("hand", "whale");
    rig->SetPicture("foot", "box");
    EXPECT_TRUE(Draw(rig).empty());
    rig->Play("carry");
    EXPECT_EQ(Draw(rig).at(0).picture, "f/a/fish");
    rig->Play("show");
    // A picture key of the clip goes before the picture that was set. The set one is not lost by
    // this and returns with a clip that has no such key.
    EXPECT_EQ(Draw(rig).at(0).picture, "f/a/box");
    Run(0.5f);
    EXPECT_TRUE(Draw(rig).empty());
    rig->Play("carry");
    EXPECT_EQ(Draw(rig).at(0).picture, "f/a/fish");
}

// Of the first picture that it is asked about it says that it is still to come.
struct FirstIsLate : PageKeeper {
    FirstIsLate() { SetPageKeeper(this); }
    ~FirstIsLate() { SetPageKeeper(nullptr); }
    void WillShow(int) override {}
    // The count goes up with each question, so setting it back to 0 makes the next picture late
    // once more.
    bool IsThere(int) override { return asked++ > 0; }
    void ExpectMore() override {}
    bool AllReady() override { return true; }
    int asked = 0;
};

TEST_F(RigTest, IsNeverSeenInParts) {
    Package({{"f/a", R"({
        "slots": [
            {"name": "body", "pictures": {"shirt": "shirt.svg", "coat": "coat.svg"}},
            {"name": "head", "pictures": {"head": "head.svg"}}],
        "clips": {"idle": {"length": 1}}})"}},
            {"f/a/shirt", "f/a/coat", "f/a/head"});
    Rig* rig = Make("f/a");
    FirstIsLate pages;
    // One missing picture holds back the whole figure, also the head, which would have been there.
    EXPECT_TRUE(Draw(rig).empty());
    EXPECT_EQ(Draw(rig).size(), 2u);

    rig->SetPicture("body", "coat");
    pages.asked = 0;
    // The coat is still to come, so the shirt stays until the coat can take its place, and there
    // is no drawing without a body.
    EXPECT_EQ(Draw(rig).at(0).picture, "f/a/shirt");
    EXPECT_EQ(Draw(rig).at(0).picture, "f/a/coat");
}

TEST_F(RigTest, ASlotTurnsWithAllThatHangsOnIt) {
    Package({{"f/gun", R"({
        "slots": [
            {"name": "foot", "pictures": {"box": "box.svg"}},
            {"name": "turn", "at": [100, 0], "turn": 50},
            {"name": "barrel", "parent": "turn", "at": [200, 0], "pictures": {"box": "box.svg"}}],
        "clips": {"idle": {"length": 1}, "attack": {"length": 1, "slots": {"barrel": {"move": [[0, -100, 0]]}}}}})"}},
            {"f/gun/box"});
    Rig* rig = Make("f/gun");
    // Replaces the 50 degrees of the file. The barrel then lies at 100 + 200 = 300, which is 3 in
    // the sea.
    rig->SetTurn("turn", 0);
    ExpectAt(Draw(rig).at(1).upperLeft, {3, 0});
    rig->SetTurn("turn", 90);
    // The 200 of the barrel now point upwards from the turning point at 1, 0. SetTurn goes against
    // the clock, unlike the turn keys of a clip.
    ExpectAt(Draw(rig).at(1).upperLeft, {1, 2});
    rig->Play("attack");
    // The clip moves the barrel back by 100 along the turned direction, so it comes down from 2 to
    // 1. The turn that was set outlasts the start of a clip, and the foot, which hangs on nothing,
    // stays.
    ExpectAt(Draw(rig).at(1).upperLeft, {1, 1});
    ExpectAt(Draw(rig).at(0).upperLeft, {0, 0});
    rig->SetTurn("lost", 1);
}

TEST_F(RigTest, EveryFigureOfTheGameMoves) {
    // These clips draw nothing although their figures have pictures. The check below also fails
    // when one of them begins to show something, so the list has to be kept up to date.
    const std::set<std::string> restsUnseen = {"figures/foundry-sweep/rig.bin daiji",
                                               "figures/room-lock/rig.bin daiji"};
    int figures = 0;
    for (auto& path : ContentBelow("")) {
        if (!path.ends_with("/rig.bin")) continue;
        SCOPED_TRACE(path);
        ++figures;
        Rig* rig = Make(path);
        ASSERT_TRUE(rig->GetRig());
        auto& slots = rig->GetRig()->slots;
        bool hasPictures = std::any_of(slots.begin(), slots.end(), [](auto& slot) { return !slot.pictures.empty(); });
        for (auto& name : rig->ClipNames()) {
            bool seen = false;
            rig->Play(0, name, true);
            // 16 drawings, 0.125 seconds apart, cover two seconds of each clip.
            for (int i = 0; i < 16; ++i) {
                for (auto& one : Draw(rig)) {
                    seen = true;
                    // Nothing flies off: the largest are the clouds that cover the screen.
                    for (Vec2 corner : {one.upperLeft, one.lowerRight}) ASSERT_LT(corner.Length(), 40) << name;
                }
                Run(0.125f);
            }
            EXPECT_EQ(seen, hasPictures && !restsUnseen.count(path + " " + name)) << name;
        }
        Destroy(rig->object);
    }
    // Without this the test would pass when no figures are found.
    EXPECT_GT(figures, 40);
}

}  // namespace
