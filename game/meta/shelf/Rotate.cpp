/*
 * Reads the object's angles once and then keeps its own copy, which overwrites the object's angles
 * in each update.
 */
#include "game/meta/shelf/Rotate.h"

#include "engine/objects/GameObject.h"
#include "engine/time/Clock.h"

REGISTER(Rotate);

void Rotate::OnStart() { angle = Object().Angles(); }

void Rotate::OnUpdate() {
  angle.y += kDegreesPerSecond * Clock::Delta();
  Object().SetAngles(angle);
}
