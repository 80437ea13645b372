#pragma once

#include "engine/objects/Component.h"

// Marks an object as something to share.
class ShareItem final : public Component {};
