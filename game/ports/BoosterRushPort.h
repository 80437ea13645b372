#pragma once

#include "engine/objects/Callback.h"
#include "game/ports/Port.h"

class GameObject;

// The power-ups that a win streak brings into a level.
class BoosterRushPort : public Port<BoosterRushPort> {
 public:
  virtual bool BoosterRushIsUnlocked() const { return false; }
  virtual bool IsBoosterRushAtStake() const { return false; }
  // The tier of the win streak.
  virtual int BoosterRushCurrentLevel() const { return 0; }
  // Fills the panel that lies in this place of a level's popup.
  virtual void InitBoosterRushPanel(GameObject& /*place*/) {}
  // Drops the tier's power-ups onto the squares that the booster manager has prepared.
  virtual void PlayBoosterRushAnimation(Callback<> done) { done(); }
};
