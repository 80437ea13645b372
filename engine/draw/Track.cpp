/*
 * Counts a track as looping only if its animation lasts at least kShortestLoop.
 */
#include "engine/draw/Track.h"

#include "engine/draw/Skeleton.h"

float Track::Length() const { return animation ? animation->length : 0; }

bool Track::Loops() const { return loop && Length() >= kShortestLoop; }
