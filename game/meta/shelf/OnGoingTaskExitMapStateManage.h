#pragma once

#include "engine/objects/Component.h"

// Only marks an object.
class OnGoingTaskExitMapStateManage final : public Component {};
