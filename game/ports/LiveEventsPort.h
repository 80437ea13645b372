#pragma once

#include "engine/objects/Callback.h"
#include "game/ports/Port.h"

struct PiggyBankState {
  bool isUnlocked = false;
  int unlockLevel = 0;
  int pot = 0;
  // By the level that was just won; not in the pot yet.
  int addedCoins = 0;
};

// The piggy bank.
class LiveEventsPort : public Port<LiveEventsPort, PortIs::Awaited> {
 public:
  virtual PiggyBankState GetPiggyBank() const { return {}; }
  virtual void IncreasePotAmount() {}
  // The pot that fills, or the piggy bank's popup when it is full; calls back when that is hidden.
  virtual void ShowPiggyBankAfterWin(Callback<> done) { done(); }
};
