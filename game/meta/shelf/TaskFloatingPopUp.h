#pragma once

#include "engine/objects/Component.h"

// Marks the place where a finished task floats up.
class TaskFloatingPopUp final : public Component {};
