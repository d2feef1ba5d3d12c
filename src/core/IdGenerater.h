#pragma once
// Ids that are never given twice: the second, a counter within it, and a process number (always 0). The record keeps
// them as signed numbers, and most are negative.

#include "Prelude.h"

class IdGenerater : public Singleton<IdGenerater> {
  public:
    static int64_t GenerateId();
    // The other form: a plain running number above the process number.
    static int64_t GenerateInstanceId();
    static int64_t GenerateProcessSceneId();
    static int32_t GetProcess(int64_t v);

    int32_t Process = 0;

  private:
    uint32_t mValue = 0;
    uint64_t mMaxConfigSceneId = 1024000;
    int64_t mLastTime = 0;
};
