#pragma once

#include "engine/objects/Component.h"
#include "engine/time/Routine.h"

// Shows the player which prizes the game has paid without showing them, for example because a round was over. They come
// in one chest on the main screen, with the names of the events.
class UntoldPayments final : public Component {
 public:
  void OnCreated() override;

 private:
  Routine CatchUp();

  Running catchingUp;
};
