#include "KavoSettings.h"

#include "engine/object/FieldInput.h"

namespace KavoGameSDK_Core {

KavoSettings::KavoSettings() { ReadRecord("KavoSettings", *this); }

}  // namespace KavoGameSDK_Core
