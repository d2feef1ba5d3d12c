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
#include "engine/animation/Rig.h"
#include "engine/assets/Pages.h"
#include "engine/controls/Button.h"
#include "engine/controls/Canvas.h"
#include "engine/controls/Panel.h"
#include "engine/draw/Painter.h"
#include "engine/draw/View.h"
#include "engine/input/Input.h"
#include "engine/input/Reach.h"
#include "engine/object/Object.h"
#include "engine/store/Archive.h"
#include "model/RunningManager.h"
#include "screens/guide/GuideManager.h"
#include "ui/DialogManager.h"
#include "ui/LoadingCricleComponent.h"

namespace {

std::string Setting(const char* name, const char* otherwise) {
    auto* text = std::getenv(name);
    return text ? text : otherwise;
}

// Rows of a list are the same control.
std::string KindOf(const Object& control) { return std::regex_replace(control.Path(), std::regex("[0-9]+"), "#"); }

// The control that it belongs to, or is.
Object* TargetOf(Object* part) {
    while (part && !part->Get<PointerTarget>()) part = part->Parent();
    return part;
}

// The control that a touch there comes to.
Object* TargetAt(Vec2 pixel) { return TargetOf(Input::HitAt(pixel)); }

// What the player sees a button on, and may tap, too: a card, a sailor in his place.
Object* Around(Object& button) {
    for (Object* around = button.Parent(); around; around = around->Parent())
        if (IsReachable(*around) && TargetAt(Input::PixelOf(*around)) == TargetOf(around)) return around;
    return &button;
}

// The record would be gone.
bool EndsGame(const Object* control) { return control && control->name == "deleteRemoteData"; }

bool IsAnswering(const Object& control) {
    auto* button = control.Get<Button>();
    return button && button->interactable && !button->silent;
}

// Whether the finger is still on a button, as if that didn't give way beneath it.
bool IsStillOn(Object& button, Vec2 pixel) {
    float pressed = std::exchange(button.pressScale, 1);
    bool isOn = Input::MeantAt(pixel) == &button;
    button.pressScale = pressed;
    return isOn;
}

void AddControls(Object& object, std::vector<Object*>& controls) {
    if (!object.IsActive()) return;
    if (object.Get<PointerTarget>()) controls.push_back(&object);
    for (auto* child : object.Children()) AddControls(*child, controls);
}

bool IsAtHome() { return BattleManager::Instance().mIsSail && !DialogManager::Instance().IsDialogExist(); }

// Its price may be paid at any moment.
bool IsGunUnderWay() { return !BattleManager::Instance().GetAll<BattleBuildingEventData>().empty(); }

// All that a tap can take from the player: goods, and who or what has a place.
std::map<std::string, int64_t> Belongings() {
    auto& player = UserModel::Instance();
    std::map<std::string, int64_t> there{{"uses of the compass", player.mShipCompassTimes}};
    if (!IsGunUnderWay()) there.insert(player.mProps.begin(), player.mProps.end());
    there.erase("GachaPoints");  // they end with the festival
    auto add = [&](const char* what, auto id, auto place) { there[fmt::format("{} {} at {}", what, id, place)] = 1; };
    for (auto& [uid, sailor] : player.mMyHeroInfos) add("sailor", uid, "all");
    for (auto& [uid, collectible] : player.mCollectInfos) add("collectible", uid, "all");
    for (auto& [type, cabin] : player.mShipBuildInfos) {
        for (auto uid : cabin.heroUIDs) add("sailor", uid, EnumName(type));
        for (auto& [place, slot] : cabin.collectiblesSlotInfos)
            if (player.mCollectInfos.contains(slot.collectUID)) add("collectible", slot.collectUID, EnumName(type));
    }
    for (auto& [id, ship] : player.mFleetSlotInfos) {
        if (ship.heroUId != 0) add("sailor", ship.heroUId, id);
        if (!ship.skinID.empty()) add("skin", ship.skinID, id);
    }
    for (auto& [place, slot] : player.mGunSlotInfos)
        if (!slot.gunID.empty()) add("gun", slot.gunID, place);
    for (auto& [type, part] : player.mNewWearShipPartInfos)
        if (!part.partID.empty()) add("part", part.partID, EnumName(type));
    for (auto& find : player.mSalvageGoodsIDs) ++there["find " + find];
    return there;
}

// What stands on the ship's deck, and who.
std::set<std::string> OnDeck() {
    std::set<std::string> there;
    auto& session = BattleManager::Instance();
    // A fight has its own crew, and where work is under way a start begins it anew.
    if (!session.mIsSail || IsGunUnderWay() || RunningManager::Instance().IsShipUpStage) return there;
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

// What comes up under a finger that taps on in one place, and how long it has been in sight.
class UnderFinger {
  public:
    explicit UnderFinger(Vec2 pixel) : mPixel(pixel), mFirst(TargetAt(pixel)) { Look(); }

    void Look() {
        mHasChanged |= TargetAt(mPixel) != mFirst.get();
        Object* hit = Input::HitAt(mPixel);
        // A lesson and what catches taps while something opens hide nothing.
        if (hit && (hit->GetAbove<GuideManager>() || hit->GetAbove<LoadingCricleComponent>()))
            hit = Input::HitAt(mPixel, hit);
        Ref<BaseDialog> dialog = hit ? hit->GetAbove<BaseDialog>() : nullptr;
        if (std::exchange(mDialog, dialog) != dialog) mUncovered = mHasChanged ? Clock::Now() : 0;
        auto before = std::exchange(mControls, {});
        if (dialog) LookAt(*dialog->object, before);
    }
    // Seconds; a window may have to be uncovered first.
    double SeenFor(const Object& control) const {
        auto seen = mControls.find(&control);
        bool isPart = control.GetAbove<BaseDialog>();
        int64_t since = !isPart ? 0 : seen == mControls.end() ? Clock::Now() : seen->second.second;
        return double(Clock::Now() - std::max(since, mUncovered)) / 1000;
    }
    // Something else, and the player has had so many seconds to notice.
    bool HasShown(double seconds) const {
        Object* now = TargetAt(mPixel);
        return mHasChanged && now && SeenFor(*now) >= seconds;
    }

  private:
    using Controls = std::map<const Object*, std::pair<Ref<Object>, int64_t>>;
    void LookAt(Object& object, const Controls& before) {
        auto* panel = object.AsPanel();
        if (!object.IsActive() || (panel && (panel->alpha == 0 || panel->rehearses))) return;
        if (object.Get<PointerTarget>()) {
            auto seen = before.find(&object);
            bool isNew = mHasChanged && (seen == before.end() || !seen->second.first);
            mControls[&object] = {&object, isNew ? Clock::Now() : seen == before.end() ? 0 : seen->second.second};
        }
        for (auto* child : object.Children()) LookAt(*child, before);
    }

    Vec2 mPixel;
    Ref<Object> mFirst;
    bool mHasChanged = false;
    Ref<BaseDialog> mDialog;
    int64_t mUncovered = 0;
    Controls mControls;  // of that dialog, and since when each is in sight
};

// Each picture comes half a second after somebody has asked for it.
class LatePages final : public PageKeeper {
  public:
    void WillShow(int page) override { mComing.try_emplace(page, HalfASecondOn()); }
    bool IsThere(int page) override {
        WillShow(page);
        return Clock::Now() >= mComing[page];
    }
    void ExpectMore() override { mReady = HalfASecondOn(); }
    bool AllReady() override { return Clock::Now() >= mReady; }

  private:
    static int64_t HalfASecondOn() { return Clock::Now() + 500; }
    std::map<int, int64_t> mComing;
    int64_t mReady = 0;
};

// Notes whether the pictures that it shall draw are there.
struct Onlooker : Painter {
    void Draw(const Picture& picture, Rect, Rect, const Matrix&, Colour) override {
        (PictureIsThere(picture) ? isSeen : isLacking) = true;
    }
    void Fill(Rect, const Matrix&, Colour) override {}
    void Draw(const TextBlock&, Vec2, const Matrix&, float) override {}
    void Triangles(const std::vector<Corner>&, const Matrix&, const Picture*) override {}
    void BeginClip(Rect, const Matrix&) override {}
    void EndClip() override {}
    bool isSeen = false, isLacking = false;
};

void ExpectWholeFigures() {
    for (auto* root : {&Engine::Instance().Kept(), &Engine::Instance().Scene()})
        for (auto* figure : root->GetAllBelow<Rig>()) {
            if (!figure->object->IsActiveInTree()) continue;
            Onlooker onlooker;
            figure->Draw(onlooker, {}, 1);
            EXPECT_FALSE(onlooker.isSeen && onlooker.isLacking) << figure->object->Path() << " is seen in parts";
        }
}

}  // namespace

RandomPlayer::RandomPlayer()
    : mDraw(std::stoul(Setting("RANDOM_PLAYER_SEED", "1"))), mPages(std::make_shared<LatePages>()) {
    hasLessons = false;
    ListenToLog([](LogLevel level, const std::string& text) {
        // Who taps twice in haste asks twice for the same screen.
        bool isHaste = text.find("请勿重复创建") != std::string::npos;
        if (level == LogLevel::Error && !isHaste) ADD_FAILURE() << "in the log: " << text;
    });
    if (auto save = Setting("RANDOM_PLAYER_SAVE", ""); !save.empty()) ContinueFrom(save);
}

RandomPlayer::~RandomPlayer() { SetPageKeeper(nullptr); }

void RandomPlayer::Prosper(int level) {
    auto& player = Player();
    for (auto& [prop, count] : OrderedMap(player.mProps)) player.UpdateProps(prop, 1'000'000);
    for (auto* prop : {"Gold", "Wood", "Food", "Iron", "Diamond", "TechnologyPoint"})
        player.UpdateProps(prop, 100'000'000);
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
    } else if (kind < 7) {
        PlayOnSlowPhone();
    } else if (kind < 30) {
        Slip();
    } else if (auto* control = Choose()) {
        bool isNew = mTapped[KindOf(*control)] == 1;
        Pick(isNew ? 2 : 6) ? Tap(*control) : TapOn(*control);
    }
    constexpr float kPauses[] = {0.02f, 0.05f, 0.3f, 0.5f, 1, 2};
    Wait(kPauses[Pick(6)]);
    Run(0);  // looks at the texts
}

