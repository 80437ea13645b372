#pragma once

#include "engine/time/Promise.h"

// The platform's own window that asks the player to rate the game.
class Reviews {
 public:
  static Reviews& Current();
  virtual ~Reviews() = default;

  // Prepares the rating window. Resolves in a later frame, or is rejected if the store can't show the window.
  virtual Promise<> Prepare() = 0;
  // Shows the rating window, and resolves when the player is back in the game. The store doesn't tell whether the
  // player has rated, or how.
  virtual Promise<> Request() = 0;
  virtual void OpenStorePage() = 0;
};
