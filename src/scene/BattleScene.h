#pragma once
// The sea on which the ship sails and fights. BattleManager says what there is and moves it; this shows it, moves the
// camera and the scenery, and takes the player's taps.

#include <memory>

#include "StaticData/ShipBuildType.h"
#include "StaticData/ShipPartType.h"
#include "battle/effect/BattleEffectWeatherData.h"
#include "battle/object/BattleBaseObjectUnit.h"
#include "battle/unit/BattleUnitObjectData.h"
#include "core/CustomBehaviour.h"
#include "core/ScenePool.h"
#include "engine/controls/Text.h"
#include "engine/draw/Camera.h"
#include "model/GoodsInfo.h"
#include "model/SailRouteInfo.h"

class BattleBuildingObjectData;
class BattleEffectEventData;
class BattleEffectGoldData;
class BattleEffectObjectData;
class BattleFleetCrewObjectData;
class BattleFleetShipObjectData;
class FleetShipPosComponent;
class BattleHud;
class BattleManager;
class BattleParticleObjectData;
class BattlePositionGroupComponent;
class BattleShipObjectData;
class BattleTurretObjectData;
class ShipPosComponent;
struct FleetSlotInfo;
struct Static_FleetBuild_t;

class BattleScene : public CustomBehaviour, public SingleComponent<BattleScene> {
  public:
    void Started() override;
    void Destroyed() override;
    void Update() override;

    // --- Views: BattleSceneViews.cpp
    // A template of the battle's folder. Null, and a message in the log, when there is none.
    static std::shared_ptr<const Prefab> LoadTemplate(const std::string& name);
    static void HushCrew();
    BattleBaseObjectUnit* AddBattleUnit(std::unique_ptr<BattleBaseObjectUnit> view);
    // A view with an object of its own, made from that template of the battle's folder. Null, and a message in the log,
    // when there is no such template.
    BattleBaseObjectUnit* AddView(const BattleObjectPtr& data, const std::string& templateName);
    // One whose object is used again and again. It shows after so many seconds.
    BattleBaseObjectUnit* AddPooledView(std::unique_ptr<BattleBaseObjectUnit> view, const BattleObjectPtr& data,
                                        const std::shared_ptr<const Prefab>& prefab, float scale, float needAppear = 0);
    void AddEnemyUnitByData(const UnitPtr& data);

    // The unit goes on with another template's looks and body. False when there is no such template.
    bool ChangeModel(BattleUnitObjectData& unit, const std::string& templateName);

    struct EffectOptions {
        BattleObjectHierarchyType layer = BattleObjectHierarchyType::DEFAULT;
        float time = 3;
        float appearDelay = 0;
        BattleObjectDirectionType direction = BattleObjectDirectionType::RIGHT;
    };
    BattleBaseObjectUnit* ShowEffect(const std::shared_ptr<const Prefab>& effect, Vec2 pos, float angle, float scale,
                                     const EffectOptions& options);
    void ShowEffect(const std::shared_ptr<const Prefab>& effect, Vec2 pos, float angle, float scale) {
        ShowEffect(effect, pos, angle, scale, {});
    }
    void ShowEffect(const std::string& name, Vec2 pos);
    // The effect, drawn one unit long to the right, reaches from one place to the other.
    void ShowLine(const std::shared_ptr<const Prefab>& effect, Vec2 from, Vec2 to);

    // Its motion is its maker's. Null when there is no such template.
    std::shared_ptr<BattleParticleObjectData> CreateParticleUnit(const std::string& name, Vec2 pos, float scale);
    void CreateGoldUnit(Vec2 startPos, const std::string& driftId);
    void CreateSalvageUnit(std::shared_ptr<BattleEffectGoldData> target);
    // A sailor of the fleet falls asleep.
    std::shared_ptr<BattleEffectEventData> CreateLazinessUnit(const BattleFleetCrewObjectData& crew);
    void CreateEventUnit(int eventId);
    void CreateBuildingEventUnit(ShipBuildType cabinOrGun);

    // --- The ship and who is aboard: BattleSceneShip.cpp
    void RefreshShip();
    void RefreshShipAttachment(ShipPartType position, int look);
    // A ship without kitchen, rods and workbench, for pictures of the life on board.
    void ChangeSpecialShip();
    void UpdateShipAttribute();

    // --- The fleet: BattleSceneFleet.cpp
    // Brings all her ships up to date with the record.
    void RefreshFleet();
    void ShowFleet(bool isShown);
    void ToggleFleetMode();
    // Looks at that ship and asks what she shall do.
    void OpenFleetShip(int slotId);
    void LookAtFleetShip(int slotId);
    // What a chest of the fleet held. While more of them hang over the sea the player may tap them first: all is shown
    // together, and no window keeps the next tap from its chest.
    void AddFetched(const GoodsList& goods, bool hasMore);
    bool ShowFetched();  // false: there is nothing to show

