#pragma once

#include "engine/objects/Callback.h"
#include "engine/objects/Event.h"
#include "game/ports/Port.h"

class GameObject;

// Booster Rush: players who win levels in a row start the next one with free power-ups.
class BoosterRushPort : public Port<BoosterRushPort> {
 public:
  // The event may have begun or ended, as it does at midnight.
  static inline Event<> OnBoosterRushChecked;

  virtual bool BoosterRushIsUnlocked() const { return false; }
  virtual bool IsBoosterRushAtStake() const { return false; }
  // Returns how many power-ups the player gets: one for each level won in a row, at most three.
  virtual int BoosterRushCurrentLevel() const { return 0; }
  // Fills in the Booster Rush panel below `place`, in a level's popup.
  virtual void InitBoosterRushPanel(GameObject& /*place*/) {}
  // Drops the free power-ups onto the board and then calls `done`. MyMatch3BoosterManager must have chosen the squares
  // before.
  virtual void PlayBoosterRushAnimation(Callback<> done) { done(); }
};
