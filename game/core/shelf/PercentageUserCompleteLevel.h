#pragma once

#include "engine/objects/Component.h"

// Marks the object that tells how many players have completed a level.
class PercentageUserCompleteLevel final : public Component {};
