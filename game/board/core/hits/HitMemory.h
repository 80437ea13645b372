#pragma once

// When a layer was last hit. For a while it refuses what else the same cascade brings; the next move's hits count at
// once, however soon it follows.
class HitMemory {
 public:
  // Counts as hit just now, so the rest of the cascade that made it leaves it alone.
  HitMemory() { NoteHit(); }

  // A move of the player sets things in motion.
  static void BeginMove();

  void NoteHit();
  bool RefusesHits(float triggerDelay) const;

  // On Clock::SinceScene.
  float lastHitTime = 0;

 private:
  int lastHitMove = 0;
};
