// The ship with her values, and how the game sounds and speaks.

#include "StaticData/StaticShipData.h"
#include "StaticData/StaticTranslationText.h"
#include "actions/Answers.h"
#include "core/AudioManager.h"
#include "core/Dialogs.h"
#include "core/GameSettings.h"
#include "core/MessageManager.h"
#include "core/Routes.h"
#include "core/TextLanguage.h"
#include "engine/controls/Image.h"
#include "engine/controls/Text.h"
#include "engine/object/Object.h"
#include "engine/object/Register.h"
#include "model/RunningManager.h"
#include "model/UserModel.h"
#include "platform/PlatformHelper.h"
#include "platform/RemoteDataManager.h"
#include "platform/SDKManager.h"
#include "rules/Cabins.h"
#include "rules/Numbers.h"
#include "ui/BaseDialog.h"
#include "ui/DialogManager.h"
#include "ui/UnityHelper.h"

class SettingDialog : public BaseDialog {
  public:
    void Started() override {
        // The language is changed in another dialog while this one stays open, so all texts are
        // set again on the message. Init may therefore run repeatedly and must do no more than
        // show the present state.
        MessageManager::Hear(this, {Constant::MSG_CHANGE_LANGUAGE}, [this] { Init(); });
        Init();
    }
    void ButtonClick(std::string name);

    FIELDS(obj_mSoundChoose, obj_mMusicChoose, mYinSiButton, mXieYiButton, mShipIcon, mShipName, mShipFightPower,
           mAttrTxts, mUserID, mCurLanguage)
    HANDLERS(ButtonClick)

  private:
    void Init();
    void InitShipInfo();
    // Static, because it needs nothing of the dialog: the answer to the deletion may come when the
    // dialog is already closed.
    static void DeleteSave();

    Ref<Object> obj_mSoundChoose, obj_mMusicChoose;  // they show while it is on
    Ref<Object> mYinSiButton, mXieYiButton;
    Ref<Image> mShipIcon;
    Ref<Text> mShipName, mShipFightPower;
    std::vector<Ref<Text>> mAttrTxts;
    Ref<Text> mUserID, mCurLanguage;
};
COMPONENT(SettingDialog)

void SettingDialog::Init() {
    obj_mSoundChoose->SetActive(AudioManager::Instance().mSoundEnable);
    obj_mMusicChoose->SetActive(AudioManager::Instance().BgmEnable());
    // One setting shows or hides both buttons together.
    for (auto& document : {mYinSiButton, mXieYiButton})
        document->SetActive(GameSettings::Instance().SHOW_PERSONALPRIVACY);
    InitShipInfo();
    mUserID->SetText(SDKManager::Instance().GetUserID());
    mCurLanguage->SetText(ChineseTexts() ? Translated("繁体中文") : "English");
}

void SettingDialog::InitShipInfo() {
    using enum AttributeType;
    auto& session = RunningManager::Instance();
    auto* ship = StaticDataInterface::ShipData->GetShipData(UserModel::Instance().mShipStage);
    // Without a row for the stage the ship's part of the dialog stays as it is; Init still goes on
    // to the user's ID and the language.
    if (!ship) return;
    mShipName->SetText(Translated(ship->Name));
    UnityHelper::UpdateSprite("Common/ImageRes/CabinOutShipBuild/" + ship->Icon + ".png", mShipIcon);
    mShipFightPower->SetText(GameFunction::GetScienceNumber(int64_t(session.CurFightPower())));

    // The fraction is cut off before formatting, so 1234.9 is shown as 1234.
    auto whole = [&](AttributeType type) {
        return GameFunction::GetScienceNumberNormalFont(int64_t(session.GetShipAttribute(type)));
    };
    // Takes a share, not a percentage: 0.256 becomes "+25.6%".
    auto more = [](float share) { return fmt::format("+{:.1f}%", share * 100); };
    // The order is that of mAttrTxts, which is matched by position alone. A value that is moved or
    // inserted here needs its text moved too.
    const std::string values[] = {
        whole(MaxHp),
        whole(RecoveHP),
        fmt::format("{:.2f}%", session.GetShipAttribute(AvoidInjury) * 100),
        more(session.GetShipAttribute(SkillDamage)),
        more(session.GetShipAttribute(GunDamage)),
        whole(CarryGunPower),
        more(GameFunction::GetAOnWarCabinHeroEffectAttribute(ShipBuildType::Deck, JobNeedAttrType::Intelligence)),
        more(session.GetShipAttribute(SalvageGain)),
        whole(FoodProduction),
        whole(ShipCapacity)};
    // Runs over the texts, so there may be fewer of them than the ten values but not more.
    for (size_t i = 0; i < mAttrTxts.size(); ++i) mAttrTxts[i]->SetText(values[i]);
}

// The name says which button was tapped; an unknown one does nothing.
void SettingDialog::ButtonClick(std::string name) {
    auto& audio = AudioManager::Instance();
    if (name == "soundChoose") {
        audio.mSoundEnable = !audio.mSoundEnable;
        // Called after the switch is flipped, so that it works with the new setting; the mark is
        // then read back from the same place. The music branch keeps the same order.
        audio.SetMusicVoice();
        obj_mSoundChoose->SetActive(audio.mSoundEnable);
    } else if (name == "musicChoose") {
        audio.SetBgmEnable(!audio.BgmEnable());
        audio.SetMusicVoice();
        obj_mMusicChoose->SetActive(audio.BgmEnable());
    } else if (name == "language") {
        DialogManager::Instance().CreateDialog(Constant::ChangeLanguageDialog);
    } else if (name == "privacySetting") {
        SDKManager::Instance().OpenPersonalPrivacySettingWindow();
    } else if (name == "userProtocol") {
        SDKManager::Instance().OpenUserProtocol();
    } else if (name == "copyUserID") {
        // Takes the text from the label, so the player gets exactly the ID that is on the screen.
        PlatformHelper::CopyText(mUserID->GetText());
        ApiHelper::Tip("已复制到剪切板");
    } else if (name == "deleteRemoteData") {
        // Nothing is deleted until the player confirms; the empty callback leaves all as it is.
        DialogManager::Instance().AddPopDialog(Translated("删除存档会丢失所有数据，确定要删除吗？"), Always(DeleteSave),
                                               Always([] {}), true);
    }
}

void SettingDialog::DeleteSave() {
    DialogManager::Instance().AddLoadingCricle(0.5f);
    // The local files are removed after the deletion is reported as done. When it fails, the flag
    // stays unset, the files stay and the game goes on.
    SDKManager::Instance().DeleteGameDdata(Always([](bool isDeleted) {
        DialogManager::Instance().RemoveLoadingCricle();
        if (!isDeleted) return ApiHelper::Tip("删档失败，请稍后再试");
        // Set before QuitGame, so that whatever runs while quitting can already see it.
        RunningManager::Instance().IsDeleteSaveData = true;
        // Whoever hears that the game ends saves once more, so the files go last.
        SDKManager::Instance().QuitGame();
        RemoteDataManager::Instance().DeleteFiles();
    }));
}
