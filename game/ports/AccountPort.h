#pragma once

#include "game/ports/Port.h"

class GamePopup;

// Sign-in, the player's record, the cloud save and remote values.
class AccountPort : public Port<AccountPort> {
 public:
  // Once in a process, at its start.
  virtual void CreateSignIn() {}
  // Starts the cloud services; nobody waits for them.
  virtual void InitCloud() {}
  // Tells a MiniLoginPopup that has just been opened which sign-in button to show.
  virtual void InitializeLoginButtonActiveState(GamePopup& /*popup*/) {}
  virtual bool IsLoggedIn() const { return false; }
};
