/*
 * Runs an endless hint: a pause, then a hand that travels from the start to the target and rubs
 * there. One tween drives both phases through `glide`, which turns its share of the time into a
 * position. A press or a skip kills the sequence and hides the hand.
 */
#include "game/meta/makeover/interactions/props/HandHintHandler.h"

#include <cmath>
#include <numbers>

#include "engine/objects/GameObject.h"
#include "game/core/services/GameDelegates.h"

REGISTER(HandHintHandler);

namespace {

constexpr float kDragHintPause = 2;
constexpr float kDragHintMove = 1;
// The share of the hint's time in which the hand moves to its target. In the rest of the time, it shows there how to
// rub.
constexpr float kWayShare = 0.55f;
constexpr float kRubbing = 0.3f;
constexpr int kRubs = 3;

}  // namespace

void HandHintHandler::Describe(Description<HandHintHandler>& type) {
  type.Field("HandObject", &HandHintHandler::HandObject)
      .Field("StartPos", &HandHintHandler::StartPos)
      .Field("EndPos", &HandHintHandler::EndPos);
}

void HandHintHandler::OnEnabled() {
  GameDelegates::onInteractabeTaskSkip.AddWhileEnabled(this, &HandHintHandler::Stop);
}

void HandHintHandler::OnStart() {
  // The target's position is taken once here, while the start is read again at each step.
  const auto glide = [this, end = EndPos->Position()](float share) {
    const float rubbing = Clamp01((share - kWayShare) / (1 - kWayShare));
    // Three swings that die away. At a share of 0.5875, `rubbing` is 1/12, the sine is 1 and the
    // hand is 0.3 * 11/12 = 0.275 aside. Before 0.55 it is 0.
    const float aside = kRubbing * std::sin(rubbing * kRubs * 2 * std::numbers::pi_v<float>) * (1 - rubbing);
    const Vec3 way = Lerp(StartPos->Position(), end, Eased(Ease::InOutSine, Clamp01(share / kWayShare)));
    HandObject->SetPosition(way + Vec3(aside, aside / 2, 0));
  };
  HandMoveSequance = Tween::Sequence(this)
                         .Interval(kDragHintPause)
                         .Call([this, glide] {
                           // Move the hand back before showing it, or it would appear for a moment
                           // where the last round ended.
                           glide(0);
                           HandObject->SetActive(true);
                         })
                         .Append(Tween::Value(this, 0.0f, 1.0f, kDragHintMove, glide).SetEase(Ease::Linear))
                         .Call([this] { HandObject->SetActive(false); })
                         .SetLoops(Tween::kEndless);
}

void HandHintHandler::Stop() {
  // Kill the sequence first: its next round would show the hand again.
  HandMoveSequance.Kill();
  HandObject->SetActive(false);
}
