/*
 * Passes a component's enabled and disabled hooks on to calls that a template can fill.
 */
#include "engine/objects/ShowCalls.h"

REGISTER(ShowCalls);

void ShowCalls::Describe(Description<ShowCalls>& type) {
  type.Field("shown", &ShowCalls::OnShown).Field("hidden", &ShowCalls::OnHidden);
}

void ShowCalls::OnEnabled() { OnShown.Raise(); }

void ShowCalls::OnDisabled() {
  if (IsAlive()) OnHidden.Raise();
}
