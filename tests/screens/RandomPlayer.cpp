#include "RandomPlayer.h"

#include <filesystem>
#include <nlohmann/json.hpp>
#include <regex>
#include <set>

#include "StaticData/StaticGuide.h"
#include "StaticData/StaticShipData.h"
#include "battle/BattleManager.h"
#include "battle/effect/BattleBubbleData.h"
#include "battle/object/BattleBaseObjectUnit.h"
#include "battle/parts/SeaComponents.h"
#include "battle/parts/ShipComponents.h"
#include "battle/ship/BattleBuildingObjectData.h"
#include "battle/ship/BattleCrewObjectData.h"
#include "battle/ship/BattleShipObjectData.h"
#include "battle/ship/BattleTurretObjectData.h"
#include "engine/controls/Button.h"
#include "engine/controls/Panel.h"
#include "engine/draw/View.h"
#include "engine/input/Input.h"
#include "engine/input/Reach.h"
#include "engine/object/Object.h"
#include "engine/store/Archive.h"
#include "model/RunningManager.h"
#include "ui/DialogManager.h"

namespace {

std::string Setting(const char* name, const char* otherwise) {
    auto* text = std::getenv(name);
    return text ? text : otherwise;
}

// Rows of a list are the same control.
std::string KindOf(const Object& control) { return std::regex_replace(control.Path(), std::regex("[0-9]+"), "#"); }

// The control that a touch there comes to.
Object* TargetAt(Vec2 pixel) {
    Object* hit = Input::HitAt(pixel);
    while (hit && !hit->Get<PointerTarget>()) hit = hit->Parent();
    return hit;
}

bool IsAnswering(const Object& control) {
    auto* button = control.Get<Button>();
    return button && button->interactable && !button->silent;
}

// Whether the finger is still on a button, as if that didn't give way beneath it.
bool IsStillOn(Object& button, Vec2 pixel) {
    float pressed = std::exchange(button.pressScale, 1);
    bool isOn = TargetAt(pixel) == &button;
    button.pressScale = pressed;
    return isOn;
}

void AddControls(Object& object, std::vector<Object*>& controls) {
    if (!object.IsActive()) return;
    if (object.Get<PointerTarget>()) controls.push_back(&object);
    for (auto* child : object.Children()) AddControls(*child, controls);
}

bool IsAtHome() { return BattleManager::Instance().mIsSail && !DialogManager::Instance().IsDialogExist(); }

// What stands on the ship's deck, and who.
std::set<std::string> OnDeck() {
    std::set<std::string> there;
    auto& session = BattleManager::Instance();
    // A fight has its own crew, and where work is under way a start begins it anew.
    bool isBuilding = !session.GetAll<BattleBuildingEventData>().empty();
    if (!session.mIsSail || isBuilding || RunningManager::Instance().IsShipUpStage) return there;
    for (auto* gun : session.GetTurretData())
        there.insert(fmt::format("gun {}: {}{}", gun->mSlot, gun->mUnitMod, gun->mIsHide ? ", hidden" : ""));
    for (auto* cabin : session.GetAll<BattleBuildingObjectData>())
        if (!cabin->mIsHide && cabin->mFleetSlotId == 0) there.emplace(EnumName(cabin->mShipBuildType));
    for (auto* sailor : session.GetCrewData()) there.insert(fmt::format("sailor {}", sailor->mUid));
    return there;
}

// Those over the own ship: where there is work, what is being built, the hammer, and the button of the fleet.
std::vector<Object*> SignsOnShip() {
    auto& session = BattleManager::Instance();
    auto& ship = session.mBattleShipObjectData;
    if (!ship || !ship->mShipComponent) return {};  // a small game has the screen
    std::vector<Object*> signs{ship->mShipComponent->mShipBuildComponent->object,
                               ship->mShipComponent->mFleetObject.get()};
    auto add = [&](auto things) {
        for (auto* thing : things)
            if (auto& view = thing->mBattleBaseObjectUnit; view && view->mBattleUnitConfig->mShipEventComponent)
                signs.push_back(view->mBattleUnitConfig->mShipEventComponent->object);
    };
    add(session.GetAll<BattleBuildingObjectData>());
    add(session.GetAll<BattleBuildingEventData>());
    std::erase_if(signs, [](auto* sign) { return !sign || !sign->IsActiveInTree(); });
    return signs;
}

void ExpectFreeSigns() {
    auto signs = SignsOnShip();
    for (auto* sign : signs) {
        Object* hit = TargetAt(Input::PixelOf(*sign));
        EXPECT_TRUE(hit == sign || std::ranges::count(signs, hit) == 0)
            << sign->Path() << " lies under " << hit->Path();
    }
}

void ExpectNothingBelowZero(const nlohmann::json& value, const std::string& path) {
    // Only what is made up to name a thing, or to say that there is none.
    static const std::regex ids("[Uu][Ii][Dd]|m(MyHero|Collect|TrainEvent)Infos/[0-9]+/0");
    EXPECT_TRUE(!value.is_number() || value >= 0 || std::regex_search(path, ids)) << path << " is " << value;
    if (value.is_structured())
        for (auto& [name, part] : value.items()) ExpectNothingBelowZero(part, path + "/" + name);
}

}  // namespace

