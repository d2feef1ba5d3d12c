/*
 * Gives battle data something to be seen by. The creators fill in data and hand it to AddView or
 * AddPooledView, which make an object from a template, tie the two together and pass the view to
 * mBattleUnitList. Objects of effects and enemies come from mPool, the others are instantiated
 * anew. What happens on deck is placed relative to the ship's offset object, so the ship must be
 * set up first. New data whose template doesn't load is ended, or isn't made in the first place.
 */
#include "BattleScene.h"
#include "StaticData/StaticDrift.h"
#include "StaticData/StaticEvent.h"
#include "battle/BattleManager.h"
#include "battle/effect/BattleBubbleData.h"
#include "battle/effect/BattleEffectGoldData.h"
#include "battle/effect/BattleParticleObjectData.h"
#include "battle/parts/SeaComponents.h"
#include "battle/parts/ShipComponents.h"
#include "battle/ship/BattleFleetCrewObjectData.h"
#include "battle/ship/BattleShipObjectData.h"
#include "core/ResourceManager.h"
#include "engine/object/Object.h"
#include "engine/object/Prefab.h"

namespace {

constexpr int kLaziness = 9;  // a row of Event

ShipComponent& ShipPlaces() { return *BattleManager::Instance().mBattleShipObjectData->mShipComponent; }

}  // namespace

// The callback writes to a local by reference, so the load has to complete before
// LoadResourceAsync returns. Null tells the caller that there is no such template.
std::shared_ptr<const Prefab> BattleScene::LoadTemplate(const std::string& name) {
    std::shared_ptr<const Prefab> loaded;
    ResourceManager::LoadResourceAsync<Prefab>("Common/Battle/Prefab/" + name + ".prefab",
                                               Always([&](const AssetRef<Prefab>& prefab) { loaded = prefab; }));
    return loaded;
}

// The list owns the view. The returned pointer survives the list's growth, because the list holds
// pointers and not the views themselves.
BattleBaseObjectUnit* BattleScene::AddBattleUnit(std::unique_ptr<BattleBaseObjectUnit> view) {
    mBattleUnitList.push_back(std::move(view));
    return mBattleUnitList.back().get();
}

// Null means that the template is missing and the data has already been ended, so callers needn't
// end it themselves.
BattleBaseObjectUnit* BattleScene::AddView(const BattleObjectPtr& data, const std::string& templateName) {
    auto prefab = LoadTemplate(templateName);
    if (!prefab) {
        data->End();
        return nullptr;
    }
    auto view = std::make_unique<BattleBaseObjectUnit>();
    view->Init(data, Instantiate(prefab, mBattleRootObject.get()), 0);
    view->UpdatePos();
    return AddBattleUnit(std::move(view));
}

BattleBaseObjectUnit* BattleScene::AddPooledView(std::unique_ptr<BattleBaseObjectUnit> view,
                                                 const BattleObjectPtr& data,
                                                 const std::shared_ptr<const Prefab>& prefab, float scale,
                                                 float needAppear) {
    view->mIsPooled = true;
    Object* object = mPool.Take(prefab, mBattleRootObject.get());
    // A pooled object can still have the scale of its last use.
    object->SetScale(scale);
    view->Init(data, object, needAppear);
    view->UpdatePos();
    return AddBattleUnit(std::move(view));
}

void BattleScene::AddEnemyUnitByData(const UnitPtr& data) {
    auto prefab = LoadTemplate(data->mUnitMod);
    if (!prefab) return data->End();  // nobody could ever hit it
    auto view = std::make_unique<BattleBaseObjectUnit>();
    view->mIsPooled = true;
    Object* object = mPool.Take(prefab, mBattleRootObject.get());
    object->SetScale(1);
    view->Init(data, object, 0);
    if (view->mBattleUnitConfig) view->mBattleUnitConfig->mNeedPaintHp = !data->mIsBoss;  // it has a bar of its own
    view->UpdatePos();
    AddBattleUnit(std::move(view));
}

// Replaces only the object; view and data stay. On failure mUnitMod keeps the old name, so
// RefreshShip still sees a difference and tries again next time.
bool BattleScene::ChangeModel(BattleUnitObjectData& unit, const std::string& templateName) {
    auto prefab = LoadTemplate(templateName);
    if (!prefab) return false;
    auto& view = *unit.mBattleBaseObjectUnit;
    view.UpdateMode(Instantiate(prefab));
    unit.mUnitMod = templateName;
    return true;
}

// --- Effects

BattleBaseObjectUnit* BattleScene::ShowEffect(const std::shared_ptr<const Prefab>& effect, Vec2 pos, float angle,
                                              float scale, const EffectOptions& options) {
    // Filled in before AddBattleObjectData, so the session gets it complete.
    auto data = std::make_shared<BattleEffectObjectData>();
    data->mCampType = BattleObjectCampType::NONE;
    data->mPos = Vec3(pos);
    data->mBattleObjectHierarchyType = options.layer;
    data->mNeedDisappearTime = options.time;
    data->mAppearDelayTimer = options.appearDelay;
    data->mCurDirection = options.direction;
    BattleManager::Instance().AddBattleObjectData(data);
    auto* view = AddPooledView(std::make_unique<BattleBaseObjectUnit>(), data, effect, scale, options.appearDelay);
    // AddPooledView returns a view in all cases, hence no test for null.
    view->SetRotation(angle);
    return view;
}

void BattleScene::ShowEffect(const std::string& name, Vec2 pos) {
    if (auto prefab = LoadTemplate(name)) ShowEffect(prefab, pos, 0, 1);
}

