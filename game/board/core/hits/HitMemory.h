#pragma once

// When a layer was last hit: for a while it refuses any other hit.
class HitMemory {
 public:
  // Counts as hit just now, so the rest of the cascade that made it leaves it alone.
  HitMemory() { NoteHit(); }

  void NoteHit();
  bool RefusesHits(float triggerDelay) const;

  // On Clock::SinceScene.
  float lastHitTime = 0;
};
