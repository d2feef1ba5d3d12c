#pragma once
// Which assets are loaded while the game starts.

#include "Prelude.h"
#include "SettingsEnums.h"

class ResourcesSettings : public Singleton<ResourcesSettings> {
  public:
    static constexpr char ResourcesSettingsObjectName[] = "ResourcesSettingsObject";

    ResourcesSettings();
    void Init() {}
    std::vector<std::string> GetPreloadList() const;

    OrderedMap<std::string, ResourcesLabelType> mResourcesList;  // by path
    FIELDS(mResourcesList)
};
