/*
 * Counts the hit areas that overlap this object, and raises calls when one enters, when one leaves
 * and during updates while they stay.
 */
#include "game/meta/shelf/TriggerAnimationPlay.h"

REGISTER(TriggerAnimationPlay);

void TriggerAnimationPlay::Describe(Description<TriggerAnimationPlay>& type) {
  type.Field("TriggeredEnter", &TriggerAnimationPlay::TriggeredEnter)
      .Field("TriggeredExit", &TriggerAnimationPlay::TriggeredExit)
      .Field("TriggeredStay", &TriggerAnimationPlay::TriggeredStay);
}

void TriggerAnimationPlay::OnOverlap(HitArea&, bool began) {
  inside += began ? 1 : -1;
  (began ? TriggeredEnter : TriggeredExit).Raise();
}

void TriggerAnimationPlay::OnUpdate() {
  // Raises the call once per area inside, so two areas give two calls in each update.
  for (int i = 0; i < inside; ++i) TriggeredStay.Raise();
}
