#pragma once

#include <span>

#include "engine/math/Vec.h"

// Geometry for the outlines of hit areas. An outline is a polygon, which may be concave, or a single point.
namespace Outlines {

bool Contains(std::span<const Vec2> polygon, Vec2 point);
// Returns the shortest distance between two outlines, or 0 if they cross or one lies inside the other.
float Gap(std::span<const Vec2> a, std::span<const Vec2> b);

}  // namespace Outlines
