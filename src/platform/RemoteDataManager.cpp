#include "RemoteDataManager.h"

#include "DataAnalyticsManager.h"
#include "SDKManager.h"
#include "StaticData/StaticTranslationText.h"
#include "core/CommonEventType.h"
#include "core/Constant.h"
#include "core/PlayerPrefsEx.h"
#include "engine/Background.h"
#include "engine/Engine.h"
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
        Confirm(*record, cloud.data ? cloud.data->mSaveDataTimestamp : 0);
    else
        TakePlace(*record, *cloud.data);
    return changes;
}

}  // namespace

void RemoteDataManager::Created() { KeepAlive(object); }

void RemoteDataManager::Init() {
    // The last run may have sent the record as it was saved last, and ended before that could be noted.
    auto& player = UserModel::Instance();
    auto& copies = player.mCloudTimestamps;
    if (!copies.empty() && !std::ranges::count(copies, player.mSaveDataTimestamp))
        copies.push_back(player.mSaveDataTimestamp);
    for (auto* route : {Constant::MSG_SAVE_DATA, CommonEventType::COMMON_EVENT_TYPE_GAME_SHOW})
        MessageManager::Instance().AddListener(route, this);
}

void RemoteDataManager::MessageCallbackHandler(const std::string& route, const Value&) {
    if (route == Constant::MSG_SAVE_DATA)
        UploadGameData();
    else  // in the meantime the player may have gone on with another phone
        Compare();
}

// --- Which record goes on

Task<> RemoteDataManager::ExecRequestGameData() {
    auto comparing = Compare();
    auto isOver = [&] { return comparing.Done() || (!mIsDeciding && SDKManager::Instance().StartsWithoutServer()); };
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
    for (int failures = 0; comparison == mComparisons;) {
        std::string account = sdk.GetAccount();
        auto request = RequestRecord();
        std::optional<SavedRecord> cloud = co_await request;
        if (comparison != mComparisons) co_return;
        if (!cloud) {
            co_await Seconds(SDKManager::RetryPause(++failures));
        } else if (mIsPlaying) {
            auto isLoaded = [] { return UserModel::Exists(); };
            co_await Until(isLoaded);
            co_return Follow(*cloud, account);
        } else if (!cloud->IsTooNew()) {
            auto choice = Choose(*cloud, account);
            co_await choice;
            co_return;
        } else {
            mIsDeciding = true;
            Task<> read;
            std::string message = Translated("应用版本号过低，请更新应用");
            DataAnalyticsManager::RequestGameData("失败", message);
            DialogManager::Instance().AddPopDialog(message, Always([read] { read.Complete(); }), nullptr);
            co_await read;
        }
    }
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

// The game hasn't loaded a record yet.
Task<> RemoteDataManager::Choose(SavedRecord cloud, std::string account) {
    mIsDeciding = true;
    SavedRecord phone = ReadRecord(RecordOnPhone());
    if (phone.IsTooNew()) co_return;  // who loads it tells the player
    Lead lead = !cloud.data ? Lead::Phone : !phone.data ? Lead::Cloud : WhichLeads(*phone.data, *cloud.data);
    Lead winner = lead;
    if (lead == Lead::None) winner = WhichGoesOn(*phone.data, *cloud.data, account == RecordAccount());
    if (winner == Lead::None) {
        Task<Lead> chosen;
        Action<Lead> choose = Always([chosen](Lead lead) { chosen.Complete(lead); });
        Parameters parameters{{"phone", phone.data}, {"cloud", cloud.data}, {"callback", choose}};
        DialogManager::Instance().CreateDialog(Constant::WhichRecordDialog, parameters);
        winner = co_await chosen;
    }

    auto record = winner == Lead::Phone ? phone.data : cloud.data;
    auto changes = GoOn(record.get(), lead, cloud, winner == Lead::Phone ? cloud : phone);
    changes[Constant::KEY_LAST_LOGIN_USER_ID] = account;
    if (record) changes[Constant::KEY_USER_SAVE_DATA] = StoredObject{WriteRecord(*record)};
    if (winner == Lead::Cloud) changes[Constant::KEY_LASH_LOGIN_TIME_KYE] = cloud.lastLoginTime;
    mIsSettled = PlayerPrefsEx::PutTogether(changes);
    DataAnalyticsManager::RequestGameData("成功", "");
}

// The game is being played. Unless its record can go on, the next start decides.
void RemoteDataManager::Follow(const SavedRecord& cloud, const std::string& account) {
    auto& player = UserModel::Instance();
    std::string owner = RecordAccount();
    if (cloud.IsTooNew() || (!owner.empty() && owner != account)) return;
    Lead lead = cloud.data ? WhichLeads(player, *cloud.data) : Lead::Phone;
    if (cloud.data && WhichGoesOn(player, *cloud.data, owner == account) != Lead::Phone) return;
    auto changes = GoOn(&player, lead, cloud, cloud);
    changes[Constant::KEY_LAST_LOGIN_USER_ID] = account;
    mIsSettled = PlayerPrefsEx::PutTogether(changes);
    DataAnalyticsManager::RequestGameData("成功", "");
}

// --- The copy in the cloud

// It is the record as it was saved on the phone a moment ago.
void RemoteDataManager::UploadGameData() {
    auto& sdk = SDKManager::Instance();
    auto& engine = Engine::Instance();
    if (!mIsSettled || RunningManager::Instance().IsDeleteSaveData || sdk.GetAccount() != RecordAccount()) return;
    // One after the other. But a player who leaves may not come back to send the last one.
    if (sdk.IsUploading() && !engine.HasQuit() && !engine.Rests()) return;
    auto& player = UserModel::Instance();
    int64_t timestamp = player.mSaveDataTimestamp;
    auto saved = PlayerPrefsEx::Find(Constant::KEY_USER_SAVE_DATA);
    if (!saved || timestamp == mSentTimestamp) return;
    mSentTimestamp = timestamp;
    player.mCloudTimestamps.push_back(timestamp);
    std::string lastLoginTime = PlayerPrefsEx::GetString(Constant::KEY_LASH_LOGIN_TIME_KYE, "");
    sdk.UploadGameData(WriteRemoteData(std::get<StoredObject>(*saved).text, lastLoginTime),
                       On(this, [=, this](bool isUploaded) { Uploaded(timestamp, isUploaded); }));
}

void RemoteDataManager::Uploaded(int64_t timestamp, bool isUploaded) {
    LogInfo(fmt::format("上传存档回调：{}", isUploaded));
    if (isUploaded) {
        Confirm(UserModel::Instance(), timestamp);
        return UploadGameData();  // what was saved in the meantime
    }
    // The server may have it all the same, or from another phone something else.
    mSentTimestamp = 0;
    Compare();
}

void RemoteDataManager::TakeOverAccount() {
    ++mComparisons;
    PlayerPrefsEx::SetString(Constant::KEY_LAST_LOGIN_USER_ID, SDKManager::Instance().GetAccount());
    auto& player = UserModel::Instance();
    player.mCloudTimestamps = {0};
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
