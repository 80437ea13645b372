/*
 * Execute raises `timeUp` directly or leaves that to a coroutine. `timeUp` isn't described here,
 * so a derived class can choose its field name.
 */
#include "game/meta/makeover/interactions/calls/TimedCalls.h"

#include "engine/objects/GameObject.h"
#include "engine/time/Routine.h"

void TimedCalls::Describe(Description<TimedCalls>& type) {
  type.Field("Time", &TimedCalls::Time).Call("Execute", &TimedCalls::Execute);
}

void TimedCalls::Execute() {
  if (!Object().IsActiveInTree()) return timeUp.Raise();
  Run(Wait());
}

Routine TimedCalls::Wait() {
  co_await Seconds(Time);
  timeUp.Raise();
}
