// One of the developer panel's places for whole records: what is played now can be put there, and played again later.

#include "StaticData/StaticTranslationText.h"
#include "actions/Answers.h"
#include "core/Constant.h"
#include "core/GameSettings.h"
#include "core/PlayerPrefsEx.h"
#include "core/Utils/Text.h"
#include "core/WorldTimeManager.h"
#include "engine/Engine.h"
#include "engine/controls/InputField.h"
#include "engine/object/Object.h"
#include "engine/object/Register.h"
#include "model/UserModel.h"
#include "platform/RemoteDataManager.h"
#include "ui/DialogManager.h"

class GMSaveSlot : public Component {
  public:
    void Started() override;
    void AddSaveKey();
    void LoadSaveKey();
    void RemoveSaveKey();

    FIELDS(number, mNumber, mInputField, mSave, mLoad)
    HANDLERS(AddSaveKey, LoadSaveKey, RemoveSaveKey)

  private:
    std::string Key() const { return fmt::format("{}Key_{}", Constant::KEY_USER_SAVE_DATA, number); }
    bool IsTaken() const { return PlayerPrefsEx::HasKey(Key()); }
    std::optional<UserModel> Read() const;
    void Refresh();
    void Save();
    void Load();

    int number = 0;  // from 1
    Ref<Text> mNumber;
    Ref<InputField> mInputField;  // what the record is good for
    Ref<Object> mSave, mLoad;
};
COMPONENT(GMSaveSlot)

void GMSaveSlot::Started() {
    mNumber->SetText(std::to_string(number));
    Refresh();
}

// Nothing when the place is empty, and when this game can't play what is there.
std::optional<UserModel> GMSaveSlot::Read() const {
    try {
        std::optional<UserModel> saved = PlayerPrefsEx::GetObject<UserModel>(Key());
        if (saved && Utils::CompareVersion(saved->mAppVersion, Engine::Instance().version) > 0) return std::nullopt;
        return saved;
    } catch (const std::exception& failure) {
        LogWarning(fmt::format("存档 {} 无法读取：{}", number, failure.what()));
        return std::nullopt;
    }
}

// What can't be read can only be cleared.
void GMSaveSlot::Refresh() {
    auto saved = Read();
    bool isBroken = !saved && IsTaken();
    mInputField->SetText(saved ? saved->mSaveDataDes : isBroken ? Translated("无法读取") : "");
    mSave->SetActive(!isBroken);
    mLoad->SetActive(saved.has_value());
}

void GMSaveSlot::AddSaveKey() {
    if (!GameSettings::Instance().GM_TOOL_ENBALE) return;
    if (mInputField->GetText().empty()) return ApiHelper::Tip("请输入存档描述");
    if (!IsTaken()) return Save();
    DialogManager::Instance().AddPopDialog(Translated("确定要覆盖此档位吗？"), On(this, [this] { Save(); }),
                                           Always([] {}));
}

void GMSaveSlot::Save() {
    auto& player = UserModel::Writable();
    player.mSaveDataDes = mInputField->GetText();
    PlayerPrefsEx::SetObject(Key(), player);
    Refresh();
    ApiHelper::Tip("存档成功");
}

void GMSaveSlot::LoadSaveKey() {
    if (!GameSettings::Instance().GM_TOOL_ENBALE) return;
    DialogManager::Instance().AddPopDialog(Translated("要读取此存档吗？当前进度会丢失。"), On(this, [this] { Load(); }),
                                           Always([] {}));
}

void GMSaveSlot::Load() {
    auto saved = Read();
    if (!saved) return;
    // It goes on in place of what is played now: what the cloud has of that doesn't replace it.
    auto& player = UserModel::Instance();
    saved->mSaveDataTimestamp = WorldTimeManager::TimestampNow();
    saved->mCloudTimestamps = player.mCloudTimestamps;
    saved->mEarlierTimestamps = player.mEarlierTimestamps;
    PlayerPrefsEx::SetObject(Constant::KEY_USER_SAVE_DATA, *saved);
    RemoteDataManager::StartAnew();
}

void GMSaveSlot::RemoveSaveKey() {
    if (!GameSettings::Instance().GM_TOOL_ENBALE) return;
    if (!IsTaken()) return ApiHelper::Tip("该档位没有数据 ! ! !");
    auto clear = On(this, [this] {
        PlayerPrefsEx::DeleteKey(Key());
        Refresh();
        ApiHelper::Tip("当前存档已清除");
    });
    DialogManager::Instance().AddPopDialog(Translated("确定要清除当前存档吗？"), clear, Always([] {}));
}
