#pragma once

#include <string>

#include "engine/objects/Ordered.h"
#include "game/core/pool/GarbageBoyRecycleBin.h"

// The pool settings of templates, by their paths.
using SceneObject_IntDictionary = OrderedMap<std::string, PoolConfig>;