    // --- Fights: BattleSceneFight.cpp
    void StartFight(const BattleChapterData& fight);
    // Covers the screen, closes every dialog and begins it; also anew after one that is over.
    void EnterFight(BattleChapterData fight);
    void EndFight();
    // Back to the route, whatever the ship was doing.
    void LeaveFight();
    void ShowBattleUi();
    void HideBattleUi();
    void ShowBossData();
    void ShowBossEnd(Vec2 pos);
    void ShowVictory();
    void PlaySailMusic();                 // unless it plays already
    void Cheer();                         // everybody on deck, below fireworks
    void ShowSalvageTime(float seconds);  // 0: the clock goes
    void OnClick(const std::string& name);

    // --- The camera: BattleSceneCamera.cpp. It moves there in a third of a second.
    void SetCommonCameraMsg(bool isDefault);  // by default with the fleet, or the island where she lies
    void SetShipFleetCameraMsg();
    void SetFightCameraMsg();
    void SetShipPartCameraMsg();
    void SetShipBuildCameraMsg();
    void SetIslandCameraMsg();
    void LookOutForIsland();  // unless the player looks at the ship, in her window or while she is rebuilt
    void SetFleetBuildCameraMsg(Vec2 pos);
    void StartShake(float shakeTime, float shakeStrength);

    // --- What passes by: BattleSceneSea.cpp
    void UpdateBackground(float cx);  // the ship has come so far
    void HideSceneObject(int index);  // all scenery before that event

    Ref<Object> mBattleRootObject;
    Ref<Object> mObjectBattleSkillTarget;  // where the skill that the player drags will go
    Ref<BattlePositionGroupComponent> mPlayerBattlePositionGroupComponent, mEnemyBattlePositionGroupComponent;
    FIELDS(mBattleRootObject, mObjectBattleSkillTarget, mBattleShakeRootObject, mBattleCameraControll, mSeaBackGroup1,
           mSeaBackGroup2, mSeaSceneObject, mHud, mFleetObject, mFleetLevelObject, mTextFleetLevel,
           mFleetShipPosComponentlist, mPlayerBattlePositionGroupComponent, mEnemyBattlePositionGroupComponent)
    HANDLERS(OnClick)

  private:
    // A stretch of scenery, 15 units wide.
    struct SeaSceneObject {
        int mEventIndex;
        Ref<Object> mObj;
    };
    struct CameraGoal {
        Vec2 pos;
        float size = 7.5f;
    };

    void HearNews();
    void GMClick(const std::string& name);  // for developers
    void BattleUpdate(float time);
    void UpdateViews(float time);
    void UpdateChangeShipMod(float time);

    void InitShip();
    void BindShip();
    void ChangeShip(const std::string& model);
    void InitCabin(ShipBuildType cabin);
    void RefreshCabins(bool isOnlyPaint);
    void InitTurret(ShipPosComponent& place);
    void RefreshTurrets();
    void InitCrew();
    void AddCrew(int64_t uid);
    void ChangeCrew(int64_t changeUid, int64_t curUid);
    void Decorate();

    void RefreshFleetShip(const FleetSlotInfo& slot);
    void RefreshFleetCrew(const FleetSlotInfo& slot, BattleFleetShipObjectData& ship);
    void BindFleetShip(BattleFleetShipObjectData& ship);
    void InitFleetCabins(int slotId, const Static_FleetBuild_t& row);
    Vec2 FleetPlace(int slotId) const;
    void UpdateFleet();

    void SetCamera(Vec2 pos, float size);
    void CameraUpdate(float time);

    void UpdateSceneObject();
    void AddSceneObject(int index, const std::string& name);
    std::string DrawSceneName() const;
    bool IsHaveSceneObject(int index) const;
    void UpdateWeather(float time);
    void ShowFightEdges(bool isShown);
    void StartWeather(WeatherType type);
    void CreateWeatherUnit(Vec2 pos, WeatherType type, bool isHeavy = false);
    void EndWeather();

    std::vector<std::unique_ptr<BattleBaseObjectUnit>> mBattleUnitList;
    ScenePool mPool;
    Ref<Object> mBattleShakeRootObject;
    Ref<BattleHud> mHud;

    Ref<Object> mFleetObject, mFleetLevelObject;  // the places of the fleet, and the board with its level
    Ref<Text> mTextFleetLevel;
    std::vector<Ref<FleetShipPosComponent>> mFleetShipPosComponentlist;
    GoodsList mFetched;  // from chests, and not shown yet
    float mFetchedWait = 0;

    Ref<Camera> mBattleCameraControll;
    CameraGoal mCamera, mCameraGoal;
    Vec2 mCameraSpeed;
    float mCameraSizeSpeed = 0;

    Ref<Object> mSeaBackGroup1, mSeaBackGroup2;
    float mSeaBackGroupPox1 = 0, mSeaBackGroupPox2 = 29.2f;
    Ref<Object> mSeaSceneObject;  // the scenery hangs below it
    std::vector<SeaSceneObject> mSeaSceneObjectList;
    int mBackground = 0;      // of the chapter whose sea is shown
    Ref<Object> mFightEdges;  // what stands at the edges of the water in a fight

    bool mIsWeather = false;
    float mWeatherTimer = 0;
    std::vector<std::weak_ptr<BattleEffectWeatherData>> mWeather;

    bool mIsChangeShipMod = false;
    int mChangeShipModeState = 0;
    float mChangeShipModTimer = 0;
};
