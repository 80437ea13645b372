#pragma once

#include "engine/objects/Lock.h"
#include "engine/objects/Tracked.h"

// While one lives the loader shows and nothing can be pressed, also when the cloud takes longer than the loader's own
// time-out: the player must not act on half-merged data. They may overlap.
class AccountWait final : public Tracked {
 public:
  AccountWait();
  ~AccountWait() override;
  static bool IsAny() { return living > 0; }

  // Every screen is built anew for the account and its progress. Until then, while a toast is read, input is off.
  static void RestartAfter(float seconds = 1);
  static bool IsRestartDue() { return isRestartDue; }

 private:
  static inline int living = 0;
  static inline bool isRestartDue = false;

  Lock input;
};