RandomPlayer::RandomPlayer() : mDraw(std::stoul(Setting("RANDOM_PLAYER_SEED", "1"))) {
    hasLessons = false;
    ListenToLog([](LogLevel level, const std::string& text) {
        // Who taps twice in haste asks twice for the same screen.
        bool isHaste = text.find("请勿重复创建") != std::string::npos;
        if (level == LogLevel::Error && !isHaste) ADD_FAILURE() << "in the log: " << text;
    });
    if (auto save = Setting("RANDOM_PLAYER_SAVE", ""); !save.empty()) ContinueFrom(save);
}

void RandomPlayer::Prosper(int level) {
    auto& player = Player();
    for (auto& [prop, count] : OrderedMap(player.mProps)) player.UpdateProps(prop, 1'000'000);
    for (auto* prop : {"Gold", "Wood", "Food", "Iron", "Diamond"}) player.UpdateProps(prop, 100'000'000);
    while (player.mShipStage < 4) player.ShipUpStage();
    for (auto& [type, cabin] : player.mShipBuildInfos)
        cabin.buildLevel = StaticDataInterface::ShipData->GetShipBuildIsMaxLevel(type, player.mShipStage);
    for (auto& [place, gun] : player.mGunSlotInfos) gun.gunLevel = 20;
    player.mUnlcokLevelID = level;
    player.mUnlockChapterID = player.mBattleChapterID = level / 100 % 100;
    player.mSailExplore = 100;
    player.SaveData();
    EnterGame();
}

void RandomPlayer::Play(const std::function<void()>& begin) {
    std::string where;
    int since = 0;  // the player is there
    int stage = Player().mShipStage;
    for (int acts = std::stoi(Setting("RANDOM_PLAYER_ACTS", "200")); acts > 0 && !HasFailure(); --acts) {
        if (IsAtHome()) {
            since = 0;
            begin();
        }
        Act();
        bool isRebuilt = stage != Player().mShipStage && !OnDeck().empty();
        if (Engine::Instance().HasQuit() || isRebuilt) Restart();
        if (isRebuilt) stage = Player().mShipStage;
        ExpectSoundRecord();
        if (IsAtHome()) ExpectFreeSigns();
        since = Screens() == where ? since + 1 : 0;
        where = Screens();
        EXPECT_LT(since, 250) << "no way out";
    }
    if (!HasFailure()) return;
    std::string acts;
    for (auto& act : mActs) acts += "\n  " + act;
    ADD_FAILURE() << "on " << Screens() << "after" << acts;
}

void RandomPlayer::Act() {
    int kind = Pick(100);
    if (kind < 2) {
        Tell("the back key");
        Engine::Instance().BackKeyUp();
    } else if (kind < 3) {
        int64_t seconds = int64_t(1) << Pick(23);
        Tell(fmt::format("away for {} s", seconds));
        Engine::Instance().FocusChanged(false);
        Wait(0.1f);
        Clock::SetNow(Clock::Now() + seconds * 1000);
        Engine::Instance().FocusChanged(true);
    } else if (kind < 4) {
        Restart();
    } else if (kind < 5) {
        Tell("wait for 30 s");
        Wait(30);
    } else if (auto* control = Choose()) {
        Tap(*control);
    }
    constexpr float kPauses[] = {0.02f, 0.05f, 0.3f, 0.5f, 1, 2};
    Wait(kPauses[Pick(6)]);
    Run(0);  // looks at the texts
}

void RandomPlayer::Wait(float seconds) {
    for (int frames = int(seconds * 60 + 0.5f); frames > 0 && !Engine::Instance().HasQuit(); --frames)
        EngineTest::Run(1 / 60.f);
}

// Anywhere on it that a finger reaches.
Vec2 RandomPlayer::PlaceOn(Object& control) {
    Rect area = control.AsPanel()->Area();
    for (int tries = 0; tries < 5; ++tries) {
        Vec2 share{(float(Pick(100)) + 0.5f) / 100, (float(Pick(100)) + 0.5f) / 100};
        Vec2 pixel = View::ToWindow(control) * Vec2{area.x + area.width * share.x, area.y + area.height * share.y};
        if (TargetAt(pixel) == &control) return pixel;
    }
    return Input::PixelOf(control);
}