void RandomPlayer::Wait(float seconds) {
    if (mPicture > 0) {
        for (mLate += seconds; mLate >= mPicture && !Engine::Instance().HasQuit(); mLate -= mPicture) NextPicture();
        return;
    }
    for (int frames = int(seconds * 60 + 0.5f); frames > 0 && !Engine::Instance().HasQuit(); --frames)
        EngineTest::Run(1 / 60.f);
}

// On a slow phone: there is no time for as many frames of the game as the clock asks for, and only then a picture.
void RandomPlayer::NextPicture() {
    constexpr int kFrames = 6;
    EngineTest::Run(kFrames / 60.f);
    Clock::SetNow(Clock::Now() + int64_t(mPicture * 1000) - kFrames * 1000 / 60);
    ExpectWholeFigures();
    Input::Instance().Shown();
}

// Anywhere on it that a finger reaches.
Vec2 RandomPlayer::PlaceOn(Object& control) {
    Rect area = control.AsPanel()->Area();
    for (int tries = 0; tries < 5; ++tries) {
        Vec2 share{(float(Pick(100)) + 0.5f) / 100, (float(Pick(100)) + 0.5f) / 100};
        Vec2 pixel = View::ToWindow(control) * Vec2{area.x + area.width * share.x, area.y + area.height * share.y};
        bool isOnScreen = Rect{0, 0, screen.x, screen.y}.Contains(pixel);
        if (isOnScreen && TargetAt(pixel) == &control) return pixel;
    }
    return Input::PixelOf(control);
}

