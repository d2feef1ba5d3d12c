/*
 * Fills the settings from their record and strips trailing slashes, as Post adds its own.
 */
#include "KavoSettings.h"

#include "engine/object/FieldInput.h"

namespace KavoGameSDK_Core {

KavoSettings::KavoSettings() {
    ReadRecord("KavoSettings", *this);
    while (ServerUrl.ends_with('/')) ServerUrl.pop_back();
}

}  // namespace KavoGameSDK_Core
