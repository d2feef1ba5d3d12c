#include "RemoteDataManager.h"

#include "DataAnalyticsManager.h"
#include "SDKManager.h"
#include "StaticData/StaticTranslationText.h"
#include "battle/BattleManager.h"
#include "core/CommonEventType.h"
#include "core/Constant.h"
#include "core/MessageManager.h"
#include "core/PlayerPrefsEx.h"
#include "core/Routes.h"
#include "core/WorldTimeManager.h"
#include "engine/Background.h"
#include "engine/Engine.h"
#include "engine/input/Input.h"
#include "engine/object/Register.h"
#include "model/RunningManager.h"
#include "model/UserModel.h"
#include "sdk/DeviceInfo.h"
#include "ui/DialogManager.h"

COMPONENT(RemoteDataManager)

using KavoGameSDK_Core::DeviceInfo;

namespace {

// The account that the record on the phone belongs to; "": it never had one.
std::string RecordAccount() { return PlayerPrefsEx::GetString(Constant::KEY_LAST_LOGIN_USER_ID, ""); }

// Where a record lies that gave way to another.
std::string KeptKey(const std::string& record) { return "KEY_KEPT_RECORD/" + Md5Hex(record); }

std::string RecordOnPhone() {
    if (auto stored = PlayerPrefsEx::Find(Constant::KEY_USER_SAVE_DATA))
        return PlayerPrefsEx::Take<StoredObject>(Constant::KEY_USER_SAVE_DATA, *stored).text;
    std::string legacy = PlayerPrefsEx::LegacyText(Constant::KEY_USER_SAVE_DATA);
    try {
        return Base64Decode(legacy);
    } catch (const std::exception&) {
        return legacy;  // damaged, but there
    }
}

constexpr char kAside[] = "KEY_ACCOUNT/";

// Each account has a record of its own on the phone. That of the last one is put aside, and returns with it. One that
// never had an account stays where it is.
void SwitchRecord(const std::string& account) {
    std::string last = RecordAccount();
    if (last == account || (last.empty() && !RecordOnPhone().empty())) return;
    // An old game's record would show through where the account has none.
    if (PlayerPrefsEx::HasKey(Constant::KEY_USER_SAVE_DATA))
        Guard([] { PlayerPrefsEx::PreferenceStore().Delete(Constant::KEY_USER_SAVE_DATA); });
    Store::Changes changes{{Constant::KEY_LAST_LOGIN_USER_ID, account}};
    for (auto* key : {Constant::KEY_USER_SAVE_DATA, Constant::KEY_LASH_LOGIN_TIME_KYE}) {
        auto aside = [key](const std::string& owner) { return fmt::format("{}{}/{}", kAside, owner, key); };
        if (auto older = PlayerPrefsEx::Find(aside(last)))
            if (auto* record = std::get_if<StoredObject>(&*older)) changes[KeptKey(record->text)] = *older;
        changes[aside(last)] = PlayerPrefsEx::Find(key);
        changes[key] = PlayerPrefsEx::Find(aside(account));
        changes[aside(account)] = std::nullopt;
    }
    PlayerPrefsEx::PutTogether(changes);
}

// One record goes on in place of the other, which is kept unless it has grown out of that.
Store::Changes GoOn(DataModel* record, Lead lead, const SavedRecord& cloud, const SavedRecord& loser) {
    Store::Changes changes;
    bool isPartOfIt = loser.data && lead != Lead::None;
    if (!loser.text.empty() && !isPartOfIt) changes[KeptKey(loser.text)] = StoredObject{loser.text};
    if (!record) return changes;
    if (lead == Lead::Phone)
        NoteCopy(*record, cloud.data ? cloud.data->mSaveDataTimestamp : 0);
    else
        TakePlace(*record, *cloud.data);
    return changes;
}

// The record that is being played. It stays where it is.
SavedRecord PlayedRecord() {
    return {"", Engine::Instance().version, {std::shared_ptr<void>(), &UserModel::Writable()}, ""};
}

constexpr char kQuestion[] = "Dialog/Login/WhichRecordDialog.prefab";

void CloseQuestion() {
    auto& dialogs = DialogManager::Instance();
    dialogs.RemoveLoadingCricle();
    if (dialogs.IsDialogExist(kQuestion)) dialogs.DestroyDialog(kQuestion);
}

// Nobody is torn out of a fight, nor out of a small game.
bool IsInFight() {
    auto& scene = Engine::Instance().sceneName;
    return scene != Constant::StartScene && (scene != Constant::MainScene || !BattleManager::Instance().mIsSail);
}

}  // namespace

