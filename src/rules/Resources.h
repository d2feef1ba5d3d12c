#pragma once
// Pages on the web, and the text files that fights are described in.

#include "core/ResourceManager.h"
#include "engine/store/Archive.h"

namespace GameFunction {

// In the device's browser. Whatever is no web address is left alone: some come from outside the game.
void OpenUrl(const std::string& url);

// A record out of StreamingAssets/<name>.json. Throws when there is no such file or it holds something else.
template <class T>
T GetJsonObject(const std::string& name) {
    T object{};
    auto archive = ReadJson(ResourceManager::LoadResourceEditText("StreamingAssets/" + name + ".json"), "");
    Exchange(*archive, object);
    return object;
}

}  // namespace GameFunction
