// Each dialog of the game, looked over in two languages on three screens. With SCREENS_PICTURES=/tmp/screens a picture
// of each is saved there.

#include <algorithm>
#include <filesystem>

#include "AllScreens.h"
#include "GameTest.h"
#include "ScreenCheck.h"
#include "StaticData/StaticTranslationText.h"
#include "actions/Battles.h"
#include "core/Constant.h"
#include "core/Dialogs.h"
#include "core/SceneHelper.h"
#include "core/TextLanguage.h"
#include "engine/controls/Button.h"
#include "engine/controls/Canvas.h"
#include "engine/controls/Image.h"
#include "engine/controls/ScrollView.h"
#include "engine/controls/Text.h"
#include "engine/draw/View.h"
#include "engine/input/Input.h"
#include "engine/input/Reach.h"
#include "engine/object/Object.h"
#include "model/RunningManager.h"
#include "scene/BattleScene.h"
#include "ui/DialogManager.h"
#include "ui/PopComponent.h"
#include "ui/Tabs.h"

namespace {

// What looks like a fault and is none.
bool IsMeant(const std::string& fault) {
    // Each entry is a piece of an object's path, and a fault is let through if the piece occurs
    // anywhere in its text. A shorter piece would hide more than is meant.
    constexpr const char* kMeant[] = {
        "LoadingComponent/mRootNode/Panel/mRootEN/",   // the game's name has a double edge
        "BuyGunDialog/mCanBuyStateObj/mContentTran/",  // the next rooms wait beside the screen
        "LoadingComponent/mRootNode/mVersionText",     // for who reports a fault
    };
    return std::ranges::any_of(kMeant, [&](auto* part) { return fault.find(part) != fault.npos; });
}

// Runs the same tour through the game for each language and size. The steps of the tour bring
// something up and end in Look, which reports the faults and saves the picture. The order matters,
// since one game runs through the whole tour and each step starts from what the last one left.
class Screens : public GameTest, public testing::WithParamInterface<std::tuple<std::string, std::pair<int, int>>> {
  protected:
    Screens() {
        // All of this is set before CheckAll calls Start. Of the three sizes only 1080x2400 gets a
        // notch.
        auto [code, size] = GetParam();
        language = code;
        screen = {float(size.first), float(size.second)};
        hasNotch = size.second == 2400;
        isDrawn = kPictures;
        if (kPictures) std::filesystem::create_directories(kPictures);
    }

    // The three tests differ in what prepare does to the player. It is a plain function pointer,
    // so a lambda passed here can't capture anything.
    void CheckAll(const char* player, void (*prepare)()) {
        mPlayer = player;
        Start();
        Wait(0.5f);
        // Has to come before the tap on guest, while the login still stands there.
        LookInto(Constant::LoginDialog);
        Press("LoginDialog/guest");
        Wait(2);
        LookAtAll("start");
        // After the login and before the home screen opens, so that the home screen is built from
        // what the player then owns.
        prepare();
        Press("enterGame");
        Wait(3);
        CloseAll();
        LookAtAll("home");
        LookIntoTheDrawer();
        SailTo(SailRouteEventType::Pub);
        Wait(2);  // the ship lies at anchor: nothing more comes up by itself
        LookInTheOtherLanguage();
        for (auto& one : AllScreens()) Open(one);
        CloseAll();
        // This question isn't one of the manager's dialogs, so it is looked at through its own
        // object and closed through its own button.
        DialogManager::Instance().AddPopDialog(Translated("删除存档会丢失所有数据，确定要删除吗？"), nullptr,
                                               Always([] {}), true);
        Wait(1);
        Look("question", {PopComponent::Instance().object});
        PopComponent::Instance().ButtonEvent("cancel");
        LookAtPlay();
    }

  private:
    // Null unless the variable is set, and then nothing is drawn or saved; the checks run all the
    // same.
    static inline const char* const kPictures = std::getenv("SCREENS_PICTURES");

    static void Wait(float seconds) { EngineTest::Run(seconds, 0.05f); }
    // Asks again after each wait, because something else may come up once the dialogs are gone.
    static void CloseAll() {
        while (DialogManager::Instance().IsDialogExist()) {
            DialogManager::Instance().DestroyAllDialog();
            Wait(0.5f);
        }
    }
    // Without a slash rfind gives npos, and npos + 1 is 0, so the whole name is kept.
    static std::string NameOf(std::string_view path) {
        path = Stem(path);
        return std::string(path.substr(path.rfind('/') + 1));
    }

