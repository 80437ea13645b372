#pragma once

#include "engine/objects/Callback.h"
#include "engine/time/Promise.h"
#include "game/ports/Port.h"

class GameObject;
class GamePopup;

// The sign-in and the cloud copy, for the floors below the services.
class AccountPort : public Port<AccountPort> {
 public:
  virtual bool IsLoggedIn() const { return false; }
  // The device was cleared for a player whose progress has not come yet. What it holds until then is a new game.
  virtual bool IsProgressAwaited() const { return false; }
  // Once after a sign-out that has begun the game anew: somebody else may want to sign in.
  virtual bool TakeSignInOffer() { return false; }
  // Asks whether the player was deleted on another device; SaveTroubleNotice hears of it.
  virtual Promise<> LookForDeletion() { return Promise<>::Done(); }
  // Erases what this device still holds of one who was.
  virtual void WipeAfterDeletion() {}
  // Tells a MiniLoginPopup that has just been opened which sign-in button to show.
  virtual void InitializeLoginButtonActiveState(GamePopup& /*popup*/) {}
  // Has a block of sign-in buttons show those that apply.
  virtual void InitSignInButtons(GameObject& /*block*/) {}

  // What another device has saved, before anything of it is on the screen. It may begin the game anew, and then never
  // resolves. A cloud that does not answer is not waited for.
  virtual Promise<> CatchUpWithCloudSave() { return Promise<>::Done(); }
  // His coins, stars and boosters as another device has left them, and nothing else of its work: for where the game
  // cannot begin anew. False when the cloud gave no answer.
  virtual Promise<bool> MergeCloudBalances() { return Promise<bool>::Done(true); }
  // Reads the cloud save and writes it back, behind the loader. The callback hears whether both have worked.
  virtual void SyncDatabase(Callback<bool> done) { done(false); }
  virtual bool CanWriteToServer() const { return false; }
  virtual void WriteAllLocalDataToServer() {}
  virtual void WriteGlobalDataToServer(Callback<bool> done) { done(false); }
  // What his other devices have bought or been given once and for all, and nothing else of their work. Resolved soon,
  // also when the cloud gives no answer.
  virtual Promise<> DownloadOneTimeGrants() { return Promise<>::Done(); }
};
