#pragma once

#include "engine/objects/Component.h"
#include "engine/time/Routine.h"
#include "game/shell/helpers/UnusedPayment.h"

// Pays players what they didn't get because the game was closed: the reward of a won level, coins for moves that never
// arrived, and gifts for watched ads. Runs in the main scene after the start of the game.
class PendingPayouts final : public Component {
 public:
  // Pays what UnusedPayment has stored. The main screen then shows it to the player.
  static void Pay(UnusedPayment::By by);

  void OnStart() override;

 private:
  Routine PayAll();
};
