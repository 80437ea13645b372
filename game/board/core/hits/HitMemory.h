#pragma once

// Remembers when a layer was last hit. For a short time after that, the layer refuses further hits.
class HitMemory {
 public:
  // A new layer counts as just hit. Otherwise the explosion that has uncovered the layer would hit it at once.
  HitMemory() { NoteHit(); }

  void NoteHit();
  bool RefusesHits(float triggerDelay) const;

  // In seconds, as Clock::SinceScene counts them.
  float lastHitTime = 0;
};
