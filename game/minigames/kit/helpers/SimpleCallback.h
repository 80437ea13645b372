#pragma once

#include "engine/objects/Callback.h"

namespace tilematch {

using SimpleCallback = Callback<>;

}  // namespace tilematch
