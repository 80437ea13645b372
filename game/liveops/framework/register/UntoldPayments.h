#pragma once

#include "engine/objects/Component.h"
#include "engine/time/Routine.h"

// Shows the player at home what the game has paid in the meantime, in one chest with the names of the events.
class UntoldPayments final : public Component {
 public:
  void OnCreated() override;

 private:
  Routine CatchUp();

  Running catchingUp;
};