void RemoteDataManager::Created() { KeepAlive(object); }

void RemoteDataManager::Init() {
    // The last run may have sent the record as it was saved last, and ended before that could be noted.
    auto& player = UserModel::Writable();
    if (!player.mCloudTimestamps.empty()) NoteCopy(player, player.mSaveDataTimestamp);
    MessageManager::Hear(this, {Constant::MSG_SAVE_DATA}, [this] { UploadGameData(); });
    // In the meantime the player may have gone on with another phone.
    MessageManager::Hear(this, {CommonEventType::COMMON_EVENT_TYPE_GAME_SHOW}, [this] {
        if (mIsDeciding) return;
        UserModel::Writable().isUnattended = true;
        Compare();
    });
    player.isUnattended = !mIsSettled;
    auto touched = [] {
        if (Engine::Instance().sceneName != Constant::StartScene) UserModel::Writable().isUnattended = false;
    };
    Input::Instance().pressed.Add(On(this, touched));
}

// --- Which record goes on

Task<> RemoteDataManager::ExecRequestGameData() {
    auto comparing = Compare();
    auto& sdk = SDKManager::Instance();
    auto isAnswered = [=, this, &sdk] { return comparing.Done() || mIsDeciding || sdk.StartsWithoutServer(); };
    auto waiting = sdk.AwaitServer(isAnswered);
    co_await waiting;
    auto isOver = [&] { return comparing.Done() || (!mIsDeciding && sdk.StartsWithoutServer()); };
    co_await Until(isOver);
    mIsPlaying = true;
}

Task<> RemoteDataManager::Compare() {
    mIsSettled = false;
    int comparison = ++mComparisons;
    auto& sdk = SDKManager::Instance();
    auto logined = sdk.Logined();
    co_await logined;
    if (sdk.GetAccount().empty()) co_return;
    if (!mIsPlaying) SwitchRecord(sdk.GetAccount());
    auto isQuiet = [&sdk] { return !sdk.IsUploading(); };
    co_await Until(isQuiet);
    auto deciding = Decide(comparison);
    co_await deciding;
    if (comparison != mComparisons) co_return;
    mIsDeciding = false;
    if (!mIsPlaying) co_return;
    UserModel::Writable().isUnattended = false;
    // What was saved in the meantime. A server that takes nothing isn't pressed.
    if (mFailedUploads > 0) co_await Seconds(SDKManager::RetryPause(mFailedUploads));
    if (comparison == mComparisons) UploadGameData();
}