// Once or several times, shortly or long, on the spot or with a drag, with one finger or two.
void RandomPlayer::Tap(Object& control) {
    auto& input = Input::Instance();
    Vec2 from = PlaceOn(control), to = Pick(12) ? from : Vec2{float(Pick(1080)), float(Pick(1920))};
    int times = Pick(4) ? 1 : 2 + Pick(4), frames = Pick(20) ? 1 + Pick(5) : 90, pause = Pick(8);
    Object* second = Pick(20) ? nullptr : Choose();
    Vec2 beside = second ? PlaceOn(*second) : Vec2();
    Tell(fmt::format("{} at {:.0f} {:.0f} x{} for {} frames, pause {}{}{}", control.Path(), from.x, from.y, times,
                     frames, pause, to == from ? "" : fmt::format(", to {} {}", to.x, to.y),
                     second ? ", and " + second->Path() : ""));
    Ref<Object> single = times == 1 && to == from && !second ? &control : nullptr;
    int heard = 0;
    Action<> hear = Always([&heard] { ++heard; });
    input.buttonPressed.Add(hear);
    bool isMeant = false;
    for (; times > 0; --times) {
        input.Press(0, from);
        if (second) input.Press(1, beside);
        for (int frame = 1; frame <= frames; ++frame) {
            Wait(1 / 60.f);
            if (to != from) input.Move(0, from + (to - from) * (float(frame) / float(frames)));
        }
        isMeant = single && IsAnswering(*single) && input.Touches() == 1 && IsStillOn(*single, from);
        input.Release(0, to);
        if (second) input.Release(1, beside);
        Wait(float(pause + 1) / 60);
    }
    input.buttonPressed.Remove(hear);
    // The dark around a lesson may have come in between.
    EXPECT_TRUE(!isMeant || heard > 0 || !Step().empty()) << "a tap is lost";
}

// What the player has is there again, and what stood on deck.
void RandomPlayer::Restart() {
    Tell("restart");
    // Who leaves during the first lesson begins anew.
    if (hasLessons && !HasLearnt(StaticDataInterface::Guide->GetStartGuideGroupID())) return EnterGame();
    auto deck = OnDeck();
    auto props = Player().mProps;
    auto sailors = Player().mMyHeroInfos.size(), collectibles = Player().mCollectInfos.size();
    EnterGame();
    // Other props may be points of an activity, which end with it.
    for (auto* prop : {"Gold", "Wood", "Food", "Diamond"}) EXPECT_GE(Player().PropCount(prop), props[prop]) << prop;
    EXPECT_GE(Player().mMyHeroInfos.size(), sailors);
    EXPECT_GE(Player().mCollectInfos.size(), collectibles);
    auto now = OnDeck();
    EXPECT_TRUE(deck.empty() || now.empty() || now == deck)
        << "there are " << testing::PrintToString(now) << "\nbefore there were " << testing::PrintToString(deck);
}

void RandomPlayer::Tell(const std::string& act) {
    mActs.push_back(act);
    if (mActs.size() > 12) mActs.pop_front();
}

// One that a finger reaches.
Object* RandomPlayer::Choose() {
    std::vector<Object*> controls;
    for (auto* root : {&Engine::Instance().Kept(), &Engine::Instance().Scene()}) AddControls(*root, controls);
    std::erase_if(controls, [](auto* control) {
        if (!IsReachable(*control) || control->name == "deleteRemoteData") return true;  // that would end the game
        // A row or a window catches taps, too, but its buttons are what matters.
        return TargetAt(Input::PixelOf(*control)) != control;
    });
    if (controls.empty()) return nullptr;
    std::vector<double> weights;
    for (auto* control : controls) weights.push_back(1. / (1 + mTapped[KindOf(*control)]));
    auto* chosen = controls[std::discrete_distribution<size_t>(weights.begin(), weights.end())(mDraw)];
    ++mTapped[KindOf(*chosen)];
    return chosen;
}

void RandomPlayer::ExpectSoundRecord() {
    auto& player = Player();
    ExpectNothingBelowZero(nlohmann::json::parse(engine::Save(player)), "");
    std::set<int64_t> working, placed;
    auto post = [&](int64_t uid) {
        if (uid == 0 || uid == -1) return;
        EXPECT_TRUE(player.mMyHeroInfos.contains(uid)) << "a sailor who isn't there works";
        EXPECT_TRUE(working.insert(uid).second) << "a sailor works in two places";
    };
    for (auto& [type, cabin] : player.mShipBuildInfos) {
        for (auto uid : cabin.heroUIDs) post(uid);
        for (auto& [index, slot] : cabin.collectiblesSlotInfos) {
            if (slot.collectUID == 0 || slot.collectUID == -1) continue;
            EXPECT_TRUE(player.mCollectInfos.contains(slot.collectUID))
                << "a collectible that isn't there is in a room";
            EXPECT_TRUE(placed.insert(slot.collectUID).second) << "a collectible is in two places";
        }
    }
    for (auto& [id, slot] : player.mFleetSlotInfos) post(slot.heroUId);
}
