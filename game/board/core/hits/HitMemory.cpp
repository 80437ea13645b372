#include "game/board/core/hits/HitMemory.h"

#include "engine/time/Clock.h"

namespace {

int moves = 0;

}  // namespace

void HitMemory::BeginMove() { ++moves; }

void HitMemory::NoteHit() {
  lastHitTime = float(Clock::SinceScene());
  lastHitMove = moves;
}

bool HitMemory::RefusesHits(float triggerDelay) const {
  return lastHitMove == moves && float(Clock::SinceScene()) - lastHitTime < triggerDelay;
}