Task<> RemoteDataManager::Decide(int comparison) {
    auto& sdk = SDKManager::Instance();
    Lead choice = Lead::None;  // of the player, who was asked about this copy
    std::optional<SavedRecord> known;
    for (int failures = 0; comparison == mComparisons;) {
        std::string account = sdk.GetAccount();
        auto request = RequestRecord();
        std::optional<SavedRecord> cloud = co_await request;
        if (known) CloseQuestion();
        if (comparison != mComparisons) co_return;
        if (!cloud) cloud = known;
        if (!cloud) {
            co_await Seconds(SDKManager::RetryPause(++failures));
            continue;
        }
        if (mIsPlaying) {
            auto isLoaded = [] { return UserModel::Exists(); };
            co_await Until(isLoaded);
        }
        std::string owner = RecordAccount();
        if (mIsPlaying && (cloud->IsTooNew() || (!owner.empty() && owner != account))) co_return;  // at the next start
        if (cloud->IsTooNew()) {
            auto reading = AskForUpdate();
            co_await reading;
            continue;
        }
        SavedRecord phone = mIsPlaying ? PlayedRecord() : ReadRecord(RecordOnPhone());
        if (phone.IsTooNew()) co_return;  // who loads it tells the player

        Decision decision = WhichGoesOn(phone, Use(), *cloud, account == owner);
        if (decision.winner == Lead::None && known && cloud->text == known->text) decision.winner = choice;
        if (decision.winner == Lead::None) {
            auto asking = Ask(phone, *cloud);
            choice = co_await asking;
            if (choice == Lead::None) continue;
            // The other phone may have gone on since. The question stays meanwhile: nobody plays on what may give way.
            known = cloud;
            DialogManager::Instance().AddLoadingCricle(0.5f);
        } else if (mIsPlaying && decision.winner == Lead::Cloud && IsInFight()) {
            auto isOver = [] { return !IsInFight(); };
            co_await Until(isOver);
        } else {
            co_return Settle(decision, phone, *cloud, account);
        }
    }
}

RecordUse RemoteDataManager::Use() const {
    if (!mIsPlaying) return RecordUse::Stored;
    return UserModel::Instance().IsOnlyOlder() ? RecordUse::Open : RecordUse::PlayedOn;
}

// Nothing when the server doesn't answer.
Task<std::optional<SavedRecord>> RemoteDataManager::RequestRecord() {
    DataAnalyticsManager::RequestGameData("开始", "");
    Task<std::optional<std::string>> answer;
    auto answered = [answer](bool isGood, const std::string& text) {
        if (isGood) return answer.Complete(text);
        DataAnalyticsManager::RequestGameData("失败", text);
        answer.Complete(std::nullopt);
    };
    SDKManager::Instance().RequestGameData(Always(answered));
    std::optional<std::string> data = co_await answer;
    if (!data) co_return std::nullopt;
    auto reading = InBackground([data = *data] { return ReadRemoteData(data); });
    SavedRecord record = co_await reading;
    co_return record;
}

Task<> RemoteDataManager::AskForUpdate() {
    mIsDeciding = true;
    Task<> read;
    constexpr char kMessage[] = "应用版本号过低，请更新应用";
    DataAnalyticsManager::RequestGameData("失败", kMessage);
    DialogManager::Instance().AddPopDialog(Translated(kMessage), Always([read] { read.Complete(); }), nullptr);
    return read;
}

Task<Lead> RemoteDataManager::Ask(const SavedRecord& phone, const SavedRecord& cloud) {
    mIsDeciding = true;
    Task<Lead> chosen;
    Action<Lead> choose = Always([chosen](Lead lead) { chosen.Complete(lead); });
    Parameters parameters{{"phone", phone.data}, {"cloud", cloud.data}, {"callback", choose}};
    if (mIsPlaying) {
        UserModel::Writable().SaveData();  // the player sees of when it is
        RunningManager::Instance().AddDelayDialog(kQuestion, parameters, 9);
    } else {
        DialogManager::Instance().CreateDialog(kQuestion, parameters);
    }
    return chosen;
}

