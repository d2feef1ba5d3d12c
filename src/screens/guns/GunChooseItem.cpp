/*
 * Shows one offered gun, brings it down into its place and lets the player take it. Init lifts the
 * card out of sight, and FlyIn returns the movement for the dialog to build into its own sequence.
 * Taking adds the gun, ends the offer and opens a result dialog, which is handed the callback.
 */
#include "GunChooseItem.h"

#include "StaticData/StaticTranslationText.h"
#include "actions/Guns.h"
#include "core/Dialogs.h"
#include "engine/controls/Button.h"
#include "engine/controls/Text.h"
#include "engine/object/Object.h"
#include "engine/object/Register.h"
#include "rules/Guns.h"
#include "rules/Numbers.h"
#include "ui/DialogManager.h"

COMPONENT(GunChooseItem)

void GunChooseItem::Init(const GunBaseInfo& gun, Action<> taken) {
    constexpr float kAbove = 1800;
    // The resting height is read once, with 0 meaning not yet. A later Init may find the card
    // still lifted or in flight.
    if (mEndPosY == 0) mEndPosY = object->Position().y;
    // A refresh can arrive while the card is still moving.
    Tween::KillAll(this);
    object->SetPosition({object->Position().x, mEndPosY + kAbove});
    mAllCanMarkCanvasG->AsPanel()->alpha = 0;

    mGunBaseInfo = gun;
    mBuyCallBack = std::move(taken);
    mLook->Show(gun.gunId, gun.gunAptitude);
    mGunPowerTxt->SetText(GameFunction::GetScienceNumber(gun.gunAptitude));
    bool isNew = GameFunction::JudgeGunIsNew(gun.gunId);
    // An equal aptitude is no gain: with 80 owned, an offer of 80 is grey and one of 81 green.
    bool isBetter = GameFunction::GetMyGunAptitudeScoreID(gun.gunId) < gun.gunAptitude;
    mIsNewSignObj->SetActive(isNew);
    mUpPowerSignObj->SetActive(!isNew && isBetter);
    mTextGet->SetText(Translated(isBetter ? "研发" : "已达上限"));
    mGetButton->SetStyle(isBetter ? "green" : "grey");
}

Tween GunChooseItem::FlyIn() {
    return Tween::MoveY(this, mEndPosY, 0.2f).SetEase(Ease::Linear).OnComplete(On(this, [this] {
        Tween::Fade(mAllCanMarkCanvasG, 1, 0.2f);
    }));
}

void GunChooseItem::ButtonClick(const std::string& name) {
    if (name == "get") return Take();
    Parameters parameters{{"gunID", mGunBaseInfo.gunId}, {"newGunAptitude", mGunBaseInfo.gunAptitude}};
    // A negative score means there is no own gun to compare with, so the entry is left out.
    if (int own = GameFunction::GetMyGunAptitudeScoreID(mGunBaseInfo.gunId); own >= 0)
        parameters["oldGunAptitude"] = own;
    DialogManager::Instance().CreateDialog(Constant::GunInfoDialog, parameters);
}

void GunChooseItem::Take() {
    // Both are read before the gun is added, as afterwards it would count as owned and the old
    // aptitude could be gone.
    bool isNew = GameFunction::JudgeGunIsNew(mGunBaseInfo.gunId);
    int old = GameFunction::GetMyGunAptitudeScoreID(mGunBaseInfo.gunId);
    ApiHelper::AddMyGunInfo(mGunBaseInfo.gunId, mGunBaseInfo.gunAptitude, On(this, [this, isNew, old](int error) {
                                if (error) return;
                                // Ended before the result dialog opens, because the callback
                                // handed to that dialog looks for open offers again.
                                ApiHelper::EndGunOffer();
                                ShowTaken(isNew, old);
                            }));
}

void GunChooseItem::ShowTaken(bool isNew, int oldAptitude) {
    auto& dialogs = DialogManager::Instance();
    if (isNew)
        return dialogs.CreateDialog(Constant::GetNweGunDialog,
                                    {{"Id", mGunBaseInfo.gunId}, {"callback", mBuyCallBack}});
    Parameters parameters{
        {"gunID", mGunBaseInfo.gunId}, {"newGunAptitude", mGunBaseInfo.gunAptitude}, {"callback", mBuyCallBack}};
    if (oldAptitude > 0) parameters["oldGunAptitude"] = oldAptitude;
    dialogs.CreateDialog(Constant::GunStrengthenDialog, parameters);
}
