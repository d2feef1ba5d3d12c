#pragma once
// The log lines of the publisher's SDK.

#include "Prelude.h"

namespace KavoLogUtil {

inline std::string Line(const std::string& tag, const std::string& content) {
    return "--------->>>>>>KavoGameSDK " + tag + " >>>>>> " + content;
}
inline void logI(const std::string& tag, const std::string& content) { LogInfo(Line(tag, content)); }
inline void logE(const std::string& tag, const std::string& content) { LogError(Line(tag, content)); }

}  // namespace KavoLogUtil