void RemoteDataManager::Settle(Decision decision, SavedRecord phone, const SavedRecord& cloud,
                               const std::string& account) {
    auto [lead, winner] = decision;
    bool isPhone = winner == Lead::Phone;
    if (mIsPlaying && !isPhone) phone.text = WriteRecord(*phone.data);
    auto record = isPhone ? phone.data : cloud.data;
    auto changes = GoOn(record.get(), lead, cloud, isPhone ? cloud : phone);
    if (isPhone && !changes.empty()) mReplacedCopy = KeptKey(cloud.text);
    if (isPhone && lead == Lead::None) {
        NoteCopy(*record, record->mSaveDataTimestamp);
        record->mSaveDataTimestamp = WorldTimeManager::TimestampNow();
    }
    changes[Constant::KEY_LAST_LOGIN_USER_ID] = account;
    // What is played is saved in its own time, with a time stamp of its own.
    bool isSavedLater = mIsPlaying && lead == Lead::Phone;
    if (record && !isSavedLater) changes[Constant::KEY_USER_SAVE_DATA] = StoredObject{WriteRecord(*record)};
    if (!isPhone) changes[Constant::KEY_LASH_LOGIN_TIME_KYE] = cloud.lastLoginTime;
    PlayerPrefsEx::PutTogether(changes);
    mIsSettled = true;
    // A slow server may have stored an old copy over the last one.
    mSentTimestamp = cloud.data ? cloud.data->mSaveDataTimestamp : 0;
    DataAnalyticsManager::RequestGameData("成功", "");
    if (mIsPlaying && !isPhone) StartAnew();
}

void RemoteDataManager::StartAnew() {
    RunningManager::Instance().IsDeleteSaveData = true;  // the run that ends doesn't save over it
    Engine::Instance().startsAnew = true;
    SDKManager::Instance().QuitGame();
}

// --- The copy in the cloud

// It is the record as it was saved on the phone a moment ago.
void RemoteDataManager::UploadGameData() {
    auto& sdk = SDKManager::Instance();
    auto& engine = Engine::Instance();
    if (!mIsSettled || RunningManager::Instance().IsDeleteSaveData || sdk.GetAccount() != RecordAccount()) return;
    // The cloud follows even if the disk is full. Only what gives way there has to be safe here first.
    if (!PlayerPrefsEx::IsSaved(mReplacedCopy)) return;
    // One after the other. But a player who leaves may not come back to send the last one.
    if (sdk.IsUploading() && !engine.HasQuit() && !engine.Rests()) return;
    auto& player = UserModel::Writable();
    int64_t timestamp = player.mSaveDataTimestamp;
    auto saved = PlayerPrefsEx::Find(Constant::KEY_USER_SAVE_DATA);
    if (!saved || timestamp == mSentTimestamp) return;
    mSentTimestamp = timestamp;
    NoteCopy(player, timestamp);
    std::string lastLoginTime = PlayerPrefsEx::GetString(Constant::KEY_LASH_LOGIN_TIME_KYE, "");
    sdk.UploadGameData(WriteRemoteData(std::get<StoredObject>(*saved).text, lastLoginTime),
                       On(this, [this](bool isUploaded) { Uploaded(isUploaded); }));
}

void RemoteDataManager::Uploaded(bool isUploaded) {
    LogInfo(fmt::format("上传存档回调：{}", isUploaded));
    if (isUploaded) {
        mFailedUploads = 0;
        return UploadGameData();  // what was saved in the meantime
    }
    // The server may have it all the same, or from another phone something else.
    mSentTimestamp = 0;
    ++mFailedUploads;
    Compare();
}

void RemoteDataManager::TakeOverAccount() {
    ++mComparisons;
    mIsDeciding = false;
    PlayerPrefsEx::SetString(Constant::KEY_LAST_LOGIN_USER_ID, SDKManager::Instance().GetAccount());
    auto& player = UserModel::Writable();
    player.ForgetCopies();
    player.SaveData();
    mSentTimestamp = 0;
    mIsSettled = true;
    UploadGameData();
}

void RemoteDataManager::DeleteFiles() {
    Store::Changes others;
    std::string own = kAside + RecordAccount() + "/";
    for (auto& key : PlayerPrefsEx::Keys())
        if (key.starts_with(kAside) && !key.starts_with(own)) others[key] = PlayerPrefsEx::Find(key);
    // Guests among them are known by it.
    if (!others.empty()) others[DeviceInfo::kUidKey] = DeviceInfo::Instance().getUid();
    PlayerPrefsEx::DeleteAll();
    if (!others.empty()) PlayerPrefsEx::PutTogether(others);
}
