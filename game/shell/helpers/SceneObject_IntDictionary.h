#pragma once

#include <string>

#include "engine/objects/Ordered.h"
#include "game/core/pool/GarbageBoyRecycleBin.h"

// Maps the path of a template to the settings of its pool.
using SceneObject_IntDictionary = OrderedMap<std::string, PoolConfig>;
