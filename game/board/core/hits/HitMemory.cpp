/*
 * Measures the time since the last noted hit on the scene's clock; a hit is refused while less
 * than `triggerDelay` has passed.
 */
#include "game/board/core/hits/HitMemory.h"

#include "engine/time/Clock.h"

void HitMemory::NoteHit() { lastHitTime = float(Clock::SinceScene()); }

bool HitMemory::RefusesHits(float triggerDelay) const {
  return float(Clock::SinceScene()) - lastHitTime < triggerDelay;
}
