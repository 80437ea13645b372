/*
 * Plays a bounce on its object. StepsOf turns the chosen size into a list of scales and times, and
 * DoClickAnimation runs them one after another. OnEnabled ties this to the click of a Button on
 * the same object, if there is one.
 */
#include "game/hud/tweens/ClickAnimation.h"

#include <vector>

#include "engine/motion/Tween.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/Button.h"

REGISTER(ClickAnimation);

namespace {

struct Step {
  float scale;
  float seconds;
};

std::vector<Step> StepsOf(ClickAnimation::Sizes size) {
  using enum ClickAnimation::Sizes;
  switch (size) {
    // The scales are absolute and each list ends at 1, so the object's resting scale has to be 1.
    // Default shrinks to 0.9 and is back after 0.1 seconds.
    case Default: return {{0.9f, 0.05f}, {1, 0.05f}};
    case Size2: return {{0.95f, 0.1f}, {1.12f, 0.05f}, {1, 0.2f}};
    case Size3: return {{1.1f, 0.1f}, {0.95f, 0.1f}, {1, 0.1f}};
    case Size4: return {{1.15f, 0.1f}, {0.95f, 0.1f}, {1, 0.1f}};
    case Size5: return {{1.4f, 0.1f}, {0.85f, 0.1f}, {1, 0.1f}};
  }
  return {};
}

}  // namespace

void ClickAnimation::Describe(Description<ClickAnimation>& type) {
  type.Field("SelectSize", &ClickAnimation::SelectSize).Call("DoClickAnimation", &ClickAnimation::DoClickAnimation);
}

void ClickAnimation::OnEnabled() {
  if (Button* const button = Object().Get<Button>())
    button->OnClick.AddWhileEnabled(this, &ClickAnimation::DoClickAnimation);
}

void ClickAnimation::DoClickAnimation() {
  const Tween bounce = Tween::Sequence(this);
  for (const Step& step : StepsOf(SelectSize)) bounce.Append(Tween::Scale(Object(), step.scale, step.seconds));
}
