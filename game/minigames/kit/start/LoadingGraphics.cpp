/*
 * Shows the loading message and progress, then fades the screen out. While enabled, it listens to
 * GameLoading's two events: one updates the text and bar, the other starts the fade.
 */
#include "game/minigames/kit/start/LoadingGraphics.h"

#include "engine/draw/Camera.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Group.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/minigames/kit/helpers/CoreExtensions.h"
#include "game/minigames/kit/start/GameLoading.h"
#include "game/minigames/kit/tween/TweenShortcuts.h"

namespace tilematch {

REGISTER(LoadingGraphics);

void LoadingGraphics::Describe(Description<LoadingGraphics>& type) {
  type.Field("loadingText", &LoadingGraphics::loadingText).Field("progressBar", &LoadingGraphics::progressBar);
}

void LoadingGraphics::Initialise() {
  Canvas& canvas = *Object().Get<Canvas>();
  canvas.SetMatch(UIUtils::IsWideScreen(*canvas.GetCamera()) ? Canvas::Match::Height : Canvas::Match::Width);
  // GameLoading reports no progress until its tasks are finished, so this first state stays
  // visible while they run.
  OnLoading(0, "Loading..");
}

void LoadingGraphics::OnEnabled() {
  GameLoading::OnLoading.AddWhileEnabled(this, &LoadingGraphics::OnLoading);
  GameLoading::OnLoadingFinished.AddWhileEnabled(this, &LoadingGraphics::OnLoadingFinished);
}

void LoadingGraphics::OnLoading(float state, const std::string& message) {
  loadingText->SetTerm(message);
  // The bar is optional, but the text must be set.
  if (progressBar) progressBar->SetFill(state);
}

void LoadingGraphics::OnLoadingFinished() {
  constexpr float kFadeSeconds = 0.6f;
  // The whole object goes, not just this component, and only after the fade has ended.
  DOFade(Object().GetOrAdd<Group>(), 0, kFadeSeconds, {.unscaledTime = true})
      ->OnComplete({&Object(), &GameObject::Destroy});
}

}  // namespace tilematch
