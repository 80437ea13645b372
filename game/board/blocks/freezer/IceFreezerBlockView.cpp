/*
 * Draws the timer as a needle angle and a row of lit parts, and passes clip events on to
 * registered callbacks. The view keeps no timer of its own, so the controller must call ShowTimer
 * after each change.
 */
#include "game/board/blocks/freezer/IceFreezerBlockView.h"

#include <algorithm>

#include "engine/objects/Description.h"
#include "engine/objects/GameObject.h"

REGISTER(IceFreezerBlockView);
REGISTER(IceFreezerBlockAnimationComponent);

namespace {

constexpr float kNeedleAtZero = 125;
constexpr float kDegreesPerStep = -50;

}  // namespace

void IceFreezerBlockView::Describe(Description<IceFreezerBlockView>& type) {
  type.Base<LayeredBlockView>()
      .Field("needle", &IceFreezerBlockView::needle)
      .Field("steps", &IceFreezerBlockView::steps);
}

void IceFreezerBlockView::ShowTimer(int timer, float seconds) {
  const int shown = std::clamp(timer, 0, int(steps.size()));
  for (int i = 0; i < std::ssize(steps); ++i) steps[i]->SetActive(i < shown);
  // Two running tweens would both turn the needle. The new one starts from the current angle and
  // goes to 125 - 50 * timer: 125 at 0, -25 at 3 and -125 at 5.
  swing.Kill();
  swing = Tween::Value(this, needle->LocalAngle(), kNeedleAtZero + kDegreesPerStep * float(shown), seconds,
                       [this](float angle) { needle->SetLocalAngle(angle); })
              .SetEase(Ease::OutBack);
}

void IceFreezerBlockAnimationComponent::Describe(Description<IceFreezerBlockAnimationComponent>& type) {
  type.Base<BlockAnimationComponent>()
      .Call("OnStartSpread", &IceFreezerBlockAnimationComponent::OnStartSpread)
      .Call("OnRevealObjects", &IceFreezerBlockAnimationComponent::OnRevealObjects);
}

void IceFreezerBlockAnimationComponent::ClearAnimationActions() {
  BlockAnimationComponent::ClearAnimationActions();
  // Callbacks of one use must not fire in the next.
  startSpreadEvent = nullptr;
  revealObjectsEvent = nullptr;
}
