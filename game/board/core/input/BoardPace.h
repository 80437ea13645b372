#pragma once

#include "engine/time/Routine.h"

// Keeps the board up with quick fingers. What still falls when the next move begins gets in its way, and cascades die
// of that; so whoever moves before the board has come to rest plays on a brisker one, until he pauses.
class BoardPace final : public Tracked {
 public:
  // A move begins, and has not yet set anything in motion.
  void NoteMove();
  void Reset();

 private:
  Routine UntilAPause();

  Running brisk;
};
