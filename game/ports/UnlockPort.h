#pragma once

#include "engine/objects/Event.h"
#include "game/ports/Port.h"

enum class Match3BoosterType;
enum class UnlimitedTypeEnum;

// Unlocks, timed items and tips.
class UnlockPort : public Port<UnlockPort> {
 public:
  // In whole seconds; 0 when the item does not run.
  virtual int GetRemainingTime(UnlimitedTypeEnum /*subType*/) { return 0; }
  // Starts the item, or extends it, by so many seconds.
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
