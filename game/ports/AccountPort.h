#pragma once

#include <optional>
#include <string>
#include "engine/objects/Callback.h"
#include "engine/objects/Event.h"
#include "game/ports/Port.h"

class GamePopup;

class GameObject;

// Sign-in, the player's record, the cloud save and remote values.
class AccountPort : public Port<AccountPort, PortIs::Awaited> {
 public:
  // Once in a process, at its start.
  virtual void CreateSignIn() {}
  // Tells a MiniLoginPopup that has just been opened which sign-in button to show.
  virtual void InitializeLoginButtonActiveState(GamePopup& /*popup*/) {}
  virtual bool IsLoggedIn() const { return false; }

  // Has a block of sign-in buttons show those that apply.
  virtual void InitSignInButtons(GameObject& /*block*/) {}
  // Reads the cloud save and writes it back, behind the loader. The callback hears whether both have worked.
  virtual void SyncDatabase(Callback<bool> done) { done(false); }

  virtual bool CanWriteToServer() const { return false; }
  virtual void WriteAllLocalDataToServer() {}
  // The stored texts.
  virtual void WriteOtherStringDataToServer(Callback<bool> done) { done(false); }
  virtual void WriteGlobalDataToServer(Callback<bool> done) { done(false); }
  virtual void WriteAllLocalDataToServer(Callback<bool> done) { done(false); }
};
