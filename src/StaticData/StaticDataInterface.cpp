#include "StaticDataInterface.h"

#include "StaticTranslationText.h"

void StaticDataInterface::Init() {
    StaticTranslationText::Instance().Init();
    LogInfo("Common Static Data Init");
}

void StaticDataInterface::ClearCacheData() {}
