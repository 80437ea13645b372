/*
 * Declares the link between UnlockPort and the managers behind it: each override leads to one
 * injected manager, while signals travel the other way and come out as events of the port.
 */
#pragma once

#include "engine/objects/Description.h"
#include "game/ports/UnlockPort.h"

class MyTipManager;
class Signals;
class UnlimitedTypeManager;
class UnlockManager;

// Implements UnlockPort, through which code that can't include game/hud uses unlocks, unlimited items and tip levels
// (the day's extra levels).
class UnlockProvider final : public Tracked, public UnlockPort {
 public:
  static void Describe(Description<UnlockProvider>& type);

  // Call it after injection, because it subscribes through `signals`.
  void Initialize();

  int GetRemainingTime(UnlimitedTypeEnum subType) override;
  bool Activate(UnlimitedTypeEnum subType, int duration, int reasonId, int reasonItemId) override;
  bool IsBoosterUnlocked(Match3BoosterType booster) const override;
  void UnlockBooster(Match3BoosterType booster) override;
  void CheckTipState() override;
  bool IsCurrentLevelTip() const override;
  int GetTipLevel() const override;
  void ClearTipLevelFlag() override;
  void IncreaseTipLevel() override;

 private:
  // `Signal` must have a SubType that the event can take. The body is in the .cpp, so use it only
  // there.
  template <class Signal>
  void Relay(Event<UnlimitedTypeEnum>& event);

  Ref<UnlockManager> unlocks;
  Ref<UnlimitedTypeManager> unlimited;
  Ref<MyTipManager> tips;
  Ref<Signals> signals;
};
