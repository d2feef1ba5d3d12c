#pragma once
// What every file of the game uses, said once.

#include <fmt/format.h>

#include "engine/Log.h"
#include "engine/Singleton.h"
#include "engine/object/Action.h"
#include "engine/object/Enum.h"
#include "engine/object/Fields.h"
#include "engine/object/Geometry.h"
#include "engine/object/OrderedMap.h"
#include "engine/object/Parse.h"
#include "engine/object/Ref.h"
#include "engine/object/Value.h"

using namespace engine;
