#include "game/board/core/animation/BoardRest.h"

#include "game/board/core/animation/BoardAnimationTrackMaster.h"
#include "game/board/core/gravity/Match3BoardGravityController.h"

bool BoardRest::IsBusy() {
  if (Match3BoardGravityController::Instance && Match3BoardGravityController::Instance->HasFreedSquares()) return true;
  return BoardAnimationTrackMaster::Instance && BoardAnimationTrackMaster::Instance->IsAnyPlaying();
}

Routine BoardRest::Wait() {
  while (IsBusy()) co_await Seconds(kPollSeconds);
}
