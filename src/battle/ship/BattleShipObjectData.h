#pragma once
// The player's ship. She stays in the middle of the screen and the sea passes by; on her way she brings the route
// forward, gives her crew their work, and shows what a fight has done to her.

#include <array>

#include "CabinEvent.h"
#include "StaticData/ShipBuildType.h"
#include "battle/unit/BattleUnitObjectData.h"

class ShipComponent;

class BattleShipObjectData : public BattleUnitObjectData {
  public:
    BattleShipObjectData();
    void BattleUpdate(float time) override;
    void InitAttribute() override;
    void Onhurt(BattleHurtData& hurt) override;
    // She goes only with a helm.
    float GetMoveSpeed() override;
    void InitByInfo(const AttributeMap& attributes);  // for a fight
    void ReBirth();

    // --- Sailing
    void StartMove() { mIsMove = true; }
    void EndMove();
    bool IsEnterOrExit() const { return mEnterState != EnterState::None; }
    void StartEnter();             // from the left, into a fight
    void StartExit(int multiple);  // to the right, with so many times the reward
    bool mIsGotoLand = false;      // she hurries to an island
    bool mIsEventSlow = false;

    // --- Work: ShipWork.cpp. For the cabins Rudder, Food, Fishing and Decomposing.
    bool IsBuilt(ShipBuildType cabin) const;
    CabinEvent& Event(ShipBuildType cabin);
    void StartEvent(ShipBuildType cabin, const std::string& driftId = "");
    void ClickEvent(ShipBuildType cabin);
    void StopAllEvent();

    // What is in the boxes until a sailor carries it to the stove or the table; "": nothing.
    std::string mFishingBoxId, mSalvageBoxId;
    std::weak_ptr<BattleCrewObjectData> mFishingBoxCrew, mSalvageBoxCrew;
    void ObtainFinishingBoxItem(const std::string& driftId);
    bool ObtainSalvageBoxItem(const std::string& driftId);  // false: there is no room

    void HideFastBuildPaint();

    Ref<ShipComponent> mShipComponent;  // her places

  private:
    enum class EnterState { None, Enters, Exits, Gone };

    void UpdateMove(float time);
    void UpdateEnterOrExit(float time);
    void CoverExit();
    void EndExit();
    void BackToSailing();
    void UpdateBroken();
    void UpdateFleetMsg();
    void UpdateFastBuild(float time);

    void NoteFinds();
    void UpdateEvents(float time);
    void FinishEvent(ShipBuildType cabin);
    void UpdateAutoFloater();

    bool mIsMove = false;
    EnterState mEnterState = EnterState::None;
    int mExitMutiNum = 1;
    std::array<CabinEvent, 4> mEvents;
    int mCurBrokenState = -1;  // 0: whole; 1, 2: the worse
    float mCheckIsBuildUpStageTimer = 0;
};
