#pragma once

#include <span>

#include "engine/math/Vec.h"

// Plane geometry for hit areas. A polygon may be concave; a single point is an outline too.
namespace Outlines {

bool Contains(std::span<const Vec2> polygon, Vec2 point);
// The shortest way between two outlines; 0 when they cross or one lies in the other.
float Gap(std::span<const Vec2> a, std::span<const Vec2> b);

}  // namespace Outlines
