#pragma once

// Only what hardly ever changes belongs here: a change builds the whole game again.

#include <algorithm>
#include <array>
#include <chrono>
#include <cmath>
#include <coroutine>
#include <cstdint>
#include <deque>
#include <filesystem>
#include <functional>
#include <map>
#include <memory>
#include <numeric>
#include <optional>
#include <set>
#include <span>
#include <string>
#include <string_view>
#include <typeindex>
#include <unordered_map>
#include <unordered_set>
#include <utility>
#include <variant>
#include <vector>

#include "engine/motion/Tween.h"
#include "engine/objects/Calls.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Lock.h"
#include "engine/objects/Log.h"
#include "engine/time/Promise.h"
#include "engine/time/Routine.h"
