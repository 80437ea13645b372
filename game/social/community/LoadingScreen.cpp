#include "game/social/community/LoadingScreen.h"

#include "engine/motion/Tween.h"
#include "engine/objects/Description.h"
#include "engine/objects/Scenes.h"
#include "engine/time/Clock.h"
#include "engine/ui/Group.h"

REGISTER(LoadingScreen);

namespace {
constexpr float kOverlayFirstAlpha = 0.8f;
constexpr float kOverlayInSeconds = 0.1f;
constexpr float kOverlayOutSeconds = 0.8f;
}  // namespace

void LoadingScreen::Describe(Description<LoadingScreen>& type) {
  type.Field("canvasgroup", &LoadingScreen::canvasgroup)
      .Call("Show", &LoadingScreen::Show)
      .Call("Hide", &LoadingScreen::Hide);
}

void LoadingScreen::OnEnabled() {
  ishidding = false;
  if (Scenes::Active().Name() != "MainScene") return Object().SetActive(false);
  Show();
}

void LoadingScreen::Show() {
  if (std::exchange(isActive, true) || !FindGroup()) return;
  Tween::Fade(canvasgroup, 1, kOverlayInSeconds).From(kOverlayFirstAlpha);
}

void LoadingScreen::OnUpdate() {
  if (timer > 0) {
    timer -= Clock::Delta();
  } else if (!ishidding) {
    Hide();
  }
}

void LoadingScreen::Hide() {
  if (!isActive) return;
  ishidding = true;
  if (!FindGroup()) return;
  Tween::Fade(canvasgroup, 0, kOverlayOutSeconds).OnComplete(this, [this] { Object().SetActive(false); });
}

void LoadingScreen::OnDisabled() {
  timer = kStaySeconds;
  ishidding = isActive = false;
  if (!canvasgroup) return;
  Tween::KillAll(canvasgroup);
  canvasgroup->SetAlpha(kOverlayFirstAlpha);
}

Group* LoadingScreen::FindGroup() {
  if (!canvasgroup) canvasgroup = Object().Get<Group>();
  return canvasgroup;
}
