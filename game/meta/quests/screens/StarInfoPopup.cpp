#include "game/meta/quests/screens/StarInfoPopup.h"

#include "engine/motion/Tween.h"

REGISTER(StarInfoPopup);

void StarInfoPopup::OnEnabled() {
  constexpr float kDeafSeconds = 0.05f;
  Tween::After(this, kDeafSeconds, [this] { IsAllowed = true; });
}

void StarInfoPopup::OnClicked(const Touch& /*touch*/) {
  if (IsAllowed && !IsClosing()) Close();
}
