/*
 * Scrolls water and scenery past the ship and lets weather come and go. UpdateSceneObject keeps a
 * window of tiles around the distance sailed: it settles which sea is shown, gives tiles to route
 * events, fills the gaps with random scenes, then places the tiles and drops those left behind.
 * UpdateWeather works on mIsWeather and a single timer, which counts up during weather and down
 * between two spells.
 */
#include <algorithm>
#include <cmath>

#include "BattleScene.h"
#include "ShipBackgroundComponent.h"
#include "StaticData/StaticChapter.h"
#include "StaticData/StaticConfig.h"
#include "StaticData/StaticShipData.h"
#include "battle/BattleManager.h"
#include "core/helpers/RandomHelper.h"
#include "engine/Engine.h"
#include "engine/object/Object.h"
#include "engine/object/Prefab.h"
#include "model/RunningManager.h"
#include "model/UserModel.h"
#include "rules/Unlock.h"

namespace {

constexpr float kGroupWidth = 29.2f;  // of each of the two stretches of water that take turns
constexpr float kTileWidth = 15;      // of scenery
constexpr float kOutOfSight = -40;
constexpr float kWeatherTime = 20;
constexpr float kWeatherDepth = -7.5f;  // before the ship, behind signs and what sailors say

// Indexed by the background number less one. Its length is also the upper limit in Background(),
// so a name added at the end widens the range by itself.
constexpr const char* kWaters[] = {"SeaMist", "SeaReef", "SeaBells", "SeaDeep", "SeaStorm"};

std::string PlaceName(SailRouteEventType type) {
    using enum SailRouteEventType;
    switch (type) {
        case Battle:
        case EliteBattle:
            // clang-format off
        case DriftingGroup: return "BackgroundNode6";
        case Pub: return "BackgroundNode2";
        case Market: return "BackgroundNode3";
        case Altar: return "BackgroundNode4";
        case Tribe: return "BackgroundNode5";
        case BoxIsland: return "BackgroundNode7";
        case ReceiveSalvageReward: return "BackgroundNode8";
        case SanXianGuiDong: return "BackgroundNode13";
        case HuangJinKuangGong: return "BackgroundNode14";
        case FoodField: return "BackgroundNode15";
        case DiamondField: return "BackgroundNode16";
        case WoodField: return "BackgroundNode17";
        case CatchAnimal: return "BackgroundNode18";
        case CutGrass: return "BackgroundNode19";
        case PuzzleSeaMap: return "BackgroundNode20";
        case RescueBoat: return "BackgroundNode21";
        case ChapterFinish: return "BackgroundFinish";
        default: return "BackgroundNode1";
            // clang-format on
    }
}

// Clamped so that kWaters[result - 1] is in range: 0 gives 1 and 7 gives 5. An unknown chapter
// counts as 1.
int Background() {
    auto* chapter = StaticDataInterface::Chapter->GetChapter(UserModel::Instance().mUnlockChapterID);
    return chapter ? std::clamp(chapter->Background, 1, int(std::size(kWaters))) : 1;
}

}  // namespace

void BattleScene::UpdateBackground(float cx) {
    auto move = [cx](float& x, const Ref<Object>& group) {
        x -= cx;
        // A stretch that has left the view jumps over the other one: -29.5 becomes 28.9. There is
        // one jump a call, so cx must not exceed twice the group's width.
        if (x < -kGroupWidth) x += 2 * kGroupWidth;
        group->SetPosition({x, 0, group->Position().z});
    };
    move(mSeaBackGroupPox1, mSeaBackGroup1);
    move(mSeaBackGroupPox2, mSeaBackGroup2);
}

void BattleScene::UpdateSceneObject() {
    if (int background = Background(); background != mBackground) {  // another sea begins
        // Set before any tile is made, since DrawSceneName and AddSceneObject build their names
        // from it.
        mBackground = background;
        if (auto water = LoadTemplate(fmt::format("Background/{}", kWaters[background - 1])))
            for (auto* group : {&mSeaBackGroup1, &mSeaBackGroup2}) {
                auto children = (*group)->Children();
                for (auto* child : children) Destroy(child);
                // And far enough to either side for a view of the whole fleet.
                for (float x : {-2 * kGroupWidth, 0.f, 2 * kGroupWidth})
                    Instantiate(water, group->get())->SetPosition({x, 0});
            }
        for (auto& tile : mSeaSceneObjectList) Destroy(tile.mObj.get());
        mSeaSceneObjectList.clear();
    }
    auto& route = RunningManager::Instance().mSailRouteInfo;
    // At distance 100 this is floor(60 / 15) + 1 = 5, as tile 4 would lie exactly at -40. The
    // floor matters near the start: at distance 0 it gives -2, a tile at -30, which a plain cast
    // of -2.67 would lose.
    int first = int(std::floor((route.distance + kOutOfSight) / kTileWidth)) + 1;  // the last that is still in sight
    int current = int(route.distance / kTileWidth);
    // Events claim their tiles before the random fill, which skips a taken index. Of two events in
    // one tile, say at 31 and 44, the first in the list wins.
    if (!GameFunction::IsUnlockFunctionFleet(false))
        for (auto& event : route.eventInfos) {
            int index = int(event.distance / kTileWidth);
            if (index >= first && !IsHaveSceneObject(index)) AddSceneObject(index, PlaceName(event.eventType));
        }
    for (int index = first; index <= current + 1; ++index)
        if (!IsHaveSceneObject(index)) AddSceneObject(index, DrawSceneName());

    std::erase_if(mSeaSceneObjectList, [&](auto& tile) {
        tile.mObj->SetPosition({kTileWidth * float(tile.mEventIndex) - route.distance, 0, 0});
        if (tile.mEventIndex >= first) return false;
        Destroy(tile.mObj.get());
        return true;
    });
}