// A finger comes down up to three millimetres beside the middle of what it means.
Vec2 RandomPlayer::PlaceBeside(const Object& meant) {
    float turn = float(Pick(360)) * 0.01745f, miss = float(Pick(49));
    Vec2 place = Input::PixelOf(meant) + Vec2{std::cos(turn), std::sin(turn)} * miss;
    return {std::clamp(place.x, 1.f, screen.x - 1), std::clamp(place.y, 1.f, screen.y - 1)};
}

// Once or several times, shortly or long, on the spot or with a drag, with one finger or two.
void RandomPlayer::Tap(Object& control) {
    auto& input = Input::Instance();
    Vec2 from = Pick(3) ? PlaceBeside(control) : PlaceOn(control);
    if (EndsGame(Input::MeantAt(from))) return;
    Vec2 to = Pick(12) ? from : Vec2{float(Pick(1080)), float(Pick(1920))};
    int times = Pick(4) ? 1 : 2 + Pick(4), frames = Pick(20) ? 1 + Pick(5) : 90, pause = Pick(8);
    Object* second = Pick(20) ? nullptr : Choose();
    Vec2 beside = second ? PlaceOn(*second) : Vec2();
    Tell(fmt::format("{} at {:.0f} {:.0f} x{} for {} frames, pause {}{}{}", control.Path(), from.x, from.y, times,
                     frames, pause, to == from ? "" : fmt::format(", to {} {}", to.x, to.y),
                     second ? ", and " + second->Path() : ""));
    Ref<Object> single = times == 1 && to == from && !second ? Input::MeantAt(from) : nullptr;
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
    Wait(mPicture);
    input.buttonPressed.Remove(hear);
    // The dark around a lesson may have come in between.
    EXPECT_TRUE(!isMeant || heard > 0 || !Step().empty()) << "a tap is lost";
}

