#include "game/board/core/animation/BoardRest.h"

#include "game/board/core/animation/BoardAnimationTrackMaster.h"

bool BoardRest::IsBusy() {
  return BoardAnimationTrackMaster::Instance && BoardAnimationTrackMaster::Instance->IsAnyPlaying();
}

Routine BoardRest::Wait() {
  while (IsBusy()) co_await Seconds(kPollSeconds);
}
