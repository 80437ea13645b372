#pragma once

#include "engine/objects/Event.h"
#include "game/ports/Port.h"

enum class Match3BoosterType;
enum class UnlimitedTypeEnum;

// Unlocked boosters, items that are unlimited for some time, and tip levels (an extra level each day).
class UnlockPort : public Port<UnlockPort> {
 public:
  // Returns how many seconds the item will still be unlimited. 0 if it is not.
  virtual int GetRemainingTime(UnlimitedTypeEnum /*subType*/) { return 0; }
  // Makes an item unlimited for `duration` seconds. If it already is, adds them to the remaining time.
  virtual bool Activate(UnlimitedTypeEnum /*subType*/, int /*duration*/, int /*reasonId*/, int /*reasonItemId*/) {
    return false;
  }

  virtual bool IsBoosterUnlocked(Match3BoosterType /*booster*/) const { return false; }
  virtual void UnlockBooster(Match3BoosterType /*booster*/) {}

  virtual void CheckTipState() {}
  virtual bool IsCurrentLevelTip() const { return false; }
  virtual int GetTipLevel() const { return 1; }

  bool IsActive(UnlimitedTypeEnum subType) { return GetRemainingTime(subType) > 0; }
  static inline Event<UnlimitedTypeEnum> OnUnlimitedActivated;
  static inline Event<UnlimitedTypeEnum> OnUnlimitedExtended;
  static inline Event<UnlimitedTypeEnum> OnUnlimitedFinished;

  virtual void ClearTipLevelFlag() {}
  virtual void IncreaseTipLevel() {}
};