std::string BattleScene::DrawSceneName() const {
    return fmt::format("BackgroundScene{}", mBackground * 1000 + RandomHelper::RandomRange(1, 6));
}

// The tile is listed before its scenery is loaded: with a missing template it stays empty but
// keeps its index taken, so the next update doesn't try again. UpdateSceneObject gives it its
// position.
void BattleScene::AddSceneObject(int index, const std::string& name) {
    Object* tile = Object::Make(name, mSeaSceneObject.get());
    mSeaSceneObjectList.push_back({index, tile});
    auto add = [tile](const std::string& scenery, int row) {
        auto prefab = LoadTemplate("Background/" + scenery);
        if (!prefab) return;
        Object* parts = Instantiate(prefab, tile);
        parts->Get<ShipBackgroundComponent>()->Init(row);
        if (row > 0) parts->SetPosition({RandomHelper::RandomRange(-5.f, 5.f), RandomHelper::RandomRange(-2.5f, 2.5f)});
    };
    add(name, 0);
    if (!GameFunction::IsUnlockFunctionFleet(false)) return;
    // The fleet is seen from afar: there is life between her ships, and more islands beyond them.
    add(fmt::format("BackgroundFleet{}", mBackground * 1000 + RandomHelper::RandomRange(1, 3)), 0);
    for (int row : {1, 2}) add(DrawSceneName(), row);
}

// Old edges go first in either case, so repeated calls don't stack them.
void BattleScene::ShowFightEdges(bool isShown) {
    if (mFightEdges) Destroy(std::exchange(mFightEdges, nullptr).get());
    auto prefab = isShown ? LoadTemplate(fmt::format("Background/FightEdges{}", Background())) : nullptr;
    if (!prefab) return;
    mFightEdges = Instantiate(prefab, mBattleShakeRootObject.get());
    // The sides hold on to the edges of this screen.
    auto& engine = Engine::Instance();
    // Half the window in canvas units, scaled by the camera's goal: a width of 1080 at canvas
    // scale 1 and goal size 9.6 gives 5.4.
    float halfWidth = engine.windowSize.x / 2 / engine.CanvasScale() * mCameraGoal.size / 960;
    for (auto [name, x] : {std::pair("left", -halfWidth), std::pair("right", halfWidth)})
        if (auto* side = mFightEdges->Find(name)) side->SetPosition({x, 0});
}

bool BattleScene::IsHaveSceneObject(int index) const {
    return std::ranges::any_of(mSeaSceneObjectList, [=](auto& tile) { return tile.mEventIndex == index; });
}

// Hidden tiles stay in the list, so their indexes still count as taken until they leave the
// window.
void BattleScene::HideSceneObject(int index) {
    for (auto& tile : mSeaSceneObjectList)
        if (tile.mEventIndex < index) tile.mObj->SetActive(false);
}

// --- Weather

void BattleScene::UpdateWeather(float time) {
    if (!GameFunction::IsUnlockFunctionWeather(false)) return;
    if (GameFunction::IsUnlockFunctionFleet(false)) return EndWeather();  // the fleet sails in fine weather only
    if (!BattleManager::Instance().mIsSail) EndWeather();
    if (mIsWeather) {
        if ((mWeatherTimer += time) >= kWeatherTime) EndWeather();
        return;
    }
    mWeatherTimer = std::max(0.f, mWeatherTimer - time);
    if (mWeatherTimer > 0 || !BattleManager::Instance().mIsSail) return;
    // Whole division cuts the draw into bands of 25: 60 gives 2 and so weather type 3, while 75
    // and more start nothing. The timer is then still zero, so the next update draws again.
    int roll = RandomHelper::RandomRange(0, 100) / 25;
    if (roll < 3) StartWeather(WeatherType(roll + 1));
}

void BattleScene::StartWeather(WeatherType type) {
    mIsWeather = true;
    mWeatherTimer = 0;
    if (type == WeatherType::Squall) {
        auto* row = StaticDataInterface::ShipData->GetShipData(UserModel::Instance().mShipStage);
        return CreateWeatherUnit({0, (row ? row->DownPos : 0) - 0.75f}, type);
    }
    CreateWeatherUnit({}, WeatherType::Rain, type == WeatherType::Thunder);
    if (type == WeatherType::Thunder) CreateWeatherUnit({0, 7}, type);
}

void BattleScene::CreateWeatherUnit(Vec2 pos, WeatherType type, bool isHeavy) {
    auto data = BattleManager::Instance().New<BattleEffectWeatherData>(BattleObjectCampType::NONE);
    data->mWeatherType = type;
    data->mPos = Vec3(pos, kWeatherDepth);
    // The number of the type is part of the template's name, so the values of WeatherType must
    // match the templates.
    auto* view = AddView(data, fmt::format("Weather{}", int(type)));
    if (view && isHeavy) view->SetCommonTrigger("Attack");
    mWeather.push_back(data);
}

void BattleScene::EndWeather() {
    // UpdateWeather calls this on each update while the ship lies still. Without the guard the
    // pause would be set anew each time and wouldn't run out.
    if (!std::exchange(mIsWeather, false)) return;
    for (auto& weak : std::exchange(mWeather, {}))
        if (auto weather = weak.lock(); weather && weather->mIsActive) weather->FadeOut();
    mWeatherTimer = StaticDataInterface::Configs->GetFloatDataById("WeatherCD");
}
