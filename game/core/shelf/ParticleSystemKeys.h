#pragma once

#include "engine/objects/Component.h"

// A mark for ParticleRemover.
class ParticleSystemKeys final : public Component {};