// The finger misses what it means, and something else hears it. That takes nothing from the player.
void RandomPlayer::Slip() {
    struct Miss {
        Object *meant, *hit;
        Vec2 place;
    };
    std::vector<Miss> misses;
    std::vector<double> weights;
    for (auto* control : Controls())
        for (auto* meant : {control, Around(*control)}) {
            Vec2 place = PlaceBeside(*meant);
            Object* hit = Input::MeantAt(place);
            if (!hit || hit == meant || !IsAnswering(*hit) || EndsGame(hit)) continue;
            // Neither a card nor what drifts at sea is meant where the finger touches a button.
            bool isAtSea = std::ranges::count(View::Boards(), meant->GetAbove<Canvas>()) > 0;
            if (TargetAt(place) == hit && (isAtSea || !meant->Get<Button>())) continue;
            misses.push_back({meant, hit, place});
            weights.push_back(1. / (1 + mTapped["beside " + KindOf(*hit)]));
        }
    if (misses.empty()) return;
    auto& [meant, hit, place] = misses[std::discrete_distribution<size_t>(weights.begin(), weights.end())(mDraw)];
    ++mTapped["beside " + KindOf(*hit)];
    std::string slip = fmt::format("{} for {} at {:.0f} {:.0f}", hit->Path(), meant->Path(), place.x, place.y);
    Ref<Object> expected = hit;
    while (Input::Instance().IsPaused(place)) Wait(1 / 60.f);
    if (Input::MeantAt(place) != expected.get()) return;
    Tell(slip);
    auto had = Belongings();
    TapAt(place);
    auto has = Belongings();
    for (auto& [name, count] : had) EXPECT_GE(has[name], count) << name << " is taken by " << slip;
}

