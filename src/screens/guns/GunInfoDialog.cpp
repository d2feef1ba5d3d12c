// All about one gun: what it does, how good the player's is or an offered one would be, and what each grade brings.

#include "GunEntryItem.h"
#include "GunLook.h"
#include "StaticData/StaticGunType.h"
#include "StaticData/StaticTranslationText.h"
#include "actions/Guns.h"
#include "core/GameSettings.h"
#include "core/Utils/Parse.h"
#include "core/Utils/Text.h"
#include "engine/controls/Image.h"
#include "engine/controls/Slider.h"
#include "engine/controls/Text.h"
#include "engine/object/Object.h"
#include "engine/object/Register.h"
#include "rules/Guns.h"
#include "rules/Heroes.h"
#include "rules/Numbers.h"
#include "rules/Power.h"
#include "ui/BaseDialog.h"
#include "ui/UnityHelper.h"

// Driven wholly by the parameters it is opened with. Only gunID is needed; a missing
// newGunAptitude, oldGunAptitude, gunSlotIndex or isAdd has a default in Started that selects
// another way of showing the gun.
class GunInfoDialog : public BaseDialog {
  public:
    void Started() override;
    void Close() override;
    void GMButtonClick(const std::string& name);

    FIELDS(mLook, mChangPowerObj, mChangPowerSign, mChangePowerTxt, mGunAptitudeSlider, mGunAptitudeValue,
           m_GunHurtRatio, m_GunBullets, m_GunConsome, m_GunSpeed, m_GunCharacteristic, mGunAddObj, mGunAddKey,
           mGunAddValue, mGunEntrObj, mGunentryRoot)
    HANDLERS(GMButtonClick)

  private:
    // The number is shown without its sign, so the style and the arrow alone tell the direction:
    // 120 in place of 150 gives -30, shown as 30 in the "short" style.
    void ShowChange(int difference);

    Ref<GunLook> mLook;
    Ref<Object> mChangPowerObj;
    Ref<Image> mChangPowerSign;
    Ref<Text> mChangePowerTxt;
    Ref<Slider> mGunAptitudeSlider;
    Ref<Text> mGunAptitudeValue, m_GunHurtRatio, m_GunBullets, m_GunConsome, m_GunSpeed, m_GunCharacteristic;
    Ref<Object> mGunAddObj;
    Ref<Text> mGunAddKey, mGunAddValue;
    std::shared_ptr<const Prefab> mGunEntrObj;
    Ref<Object> mGunentryRoot;
    // Set in Started and kept for GMButtonClick, which can come at any time later.
    std::string mGunID;
};
COMPONENT(GunInfoDialog)

using GameFunction::GetShownGunAttack;

// For an unknown gun it returns before touching any control, so the template's own contents stay.
void GunInfoDialog::Started() {
    mGunID = GetParameter("gunID").Get<std::string>("");
    auto* gun = StaticDataInterface::GunType->GetGunTypeData(mGunID);
    if (!gun) return;
    // With no aptitude given the gun is shown at its best. The catalogue relies on this for guns
    // that the player doesn't have.
    int aptitude = GetParameter("newGunAptitude").Get<int>(gun->MaxAptitude);
    int old = GetParameter("oldGunAptitude").Get<int>(-1);
    mLook->Show(mGunID, aptitude);
    // An old aptitude below 0 means that there is nothing to compare with, so the whole block of
    // the difference is hidden.
    mChangPowerObj->SetActive(old >= 0);
    if (old >= 0) ShowChange(aptitude - old);
    mGunAptitudeValue->SetText(std::to_string(aptitude));
    mGunAptitudeSlider->SetValue(AptitudeShare(*gun, float(aptitude)));

    // Without a place on the ship there is no level, and so no points of damage.
    int level = GetParameter("gunSlotIndex").Get<int>(-1);
    // Despite its name, gunSlotIndex carries a level, and OpenOwnGun fills it that way. From 0 up
    // the attack is shown as an amount. Below 0 the attack at level 0 is taken as a ratio, so 1.25
    // reads as 125%.
    m_GunHurtRatio->SetText(level >= 0
                                ? GameFunction::GetScienceNumber(ToLong(GetShownGunAttack(mGunID, level, aptitude)))
                                : fmt::format("{}%", ToLong(GetShownGunAttack(mGunID, 0, aptitude) * 100)));
    m_GunBullets->SetText(fmt::format("{}/{}", gun->StartBulletCount, gun->MaxBulletCount));
    m_GunConsome->SetText(fmt::format("{}", gun->Energy));
    // Feature is stored as text and has to be parsed before it can select the description of the
    // speed.
    m_GunSpeed->SetText(GameFunction::GetHeroAttackSpeedDes(Utils::IntParseByString(gun->Feature)));
    m_GunCharacteristic->SetText(Translated(gun->Describes));
    auto special = GameFunction::GetGunSpecailAttrName(mGunID);
    mGunAddObj->SetActive(!special.empty());
    for (auto& [label, attribute] : special) {
        mGunAddKey->SetText(Utils::Replace(Translated(label), ":", ""));
        mGunAddValue->SetText(attribute.showValue);
    }
    // Entries gained since `old` blink once when isAdd is set, and otherwise for as long as they
    // exist. With the default `old` of -1 none blinks in either case.
    ShowGunEntries(mGunEntrObj, mGunentryRoot.get(), mGunID, old, aptitude,
                   GetParameter("isAdd").Get<bool>(false) ? 1 : -1);
}

void GunInfoDialog::ShowChange(int difference) {
    bool isGain = difference > 0;
    mChangePowerTxt->SetText(std::to_string(std::abs(difference)));
    mChangePowerTxt->SetStyle(isGain ? "enough" : "short");
    UnityHelper::UpdateSprite(
        isGain ? "Common/ImageBest/img_main_jiantou.png" : "Common/ImageBest/img_main_jiantou2.png", mChangPowerSign);
}

// The callback runs before BaseDialog::Close. The check in front keeps it from running again for a
// dialog that is already being destroyed.
void GunInfoDialog::Close() {
    if (GetDestroy()) return;
    GetParameter("callback").Get<Action<>>({})();
    BaseDialog::Close();
}

// Adds the shown gun to the player's, but only with the GM tools enabled. The button's name
// decides the last argument, so renaming "GMAddSuperGun" in the template would make it act like
// the other buttons.
void GunInfoDialog::GMButtonClick(const std::string& name) {
    auto gun = GameFunction::GetGunBaseInfoByGunId(mGunID, false, name == "GMAddSuperGun");
    if (!gun || !GameSettings::Instance().GM_TOOL_ENBALE) return;
    // The answer's lambda captures nothing of the dialog, so it stays valid if the dialog closes
    // first. An error shows no tip here.
    ApiHelper::AddMyGunInfo(gun->gunId, gun->gunAptitude, Always([](int error) {
                                if (!error) ApiHelper::Tip("GM 获得新的火炮");
                            }));
}
