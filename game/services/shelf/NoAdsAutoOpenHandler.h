#pragma once

#include "engine/objects/Component.h"

// Does nothing itself. It can only mark an object.
class NoAdsAutoOpenHandler final : public Component {};
