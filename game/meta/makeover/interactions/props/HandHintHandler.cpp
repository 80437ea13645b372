#include "game/meta/makeover/interactions/props/HandHintHandler.h"

#include "engine/objects/GameObject.h"
#include "game/core/services/GameDelegates.h"

REGISTER(HandHintHandler);

namespace {

constexpr float kDragHintPause = 2;
constexpr float kDragHintMove = 1;

}  // namespace

void HandHintHandler::Describe(Description<HandHintHandler>& type) {
  type.Field("HandObject", &HandHintHandler::HandObject)
      .Field("StartPos", &HandHintHandler::StartPos)
      .Field("EndPos", &HandHintHandler::EndPos);
}

void HandHintHandler::OnEnabled() { GameDelegates::onInteractabeTaskSkip.Add(this, &HandHintHandler::Stop); }

void HandHintHandler::OnDisabled() { GameDelegates::onInteractabeTaskSkip.RemoveAll(this); }

void HandHintHandler::OnStart() {
  const auto glide = [this, end = EndPos->Position()](float share) {
    HandObject->SetPosition(Lerp(StartPos->Position(), end, share));
  };
  HandMoveSequance = Tween::Sequence(this)
                         .Interval(kDragHintPause)
                         .Call([this, glide] {
                           glide(0);
                           HandObject->SetActive(true);
                         })
                         .Append(Tween::Value(this, 0.0f, 1.0f, kDragHintMove, glide))
                         .Call([this] { HandObject->SetActive(false); })
                         .SetLoops(Tween::kEndless);
}

void HandHintHandler::Stop() {
  HandMoveSequance.Kill();
  HandObject->SetActive(false);
}
