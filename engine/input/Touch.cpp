/*
 * Takes x and y from the ray's start; the ray runs straight along z, so they hold at any depth.
 */
#include "engine/input/Touch.h"

#include "engine/input/Input.h"

Vec2 Touch::World() const { return Input::RayAt(position, camera).origin.XY(); }