// Stretches the effect along x by the distance: from (0, 0) to (3, 4) its x scale is 5. This
// replaces the scale of 1 that ShowEffect has set.
void BattleScene::ShowLine(const std::shared_ptr<const Prefab>& effect, Vec2 from, Vec2 to) {
    ShowEffect(effect, from, Heading(from, to), 1, {.time = 1})->mObj->SetScale({Distance(from, to), 1, 1});
}

std::shared_ptr<BattleParticleObjectData> BattleScene::CreateParticleUnit(const std::string& name, Vec2 pos,
                                                                          float scale) {
    // Tested before the data is made, so there is nothing to end on failure.
    auto prefab = LoadTemplate(name);
    if (!prefab) return nullptr;
    auto data = BattleManager::Instance().New<BattleParticleObjectData>(BattleObjectCampType::NONE);
    data->mPos = Vec3(pos);
    data->mCurBubbleScale = scale;
    AddPooledView(std::make_unique<BattleBaseObjectUnit>(), data, prefab, scale);
    return data;
}

// --- What drifts by, and what happens on deck

void BattleScene::CreateGoldUnit(Vec2 startPos, const std::string& driftId) {
    auto* row = StaticDataInterface::Drift->GetDrift(driftId);
    if (!row) return LogError("there is no floating good " + driftId);
    auto data = BattleManager::Instance().New<BattleEffectGoldData>(BattleObjectCampType::NONE);
    data->mDriftId = driftId;
    data->mPos = Vec3(startPos);
    data->mBattleObjectHierarchyType = BattleObjectHierarchyType::COMMON_UNIT;
    data->mAdditionalPosZ = startPos.y > 0 ? 5.5f : 0;  // the upper lane is behind the sail
    auto* view = AddView(data, row->Res);
    if (!view) return;
    view->mObj->SetScale(0.6f);
    data->mGoldComponent = view->mObj->GetBelow<GoldComponent>();
    data->mGoldComponent->mBattleEffectGoldData = data;
}

void BattleScene::CreateSalvageUnit(std::shared_ptr<BattleEffectGoldData> target) {
    auto data = BattleManager::Instance().New<BattleEffectLineData>(BattleObjectCampType::NONE);
    data->mPos = ShipPlaces().mSalvageStartObject->WorldPosition();
    data->mCurPos = data->mPos;
    data->mBattleObjectHierarchyType = BattleObjectHierarchyType::BOTTOM_LAYER;
    // Has to read the target here, before the next line moves it away.
    data->mAdditionalPosZ = target->mPos.y < 0 ? -10.f : -4.5f;
    data->mTargetFloaterData = std::move(target);
    if (auto* view = AddView(data, "Salvage"))
        data->mShipSalvageComponent = view->mObj->GetBelow<ShipSalvageComponent>();
}

void BattleScene::CreateEventUnit(int eventId) {
    auto* row = StaticDataInterface::Event->GetEvent(eventId);
    auto& places = ShipPlaces();
    // Pos counts from 1: with six places 1 to 6 are valid, and 3 takes index 2. Anything else is
    // logged and creates nothing.
    if (!row || row->Pos < 1 || row->Pos > int(places.mShipEventPosList.size()))
        return LogError(fmt::format("incident {} has no row or no place on the ship", eventId));
    auto data = BattleManager::Instance().New<BattleEffectEventData>(BattleObjectCampType::NONE);
    data->SetOffsetObject(places.mShipOffsetObject.get());
    // Stored relative to the offset object: a place at (3, 2) with the offset object at (1, 0.5)
    // gives (2, 1.5).
    data->mPos =
        Vec3(Vec2(places.mShipEventPosList[row->Pos - 1]->WorldPosition() - places.mShipOffsetObject->WorldPosition()));
    // at() throws if there are fewer standing places than event places, so the two lists must
    // match.
    data->mStandObject = places.mShipEventStandPosList.at(row->Pos - 1);
    if (AddView(data, row->Mod)) data->InitEvent(eventId);
}

// Puts the event where the sailor is, with the same offset object. The result isn't null even when
// the template is missing; the data has then already been ended.
std::shared_ptr<BattleEffectEventData> BattleScene::CreateLazinessUnit(const BattleFleetCrewObjectData& crew) {
    auto data = BattleManager::Instance().New<BattleEffectEventData>(BattleObjectCampType::NONE);
    data->SetOffsetObject(crew.mOffsetObject.get());
    data->mPos = crew.mPos;
    data->mIsHaveCrewToFinish = true;
    if (AddView(data, "EventEmptyObject")) data->InitEvent(kLaziness);
    return data;
}

// Cabins and guns share one range of keys; InitShip passes a gun by way of GunAt.
void BattleScene::CreateBuildingEventUnit(ShipBuildType cabinOrGun) {
    auto& places = ShipPlaces();
    auto* place = places.GetShipBuildingEventComponentByKey(int(cabinOrGun));
    auto data = BattleManager::Instance().New<BattleBuildingEventData>(BattleObjectCampType::NONE);
    data->SetOffsetObject(places.mShipOffsetObject.get());
    // What lies below deck is built amidships.
    if (place) {
        // Relative to the offset object, as in CreateEventUnit.
        data->mPos = Vec3(Vec2(place->object->WorldPosition() - places.mShipOffsetObject->WorldPosition()));
        data->mStandObject = place->mStandPos;
    }
    if (AddView(data, "BuildObject")) data->InitEvent(cabinOrGun);
    BattleManager::Instance().mBattleShipObjectData->HideFastBuildPaint();
}
