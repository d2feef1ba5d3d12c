#include "RemoteData.h"

#include "core/Utils/Objects.h"
#include "core/Utils/Text.h"
#include "engine/Engine.h"
#include "engine/net/Json.h"

namespace {

constexpr char kKind[] = "UserModel";

bool Holds(const std::vector<int64_t>& timestamps, int64_t timestamp) {
    return std::ranges::find(timestamps, timestamp) != timestamps.end();
}

}  // namespace

bool SavedRecord::IsTooNew() const { return Utils::CompareVersion(version, Engine::Instance().version) > 0; }

SavedRecord ReadRecord(const std::string& text) {
    SavedRecord record{text};
    // The version comes first: the rest of a newer record may not make sense here.
    auto json = ParseJson(text);
    if (json.is_discarded()) return record;
    if (json.is_object() && json.contains("data")) record.version = TextAt(json["data"], "mAppVersion");
    try {
        auto data = std::make_shared<DataModel>();
        Exchange(*ReadJson(text, kKind), *data);
        record.data = data;
    } catch (const std::exception&) {
    }
    return record;
}

std::string WriteRecord(const DataModel& record) {
    auto archive = WriteJson(kKind);
    Exchange(*archive, const_cast<DataModel&>(record));  // writing changes nothing
    return archive->Text();
}

SavedRecord ReadRemoteData(const std::string& data) {
    if (data.empty()) return {};
    try {
        auto remote = Utils::String2ObjData<RemoteData>(data);
        if (remote.mUserModel.empty()) return {};
        SavedRecord record = ReadRecord(Utils::String2Byte(remote.mUserModel));
        record.lastLoginTime = remote.mLastLoginTime;
        return record;
    } catch (const std::exception&) {
        return {data};
    }
}

std::string WriteRemoteData(const std::string& record, const std::string& lastLoginTime) {
    return Utils::ObjData2String(RemoteData{Utils::Byte2String(record), lastLoginTime});
}

Lead WhichLeads(const DataModel& phone, const DataModel& cloud) {
    int64_t here = phone.mSaveDataTimestamp, there = cloud.mSaveDataTimestamp;
    if (here == there || Holds(phone.mCloudTimestamps, there)) return Lead::Phone;
    // Which copy is later says little: the other phone's clock may be wrong, or it was left open all the time.
    bool isPartOfIt = Holds(cloud.mEarlierTimestamps, here) || Holds(cloud.mCloudTimestamps, here);
    return isPartOfIt ? Lead::Cloud : Lead::None;
}

Decision WhichGoesOn(const SavedRecord& phone, RecordUse use, const SavedRecord& cloud, bool isSameAccount) {
    // What can't be read gives way.
    if (!cloud.data) return {Lead::Phone, Lead::Phone};
    if (!phone.data) return {Lead::Cloud, Lead::Cloud};
    Lead lead = WhichLeads(*phone.data, *cloud.data);
    // What was played since the last save is in no copy.
    if (lead == Lead::Cloud && use == RecordUse::PlayedOn) lead = Lead::None;
    if (lead != Lead::None) return {lead, lead};
    // Of old saves of one account the later one goes on, but nobody who is playing is torn out for it.
    if (!isSameAccount || !phone.data->mCloudTimestamps.empty()) return {Lead::None, Lead::None};
    if (cloud.data->mSaveDataTimestamp <= phone.data->mSaveDataTimestamp) return {Lead::None, Lead::Phone};
    return {Lead::None, use == RecordUse::Stored ? Lead::Cloud : Lead::None};
}

// The others stay known: a slow server may still store what was sent before.
void NoteCopy(DataModel& record, int64_t timestamp) {
    constexpr size_t kMost = 60;
    auto& copies = record.mCloudTimestamps;
    std::erase(copies, timestamp);
    copies.push_back(timestamp);
    if (copies.size() > kMost) copies.erase(copies.begin(), copies.end() - kMost);
}

void TakePlace(DataModel& record, const DataModel& cloud) {
    constexpr size_t kMost = 200;  // a phone that was left behind longer ago asks its player
    auto replaced = cloud.mEarlierTimestamps;
    replaced.push_back(cloud.mSaveDataTimestamp);
    auto& earlier = record.mEarlierTimestamps;
    for (int64_t timestamp : replaced)
        if (!Holds(earlier, timestamp)) earlier.push_back(timestamp);
    if (earlier.size() > kMost) earlier.erase(earlier.begin(), earlier.end() - kMost);
    NoteCopy(record, cloud.mSaveDataTimestamp);
}
