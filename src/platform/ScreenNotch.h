#pragma once

namespace PlatformHelper {

// What the phone's system says. It may know only once its window shows.
bool ScreenHasNotch();

}  // namespace PlatformHelper
