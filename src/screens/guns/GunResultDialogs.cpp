// What the player sees after a gun was forged: a new one, or a better copy of one that they have.

#include "GunEntryItem.h"
#include "GunLook.h"
#include "StaticData/StaticGunType.h"
#include "actions/Answers.h"
#include "core/Routes.h"
#include "engine/animation/Rig.h"
#include "engine/controls/Image.h"
#include "engine/controls/Slider.h"
#include "engine/controls/Text.h"
#include "engine/object/Object.h"
#include "engine/object/Register.h"
#include "rules/Guns.h"
#include "ui/BaseDialog.h"
#include "ui/UnityHelper.h"

namespace {

// The screen below goes on when this one closes.
class GunResultDialog : public BaseDialog {
  public:
    // Runs the opener's callback before the dialog closes, and not again once the dialog is being
    // destroyed.
    void Close() override {
        if (GetDestroy()) return;
        GetParameter("callback").Get<Action<>>({})();
        BaseDialog::Close();
    }
};

}  // namespace

class GetNweGunDialog : public GunResultDialog {
  public:
    void Started() override {
        ApiHelper::Announce(Constant::MSG_NOTIFY_CLICK_NEW_GUN);
        // No aptitude is passed, so the badge comes from the player's own data, which must already
        // hold the new gun.
        mLook->Show(GetParameter("Id").Get<std::string>(""));
    }
    FIELDS(mLook)

  private:
    Ref<GunLook> mLook;
};
COMPONENT(GetNweGunDialog)

class GunStrengthenDialog : public GunResultDialog {
  public:
    // Sets everything to the old aptitude first, then lets PlayChangeAnim raise it to the new one.
    // Only mLook gets the new aptitude at once. For an unknown gun it stops before any animation
    // starts.
    void Started() override;

    FIELDS(mLook, mGunAptitudeValue, mGunAptitudeIdIcon, mGunAptitudeSlider, mGunEntrObj, mGunentryRoot, mDownRootObj,
           mSkeletonG)

  private:
    void PlayChangeAnim();
    void ShowNewGrade();

    Ref<GunLook> mLook;
    Ref<Text> mGunAptitudeValue;
    Ref<Image> mGunAptitudeIdIcon;
    Ref<Slider> mGunAptitudeSlider;
    std::shared_ptr<const Prefab> mGunEntrObj;
    Ref<Object> mGunentryRoot, mDownRootObj;  // only for another grade
    Ref<Rig> mSkeletonG;

    // Stays null for an unknown gun. The animation reads it unchecked, which holds because Started
    // begins the animation only after its null check.
    const Static_GunType_t* mGun = nullptr;
    int mOldGunAptitude = -1, mNewGunAptitue = -1;
    // Grades that belong to the two aptitudes. Whether they differ decides if the list of entries
    // and the second part of the animation appear at all.
    int mOldAptitudeId = -1, mNewAptitudeId = -1;
};
COMPONENT(GunStrengthenDialog)

void GunStrengthenDialog::Started() {
    mOldGunAptitude = GetParameter("oldGunAptitude").Get<int>(-1);
    mNewGunAptitue = GetParameter("newGunAptitude").Get<int>(-1);
    mGun = mLook->Show(GetParameter("gunID").Get<std::string>(""), mNewGunAptitue);
    if (!mGun) return;
    mOldAptitudeId = GameFunction::GetGunAptitudeScoreID(mGun->ID, mOldGunAptitude);
    mNewAptitudeId = GameFunction::GetGunAptitudeScoreID(mGun->ID, mNewGunAptitue);
    UnityHelper::UpdateSprite(GradePicture(mOldAptitudeId), mGunAptitudeIdIcon);
    mGunAptitudeValue->SetText(std::to_string(mOldGunAptitude));
    mGunAptitudeSlider->SetValue(AptitudeShare(*mGun, float(mOldGunAptitude)));
    mDownRootObj->SetActive(mNewAptitudeId != mOldAptitudeId);
    // The list as it was before, with nothing blinking because no old aptitude is given.
    // ShowNewGrade replaces it later.
    if (mNewAptitudeId != mOldAptitudeId)
        ShowGunEntries(mGunEntrObj, mGunentryRoot.get(), mGun->ID, -1, mOldGunAptitude, 0);
    PlayChangeAnim();
}

// One tween drives both the number and the bar, so they stay in step. It waits 0.4 s and then runs
// for 0.6 s.
void GunStrengthenDialog::PlayChangeAnim() {
    auto rise = [this](float value) {
        mGunAptitudeValue->SetText(std::to_string(ToInt(value)));
        mGunAptitudeSlider->SetValue(AptitudeShare(*mGun, value));
    };
    auto change = Tween::Between(float(mOldGunAptitude), float(mNewGunAptitue), 0.6f, On(this, rise)).SetDelay(0.4f);
    // A new grade is shown only when the count has ended, about a second after the start. Without
    // one the animation stops there.
    if (mNewAptitudeId != mOldAptitudeId) change.OnComplete(On(this, [this] { ShowNewGrade(); }));
}

// Plays the effect and rebuilds the list against the new aptitude, so that entries gained between
// the two blink once.
void GunStrengthenDialog::ShowNewGrade() {
    mSkeletonG->SetActive(true);
    mSkeletonG->Play(0, "animation", false, On(this, [this] { mSkeletonG->SetActive(false); }));
    ShowGunEntries(mGunEntrObj, mGunentryRoot.get(), mGun->ID, mOldGunAptitude, mNewGunAptitue, 1);
    // The half second equals the rising half of an entry's blink, so the badge changes about when
    // the new entries are brightest.
    After(0.5f, [this] { UnityHelper::UpdateSprite(GradePicture(mNewAptitudeId), mGunAptitudeIdIcon); });
}
