#include "core/IdGenerater.h"

#include "core/helpers/IdStruct.h"
#include "core/helpers/InstanceIdStruct.h"
#include "core/helpers/TimeHelper.h"

int64_t IdGenerater::GenerateId() {
    auto& ids = Instance();
    int64_t now = TimeHelper::ClientNowSeconds();
    // When the device's clock was set back, counting goes on in the last second used, and when that is full in the
    // next: no id of this run comes twice.
    if (now > ids.mLastTime || ids.mValue == 0xFFFF) {
        ids.mLastTime = std::max(now, ids.mLastTime + 1);
        ids.mValue = 0;
    }
    ++ids.mValue;
    if (ids.mValue > 0xFFFE) LogError(fmt::format("id is not enough! value: {}", ids.mValue));
    if (now > INT32_MAX) LogError(fmt::format("time > int.MaxValue value: {}", now));
    return IdStruct(ids.Process, uint32_t(ids.mLastTime), uint16_t(ids.mValue)).ToLong();
}

int64_t IdGenerater::GenerateInstanceId() {
    auto& ids = Instance();
    return InstanceIdStruct(ids.Process, ++ids.mMaxConfigSceneId).ToLong();
}

int64_t IdGenerater::GenerateProcessSceneId() { return Instance().Process; }
int32_t IdGenerater::GetProcess(int64_t v) { return IdStruct(v).Process; }
