#pragma once

#include "engine/time/Promise.h"

// The store's own way to ask for a rating.
class Reviews {
 public:
  static Reviews& Current();
  virtual ~Reviews() = default;

  // Has the store get a review ready. Rejected when it cannot; never answered inside the call.
  virtual Promise<> Prepare() = 0;
  // Resolves when the game is in front again. The store does not tell whether or how the player has rated.
  virtual Promise<> Request() = 0;
  virtual void OpenStorePage() = 0;
};
