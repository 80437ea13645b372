/*
 * Fades the overlay in and out, and passes a click on to the play state. The skip flag is set when
 * a fade-in ends, and a click counts only after that.
 */
#include "game/board/core/views/LevelEndingSkipCanvasCompo.h"

#include "engine/motion/Tween.h"
#include "engine/ui/Group.h"
#include "game/board/core/level/BoardRoles.h"

REGISTER(LevelEndingSkipCanvasCompo);

namespace {

constexpr float kShowSeconds = 0.75f;
constexpr float kHideSeconds = 0.25f;

}  // namespace

void LevelEndingSkipCanvasCompo::Describe(Description<LevelEndingSkipCanvasCompo>& type) {
  type.Field("canvasGroup", &LevelEndingSkipCanvasCompo::canvasGroup)
      .Call("OnButtonClick", &LevelEndingSkipCanvasCompo::OnButtonClick);
}

void LevelEndingSkipCanvasCompo::AnimateShow() {
  // On the first showing the flag is still false, so the button doesn't react until the fade ends.
  canvasGroup->SetInteractable(IsAllowedToSkipBySideButtons);
  Tween::Fade(canvasGroup, 1, kShowSeconds).From(0).OnComplete(this, [this] {
    IsAllowedToSkipBySideButtons = true;
    canvasGroup->SetInteractable(true);
  });
}

void LevelEndingSkipCanvasCompo::AnimateHide(Callback<> callback) {
  Tween::KillAll(canvasGroup);
  // The fade starts at full opacity, even if the overlay was only half visible.
  Tween::Fade(canvasGroup, 0, kHideSeconds).From(1).OnKill(std::move(callback));
}

void LevelEndingSkipCanvasCompo::OnButtonClick() {
  if (PlayState() && IsAllowedToSkipBySideButtons) PlayState()->SkipEnding();
}
