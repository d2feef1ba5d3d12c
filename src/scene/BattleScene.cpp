#include "BattleScene.h"

#include <algorithm>

#include "ShipBackgroundComponent.h"
#include "core/AudioManager.h"
#include "core/ResourceManager.h"
#include "core/helpers/RandomHelper.h"
#include "engine/object/Object.h"
#include "engine/object/Prefab.h"
#include "engine/object/Register.h"
#include "engine/time/Clock.h"

COMPONENT(BattleScene)

namespace {

constexpr float kSpeed = 0.8f;        // units a second
constexpr float kGroupWidth = 29.2f;  // of each of the two stretches of water that take turns
constexpr float kTileWidth = 15;      // of scenery

std::string TemplatePath(const std::string& name) { return "Common/Battle/Prefab/" + name + ".prefab"; }

}  // namespace

void BattleScene::Started() {
    CreateShip();
    AudioManager::Instance().PlayBgMusic("Sound/SailBgm.mp3", true, 0.5f);
}

void BattleScene::CreateShip() {
    ResourceManager::LoadResourceAsync<Prefab>(
        TemplatePath("TreasureShip1"), On(this, [this](const AssetRef<Prefab>& prefab) {
            if (!prefab) return;
            Ref<Object> deck = Instantiate(prefab, mShipNode.get())->Find("crew");
            static constexpr struct { const char* name; Vec2 place; } crew[] = {{"Crew1001", {0.5f, 0.35f}},
                                                                                {"Crew1002", {-1.45f, 0.3f}}};
            for (auto& [name, place] : crew)
                ResourceManager::LoadResourceAsync<Prefab>(
                    TemplatePath(name), On(this, [deck, place = place](const AssetRef<Prefab>& sailor) {
                        if (!sailor || !deck) return;
                        // A sailor's size is that of the world, whatever the ship's scale.
                        Object* made = Instantiate(sailor);
                        made->SetParent(deck.get(), true);
                        made->SetPosition(Vec3(place));
                    }));
        }));
}

void BattleScene::FrameTick() {
    CustomBehaviour::FrameTick();
    float moved = kSpeed * Clock::Instance().FrameTime();
    mDistance += moved;
    UpdateBackground(moved);
    UpdateSceneObject();
}

void BattleScene::UpdateBackground(float cx) {
    auto move = [cx](float& x, const Ref<Object>& group) {
        x -= cx;
        if (x < -kGroupWidth) x += 2 * kGroupWidth;
        group->SetPosition({x, 0, group->Position().z});
    };
    move(mSeaBackGroupPox1, mSeaBackGroup1);
    move(mSeaBackGroupPox2, mSeaBackGroup2);
}

void BattleScene::UpdateSceneObject() {
    int current = int(mDistance / kTileWidth);
    for (int index : {current, current + 1}) {
        if (IsHaveSceneObject(index)) continue;
        mSeaSceneObjectList.push_back({index, nullptr});
        ResourceManager::LoadResourceAsync<Prefab>(
            TemplatePath("Background/" + GetSceneNameByType(1)), On(this, [this, index](const AssetRef<Prefab>& prefab) {
                if (!prefab) return;
                Object* tile = Instantiate(prefab, mSeaSceneObject.get());
                tile->Get<ShipBackgroundComponent>()->Init();
                for (auto& known : mSeaSceneObjectList)
                    if (known.mEventIndex == index) known.mObj = tile;
            }));
    }
    std::erase_if(mSeaSceneObjectList, [&](auto& tile) {
        if (!tile.mObj) return false;
        tile.mObj->SetPosition({kTileWidth * float(tile.mEventIndex) - mDistance, 0, 0});
        if (tile.mObj->WorldPosition().x > -40) return false;
        Destroy(tile.mObj.get());
        return true;
    });
}

bool BattleScene::IsHaveSceneObject(int index) const {
    return std::any_of(mSeaSceneObjectList.begin(), mSeaSceneObjectList.end(),
                       [=](auto& tile) { return tile.mEventIndex == index; });
}

std::string BattleScene::GetSceneNameByType(int type) const {
    return "BackgroundScene" + std::to_string(type * 1000 + RandomHelper::RandomRange(1, 6));
}
