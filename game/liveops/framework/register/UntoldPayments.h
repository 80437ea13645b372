#pragma once

#include "engine/objects/Component.h"
#include "engine/time/Routine.h"

// Shows at home what was paid while the player did not look, all together, and where it is from.
class UntoldPayments final : public Component {
 public:
  void OnCreated() override;

 private:
  Routine CatchUp();

  Running catchingUp;
};
