#pragma once

#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"
#include "engine/time/Routine.h"

// Opens the lava quest at home by itself: with a new cycle, a step to show, or a result.
class FrozenQuestAnimationPlayer final : public Component {
 public:
  static bool CheckForAnimationPlay();
  static bool IsFrozenQuestPanelsOn();

  void OnPlayAnimation(Callback<> actionToCallOnAnimationOver);

  void OnCreated() override;

 private:
  void JoinSessionStart();
  bool MayOpen() const;
  bool IsResultToTell() const;
  Routine WaitForAnimationOver(Callback<> then);

  // The start of the cycle that he has been invited to; one invitation is enough.
  static inline int64_t offeredCycle = 0;
};
