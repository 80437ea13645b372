/*
 * Registers the type ParticleSystemKeys, which the included header provides.
 */
#include "game/core/helpers/ParticleSystemKeys.h"

REGISTER(ParticleSystemKeys);
