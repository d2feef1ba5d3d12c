#pragma once
// Shows one thing of the sea: holds an object made from a template and moves it as its data says. It decides nothing,
// except how long it takes to appear and to die.

#include "BattleBaseObjectData.h"
#include "BattleUnitConfig.h"

class BattleBaseObjectUnit : public Mortal {
  public:
    // The object stays hidden for the first needAppear seconds.
    virtual void Init(const BattleObjectPtr& data, Object* object, float needAppear);
    virtual void BattleUpdate(float time);
    // Shows another object in the same place.
    void UpdateMode(Object* object);
    // Puts the object where its data is, without waiting for the next frame.
    void UpdatePos();
    void SetRotation(float angle) { mObj->SetTurn(angle); }

    // --- What it is doing: the figure and those that belong to it play what they have of that name.
    void SetCommonTrigger(std::string_view name);
    void SetCommonStatus(std::string_view name, bool on);
    void SetMoveStatus(bool on) { SetCommonStatus("Moving", on); }
    void SetMoveStatus2(bool on) { SetCommonStatus("Moving2", on); }  // carrying something
    // Shows the picture "<slot>_<number>" in that slot of all its figures.
    void SetAttachment(std::string_view slot, int number);

    // --- Seen or not
    void Hide();
    void Display();
    void Disappear() { mObj->SetActive(false), Hide(); }
    void Appear() { mObj->SetActive(true), Display(); }
    void StartComing();
    // Alive once more.
    void ReBirth();

    // --- Signs of a fight
    void StartHurtAnim() {
        if (mHurtStateTimer < 0) mHurtStateTimer = 0;  // a hail of hits doesn't keep it white
    }
    void ShowForst(bool on);
    void ShowStun(bool on);
    void StartHpBarAppear();
    void StartHpBarDisappear();
    void Talk(const std::string& text, float waitTime);
    void StopTalking();

    BattleObjectPtr mBaseObjectData;
    Ref<Object> mObj;
    bool mNeedDestroy = false;  // the scene takes it away
    bool mIsPooled = false;     // its object goes back to the scene's pool
    Ref<Rig> mAnimator;
    Ref<BattleUnitConfig> mBattleUnitConfig;

  protected:
    float mNeedAppearTimer = 0;

  private:
    enum class HpBar { Gone, Appears, Stays, Disappears };

    void FindParts();
    void UpdateDirection();
    void UpdateHpBar(float time);
    void UpdateFlash(float time);
    void UpdateComing(float time);
    bool UpdateDeath(float time);
    class BattleUnitObjectData* Unit() const;

    Vec3 mBeforeHideScale;
    BattleObjectDirectionType mCurDirection = BattleObjectDirectionType::NONE;
    float mHurtStateTimer = -1;  // since the last hit; negative once its flash is over
    bool mIsForstAnim = false, mIsStunAnim = false;
    float mShadeTimer = 0;
    HpBar mHpBar = HpBar::Gone;
    float mHpPaintTimer = 0, mHpLeftPaintTimer = 0;
    float mCurPaintHp = 0;  // what the slow part of the bar shows
    float mDeadStateTimer = 0;
    float mHitFlyDir = 0;
};
