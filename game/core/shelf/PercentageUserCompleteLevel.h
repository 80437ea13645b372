#pragma once

#include "engine/objects/Component.h"

// Marks the object that shows how many per cent of the players have completed a level.
class PercentageUserCompleteLevel final : public Component {};
