/*
 * Starts a timer of 0.05 seconds when enabled, and lets a tap close the popup only after that.
 */
#include "game/meta/quests/screens/StarInfoPopup.h"

#include "engine/motion/Tween.h"

REGISTER(StarInfoPopup);

void StarInfoPopup::OnEnabled() {
  constexpr float kIgnoreTapsSeconds = 0.05f;
  Tween::After(this, kIgnoreTapsSeconds, [this] { IsAllowed = true; });
}

void StarInfoPopup::OnClicked(const Touch& /*touch*/) {
  if (IsAllowed && !IsClosing()) Close();
}
