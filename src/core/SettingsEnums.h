#pragma once
// The kinds of values that the settings of a build are made of.

#include "Prelude.h"

namespace TQ::Settings {

enum class LANGUAGE { Default, CN, TW, EN };
ENUM_NAMES(LANGUAGE, Default, CN, TW, EN)

enum class AD_SHOW_TYPE { Pass, Simulation, Real };
ENUM_NAMES(AD_SHOW_TYPE, Pass, Simulation, Real)

enum class RES_LOAD_MODE { Resources, Addressed };
ENUM_NAMES(RES_LOAD_MODE, Resources, Addressed)

enum class SaveDataKey { Default, Key_1, Key_2, Key_3, Key_4, Key_5, Key_6, Key_7, Key_8, Key_9 };
ENUM_NAMES(SaveDataKey, Default, Key_1, Key_2, Key_3, Key_4, Key_5, Key_6, Key_7, Key_8, Key_9)

enum class TextureSize { _256 = 256, _512 = 512, _1024 = 1024, _2048 = 2048 };
ENUM_NAMES(TextureSize, _256, _512, _1024, _2048)

// Flags: a set of platforms is their sum.
enum class PLATFORM { None = 0, EDITOR = 2, ANDROID = 4, IOS = 8, WEBGL = 16 };
ENUM_NAMES(PLATFORM, None, EDITOR, ANDROID, IOS, WEBGL)

// A group of settings that can be switched on and off.
struct ToggleClass {
    bool Enable = false;
    FIELDS(Enable)
};

struct FolderFormat {
    std::string folder;
    TextureSize maxSize = TextureSize::_256;
    FIELDS(folder, maxSize)
};

}  // namespace TQ::Settings

enum class ABTestGroup { Default, Test_1, Test_2, Test_3, Test_4, Test_5 };
ENUM_NAMES(ABTestGroup, Default, Test_1, Test_2, Test_3, Test_4, Test_5)

enum class ResourcesLabelType { None, Preload };
ENUM_NAMES(ResourcesLabelType, None, Preload)
