/*
 * Registers the mark, which has no data or behaviour of its own.
 */
#include "game/core/shelf/ParticleSystemKeys.h"

REGISTER(ParticleSystemKeys);