    // What the home screen keeps behind "More"
    void LookIntoTheDrawer() {
        if (!IsShown("Column/More")) return;
        Press("Column/More");
        Wait(0.5f);
        Look("drawer", {Game::Find("More/Panel")});
        PressOn({1, 1}, 1);
    }
    // Starts from a state without dialogs, so that what the previous screen left open can't take
    // the taps or stand in the picture.
    void Open(const Screen& one) {
        CloseAll();
        if (one.place) SailTo(*one.place);
        DialogManager::Instance().CreateDialog(one.dialog, one.parameters);
        Wait(one.seconds);
        ReachBeneath(NameOf(one.dialog));
        LookInto(one.dialog);
        // The taps build on one another: if one isn't shown, those after it are dropped as well.
        // Each path begins at the dialog that was opened, even when a tap has brought up another.
        for (std::string tap : one.taps) {
            if (!IsShown(NameOf(one.dialog) + "/" + tap)) break;
            Press(NameOf(one.dialog) + "/" + tap);
            Wait(one.seconds);
            // The last active dialog among the children wins, and that one is looked at. If the
            // tap has closed them all there is nothing to see, and the next tap ends the loop.
            Object* top = nullptr;
            for (auto* child : DialogManager::Instance().object->Children())
                if (child->IsActive() && child->Get<BaseDialog>()) top = child;
            if (!top) continue;
            ReachBeneath(top->name);
            Look(top->name, {top});
        }
    }
    // With what its tabs show, and the ends of its lists.
    void LookInto(const char* path) {
        std::string name = NameOf(path);
        Object* dialog = Game::Find("DialogManager/" + name);
        // A failed ASSERT leaves this method only; the tour goes on with the next screen.
        ASSERT_TRUE(dialog) << name;
        // Has to be asked first, since the looks below move the lists and change the tabs.
        bool isAtHand = HasReward(*dialog);
        LookToTheEnd(*dialog);
        // The first tab is skipped because its page is the one that was just looked at.
        for (auto* tabs : dialog->GetAllBelow<TabWightItems>())
            for (size_t i = 1; i < tabs->object->Children().size(); ++i) {
                if (!tabs->object->Children()[i]->IsActiveInTree()) continue;
                tabs->ButtonClick(int(i));
                Wait(0.5f);
                LookToTheEnd(*dialog);
            }
        LookForRewards(*dialog, isAtHand);
    }
    // Something that can be collected with a tap.
    static bool HasReward(const Object& dialog) {
        // A button counts if its label is the word for collecting in the language of the moment
        // and a tap would really get to it. One that is scrolled out of view or covered doesn't
        // count.
        return std::ranges::any_of(dialog.GetAllBelow<Button>(), [](auto* button) {
            auto* label = button->object->template GetBelow<Text>();
            return label && label->GetText() == Translated("领奖") && IsReachable(*button->object);
        });
    }
    // They are in sight as the dialog opens, or a dot on their tab tells of them.
    static void LookForRewards(const Object& dialog, bool isAtHand) {
        // Without tabs, a reward that wasn't at hand must not turn up by scrolling. With tabs,
        // each one that hides a reward needs a dot; the first is excused if a reward was in sight
        // from the start.
        auto allTabs = dialog.GetAllBelow<TabWightItems>();
        if (allTabs.empty() && !isAtHand) {
            EXPECT_FALSE(HasRewardSomewhere(dialog)) << dialog.name << " opens with its rewards out of sight";
        }
        for (auto* tabs : allTabs)
            for (size_t i = isAtHand ? 1 : 0; i < tabs->object->Children().size(); ++i) {
                Object& tab = *tabs->object->Children()[i];
                if (!tab.IsActiveInTree()) continue;
                tabs->ButtonClick(int(i));
                Wait(0.5f);
                // The dot is asked for first, as the search scrolls through every list and takes
                // far longer.
                EXPECT_TRUE(HasDot(dialog, tab) || !HasRewardSomewhere(dialog))
                    << dialog.name << ": no dot tells of the rewards behind tab " << i;
            }
    }
    // The dot needn't be a child of the tab, so its place is compared instead. Its pixel is turned
    // into the tab's own coordinates, measured from the middle. For a tab of 200 by 80 and a dot
    // 30 high, it may be 100 away sideways and 70 up or down.
    static bool HasDot(const Object& dialog, const Object& tab) {
        return std::ranges::any_of(dialog.GetAllBelow<Image>(), [&](auto* image) {
            auto& picture = image->GetPicture();
            if (!image->object->IsActiveInTree() || !picture || picture->path != "ui/mark-dot") return false;
            Vec2 away = View::ToWindow(tab).Inverse() * Input::PixelOf(*image->object), size = tab.AsPanel()->Size();
            return std::abs(away.x) <= size.x / 2 && std::abs(away.y) <= size.y / 2 + image->Size().y;
        });
    }
    // Moves each visible list in steps of half its view, so that no row is missed between two
    // stops. With a content of 1000 and a view of 400, 600 are hidden and the stops are 0, 0.33
    // and 0.67. The list then goes to 1, which the last question covers. A list that fits is left
    // alone.
    static bool HasRewardSomewhere(const Object& dialog) {
        for (auto* list : dialog.GetAllBelow<ScrollView>()) {
            float seen = list->ViewSize().y;
            if (!list->object->IsActiveInTree() || !list->content || seen <= 0) continue;
            float hidden = list->content->AsPanel()->Size().y - seen;
            for (float above = hidden; above > 0; above -= seen / 2) {
                list->SetNormalisedPosition({0, 1 - above / hidden});
                Wait(0.1f);
                if (HasReward(dialog)) return true;
            }
            if (hidden > 0) list->SetNormalisedPosition({0, 1});
        }
        Wait(0.1f);
        return HasReward(dialog);
    }
    // Wherever a tap on a dialog lands, nothing beneath it answers.
    void ReachBeneath(const std::string& dialog) {
        // Tries 5 columns and 15 rows, 75 points in all. A point that hits no object fails too,
        // since the tap would go through to the sea. Only the last wrong hit is named.
        std::string beneath;
        for (float x : {0.02f, 0.26f, 0.5f, 0.74f, 0.98f})
            for (float y = 0.01f; y < 1; y += 0.07f) {
                Object* hit = Input::HitAt({x * screen.x, y * screen.y});
                std::string path = hit ? hit->Path() : "the sea";
                if (path.find("DialogManager/" + dialog) == path.npos) beneath = path;
            }
        EXPECT_EQ(beneath, "") << "takes taps beneath " << dialog;
    }
    void LookToTheEnd(Object& dialog) {
        Look(dialog.name, {&dialog});
        bool isLong = false;
        for (auto* list : dialog.GetAllBelow<ScrollView>()) {
            if (!list->object->IsActiveInTree() || !list->content) continue;
            Vec2 all = list->content->AsPanel()->Size(), seen = list->ViewSize();
            // One unit of overhang isn't taken for a list that can be scrolled.
            if (all.x <= seen.x + 1 && all.y <= seen.y + 1) continue;
            // All long lists go to their end before the second look, so one picture shows them
            // together.
            list->SetNormalisedPosition({1, 0});
            isLong = true;
        }
        if (!isLong) return;
        Wait(0.5f);
        Look(dialog.name, {&dialog});
    }
    // Whatever stands there when the player changes it follows, there and back.
    void LookInTheOtherLanguage() {
        // Goes to the other script and back, so that the rest of the tour runs in the language it
        // began with. The titles keep the language of the run, and only the count tells these
        // pictures apart.
        auto before = RunningManager::VersionLanguage();
        for (auto next : {ChineseTexts() ? RunningManager::LANGUAGE::EN : RunningManager::LANGUAGE::TW, before}) {
            RunningManager::SetVersionLanguage(next);
            Wait(0.5f);
            CloseAll();
            LookAtAll("home");
        }
    }
    // A fight, and the games that have a scene of their own.
    void LookAtPlay() {
        ApiHelper::StartBattle(
            100101, Always([](int, const BattleChapterData& fight) { BattleScene::Instance().EnterFight(fight); }));
        Wait(8);
        LookAtAll("fight");
        // Each scene is looked at twice, as it waits for the start and while it is played.
        for (auto* scene : {Constant::CatchMiniGameScene, Constant::SpiritPlantScene}) {
            SceneHelper::Instance().LoadSceneAsync(scene);
            Wait(4);
            CloseAll();
            LookAtAll(scene);
            Press("start");
            Wait(1);
            LookAtAll(scene);
        }
    }
    void LookAtAll(const std::string& name) {
        std::vector<Object*> canvases;
        for (auto* canvas : View::Canvases()) canvases.push_back(canvas->object);
        Look(name, canvases);
    }
    // The count goes up with each look of the same name, so a later picture of "home" doesn't
    // replace an earlier one. The player is in the title because the three tests save to one
    // folder.
    void Look(const std::string& name, const std::vector<Object*>& parts) {
        std::string title =
            fmt::format("{}-{}-{}-{}x{}-{}", name, ++mLooks[name], language, screen.x, screen.y, mPlayer);
        // Faults are added without ending the test, so one run lists them all.
        for (auto* part : parts)
            for (auto& fault : FindFaults(*part))
                if (!IsMeant(fault)) ADD_FAILURE() << title << ": " << fault;
        if (kPictures) game->SavePicture(fmt::format("{}/{}.png", kPictures, title));
    }

    std::string mPlayer;
    std::map<std::string, int> mLooks;
};

TEST_P(Screens, Locked) {
    CheckAll("locked", [] {});
}
TEST_P(Screens, Empty) { CheckAll("empty", OwnNothing); }
TEST_P(Screens, Full) { CheckAll("full", OwnEverything); }

// Test names may hold only letters, digits and underscores, which gives "en_1080x1920".
std::string Title(const testing::TestParamInfo<Screens::ParamType>& info) {
    auto [code, size] = info.param;
    return fmt::format("{}_{}x{}", code, size.first, size.second);
}
// Three sizes in two languages for three players make 18 runs of the whole tour.
constexpr std::pair<int, int> kScreens[] = {{1080, 1920}, {1080, 2400}, {1536, 2048}};
INSTANTIATE_TEST_SUITE_P(All, Screens,
                         testing::Combine(testing::Values(std::string("en"), std::string("zh")),
                                          testing::ValuesIn(kScreens)),
                         Title);

}  // namespace
