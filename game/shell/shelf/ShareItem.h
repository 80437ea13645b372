#pragma once

#include "engine/objects/Component.h"

// Marks an object as something that the player can share.
class ShareItem final : public Component {};
