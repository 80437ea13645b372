#include "game/shell/popups/BGBlocker.h"

#include "engine/ui/Image.h"
#include "game/shell/popups/PopupManager.h"

REGISTER(BGBlocker);

void BGBlocker::Describe(Description<BGBlocker>& type) { type.Field("Blocker", &BGBlocker::Blocker); }

void BGBlocker::Init(PopupManager* popupManager) { _popupManager = popupManager; }

Tween BGBlocker::SetVisible() {
  Blocker->SetEnabled(true);
  return FadeTo(DefaultFadeIn);
}

Tween BGBlocker::SetInvisible() {
  return FadeTo(DefaultFadeOut).OnComplete(this, [this] { Blocker->SetEnabled(false); });
}

void BGBlocker::OnPressed(const Touch& touch) {
  if (_popupManager) _popupManager->OnPointerDownToBlocker(touch);
}

Tween BGBlocker::FadeTo(float alpha) {
  Tween::KillAll(Blocker);
  return Tween::Fade(Blocker, alpha, DefaultFadeDuration).SetUnscaled();
}
