#pragma once

#include "engine/objects/Lock.h"
#include "engine/objects/Tracked.h"

// While an object of this class exists, the loader is shown and the player can't press anything. Otherwise the player
// could act on half-merged data. The loader closes by itself after some seconds, so it is reopened until the last
// object is gone.
class AccountWait final : public Tracked {
 public:
  AccountWait();
  ~AccountWait() override;
  static bool IsAny() { return living > 0; }

  // Blocks the input, and restarts the game after `seconds`, in which the player can read a toast. All screens then
  // show the account and its progress.
  static void RestartAfter(float seconds = 1);
  static bool IsRestartDue() { return isRestartDue; }

 private:
  static inline int living = 0;
  static inline bool isRestartDue = false;

  Lock input;
};
