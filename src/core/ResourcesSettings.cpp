/*
 * Reads the assets and their labels from the settings record once, on construction, and picks out
 * the paths labelled Preload.
 */
#include "ResourcesSettings.h"

#include "engine/object/FieldInput.h"

ResourcesSettings::ResourcesSettings() {
    if (!ReadRecord(ResourcesSettingsObjectName, *this)) LogError("Resources设置文件不存在");
}

std::vector<std::string> ResourcesSettings::GetPreloadList() const {
    std::vector<std::string> paths;
    for (auto& [path, label] : mResourcesList)
        if (label == ResourcesLabelType::Preload) paths.push_back(path);
    return paths;
}