// Whoever is in a hurry taps on in one place until they see what has changed there. They don't pay diamonds twice for it,
// nor close or buy what they haven't seen yet.
void RandomPlayer::TapOn(Object& control) {
    constexpr float kReaction = 0.4f, kPatience = 4;
    auto& input = Input::Instance();
    Vec2 pixel = PlaceOn(control);
    float gap = 0.2f + 0.1f * float(Pick(5));
    Tell(fmt::format("{} at {:.0f} {:.0f} again and again, each {:.1f} s", control.Path(), pixel.x, pixel.y, gap));
    while (input.IsPaused(pixel)) Wait(1 / 60.f);
    UnderFinger under(pixel);
    struct {
        std::string button;
        Ref<BaseDialog> dialog;
        OrderedMap<std::string, int64_t> props;
    } unseen;
    Action<> hear = Always([&] {
        Object* hit = TargetAt(pixel);
        auto* dialog = hit ? hit->GetAbove<BaseDialog>() : nullptr;
        if (dialog && under.SeenFor(*hit) < kReaction) unseen = {hit->Path(), dialog, Player().mProps};
    });
    input.buttonPressed.Add(hear);
    int payments = 0;
    int64_t diamonds = Owned("Diamond");
    float next = 0;
    for (float time = 0; time < kPatience && !under.HasShown(kReaction); time += 1 / 60.f) {
        if (time >= next) {
            input.Press(0, pixel);
            Wait(1 / 60.f);
            input.Release(0, pixel);
            next = time + gap;
        }
        Wait(1 / 60.f);
        if (Engine::Instance().HasQuit()) break;
        under.Look();
        payments += Owned("Diamond") < diamonds;
        diamonds = Owned("Diamond");
        if (unseen.button.empty()) continue;
        bool isClosed = !unseen.dialog || unseen.dialog->GetDestroy();
        bool isPaid = !IsGunUnderWay() &&
                      std::ranges::any_of(unseen.props, [](auto& prop) { return Owned(prop.first) < prop.second; });
        EXPECT_FALSE(isClosed || isPaid) << unseen.button << " was tapped before it could be seen";
        unseen = {};
    }
    input.buttonPressed.Remove(hear);
    EXPECT_LE(payments, 1) << "diamonds were paid unseen";
}

// Its timers keep to the clock all the same.
void RandomPlayer::PlayOnSlowPhone() {
    mPicture = 0.1f + 0.05f * float(Pick(4));
    Tell(fmt::format("on a phone that takes {:.2f} s for a picture", mPicture));
    SetPageKeeper(mPages.get());
    int64_t begun = Clock::Now(), played = Player().mGameOnLineTime;
    for (int acts = 10; acts > 0 && !Engine::Instance().HasQuit() && !HasFailure(); --acts) {
        if (auto* control = Choose()) Pick(3) ? Tap(*control) : TapOn(*control);
        Wait(1);
    }
    SetPageKeeper(nullptr);
    mPicture = mLate = 0;
    if (Engine::Instance().HasQuit()) return;
    EXPECT_NEAR(Player().mGameOnLineTime - played, (Clock::Now() - begun) / 1000, 4) << "the timers are late";
}

// What the player has is there again, and what stood on deck.
void RandomPlayer::Restart() {
    Tell("restart");
    // Who leaves during the first lesson begins anew.
    if (hasLessons && !HasLearnt(StaticDataInterface::Guide->GetStartGuideGroupID())) return EnterGame();
    Wait(0.1f);  // a gun that has just been finished shows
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

// Those that a finger reaches.
std::vector<Object*> RandomPlayer::Controls() {
    std::vector<Object*> controls;
    for (auto* root : {&Engine::Instance().Kept(), &Engine::Instance().Scene()}) AddControls(*root, controls);
    std::erase_if(controls, [](auto* control) {
        if (!IsReachable(*control) || EndsGame(control)) return true;
        // A row or a window catches taps, too, but its buttons are what matters.
        return TargetAt(Input::PixelOf(*control)) != control;
    });
    return controls;
}

Object* RandomPlayer::Choose() {
    auto controls = Controls();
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
