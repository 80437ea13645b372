#pragma once

#include "engine/objects/Component.h"

// Marks an object. ParticleRemover removes these marks.
class ParticleSystemKeys final : public Component {};
