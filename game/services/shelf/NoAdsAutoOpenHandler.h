#pragma once

#include "engine/objects/Component.h"

// Only marks an object.
class NoAdsAutoOpenHandler final : public Component {};
