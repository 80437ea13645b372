/*
 * Counts enable and disable reports separately and raises the matching calls once a count reaches
 * `objectCount`.
 */
#include "game/meta/makeover/interactions/calls/MultiObjectEnableDisableCalled.h"

REGISTER(MultiObjectEnableDisableCalled);

void MultiObjectEnableDisableCalled::Describe(Description<MultiObjectEnableDisableCalled>& type) {
  type.Field("objectCount", &MultiObjectEnableDisableCalled::objectCount)
      .Field("OnEnableEvent", &MultiObjectEnableDisableCalled::OnEnableEvent)
      .Field("OnDisableEvent", &MultiObjectEnableDisableCalled::OnDisableEvent)
      .Call("EnableCalled", &MultiObjectEnableDisableCalled::EnableCalled)
      .Call("DisableCalled", &MultiObjectEnableDisableCalled::DisableCalled);
}

void MultiObjectEnableDisableCalled::EnableCalled() {
  // With an `objectCount` of 3, the third call is the first to raise the event. Callers aren't
  // told apart, so one object that reports twice counts as two.
  if (++enableCount >= objectCount) OnEnableEvent.Raise();
}

void MultiObjectEnableDisableCalled::DisableCalled() {
  if (++disableCount >= objectCount) OnDisableEvent.Raise();
}
