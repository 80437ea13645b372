/*
 * Runs an arrow's fade and its endless swing as tweens. Both showing and hiding call KillAll
 * before they start a new fade.
 */
#include "game/meta/shelf/SkinSelectionTutorialArrowController.h"

#include <cmath>
#include <numbers>

#include "engine/motion/Tween.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/Image.h"
#include "engine/ui/Rect.h"

REGISTER(SkinSelectionTutorialArrowController);

namespace {

constexpr float kArrowFadeSeconds = 0.25f;
constexpr float kArrowSwingSeconds = 0.5f;
constexpr float kArrowSwing = -25;

}  // namespace

void SkinSelectionTutorialArrowController::Describe(Description<SkinSelectionTutorialArrowController>& type) {
  type.Field("image", &SkinSelectionTutorialArrowController::image);
}

void SkinSelectionTutorialArrowController::ShowArrow(float rotation) {
  Tween::KillAll(image->Object());
  Tween::Fade(image, 1, kArrowFadeSeconds);
  // A swing that was cut short can leave the arrow anywhere on its path, so the new one has to
  // start from the origin.
  image->GetRect().SetAnchoredPosition({});
  // The rotation is given clockwise and the local angle counts the other way, hence the minus
  // sign.
  if (rotation != 0) image->Object().SetLocalAngle(-rotation);
  // At 60 degrees the cosine is 0.5, so the arrow swings to (-12.5, -25). With 0 it moves along y
  // only.
  const float sideways = rotation == 0 ? 0 : kArrowSwing * std::cos(rotation * std::numbers::pi_v<float> / 180);
  Tween::MoveAnchored(image, {sideways, kArrowSwing}, kArrowSwingSeconds)
      .SetEase(Ease::Linear)
      .SetLoops(Tween::kEndless, Loop::YoYo);
}

void SkinSelectionTutorialArrowController::HideArrow() {
  Tween::KillAll(image);
  Tween::Fade(image, 0, kArrowFadeSeconds);
}
