#pragma once

#include "engine/objects/Component.h"

// Only marks an object, and does nothing itself.
class OnGoingTaskExitMapStateManage final : public Component {};
