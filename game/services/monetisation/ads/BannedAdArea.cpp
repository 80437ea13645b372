/*
 * Adds `margin` to the y of the anchored position when _bannerAdLoaded is raised while the
 * component is enabled, so the shift is relative to where the widget stands at that moment.
 */
#include "game/services/monetisation/ads/BannedAdArea.h"

#include "engine/objects/GameObject.h"
#include "engine/ui/Rect.h"
#include "game/core/services/DebugClass.h"
#include "game/core/services/GameDelegates.h"

REGISTER(BannedAdArea);

void BannedAdArea::Describe(Description<BannedAdArea>& type) {
  type.Field("rectTransform", &BannedAdArea::rectTransform).Field("margin", &BannedAdArea::margin);
}

void BannedAdArea::OnEnabled() { GameDelegates::_bannerAdLoaded.AddWhileEnabled(this, &BannedAdArea::Lift); }

void BannedAdArea::Lift() {
  if (!rectTransform) {
    DebugClass::DebugErrorMessage("RectTransform is not assigned.");
    // Found once, then kept for later calls.
    rectTransform = Object().Get<Rect>();
  }
  rectTransform->SetAnchoredPosition(rectTransform->AnchoredPosition() + Vec2(0, margin));
}
