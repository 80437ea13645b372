#pragma once

#include "engine/objects/Callback.h"
#include "engine/time/Promise.h"
#include "game/ports/Port.h"

class GameObject;
class GamePopup;

// The sign-in and the cloud save, for the folders below `services`.
class AccountPort : public Port<AccountPort> {
 public:
  virtual bool IsLoggedIn() const { return false; }
  // True while the game signs in a player for whom this device was cleared. Until their progress arrives, the device
  // holds only a new game.
  virtual bool IsProgressAwaited() const { return false; }
  // Returns true only once, after a sign-out that had to restart the game. The restart has closed the window with the
  // sign-in buttons, so the start screen opens it again.
  virtual bool TakeSignInOffer() { return false; }
  // Asks the server whether the player was deleted on another device. If so, SaveTroubleNotice tells the player.
  virtual Promise<> LookForDeletion() { return Promise<>::Done(); }
  // Deletes what this device still stores of a player who was deleted on another one, and restarts the game.
  virtual void WipeAfterDeletion() {}
  // Shows the right sign-in button in a MiniLoginPopup. Call this after you have opened the popup.
  virtual void InitializeLoginButtonActiveState(GamePopup& /*popup*/) {}
  // `block` must have a SignInButtonsManager. Shows those of its buttons that apply: sign in, or sign out.
  virtual void InitSignInButtons(GameObject& /*block*/) {}

  // Merges what another device has saved. If the player has got further there, the game restarts and the promise never
  // resolves. If the cloud does not answer, the promise resolves after 4 seconds.
  virtual Promise<> CatchUpWithCloudSave() { return Promise<>::Done(); }
  // Merges only the coins, stars and boosters that another device has saved. Use this where the game cannot restart,
  // such as in a level. Resolves to false if the cloud did not answer.
  virtual Promise<bool> MergeCloudBalances() { return Promise<bool>::Done(true); }
  // Reads the cloud save, merges it and writes it back, while a loader covers the screen. `done` gets true if all of
  // this has worked.
  virtual void SyncDatabase(Callback<bool> done) { done(false); }
  virtual bool CanWriteToServer() const { return false; }
  virtual void WriteAllLocalDataToServer() {}
  // Saves a won level, and what the win has brought in live events. Call this before the level's reward is paid. If
  // this fails because another device has saved in the meantime, that device's work is merged and the level is saved
  // again. The player's level may then rise further.
  virtual void SaveWin() {}
  // Saves only the balances, the level and the position in the story.
  virtual void WriteGlobalDataToServer(Callback<bool> done) { done(false); }
  // Reads from the cloud save what the player can buy or get only once, and already has on another device. Example: the
  // coins for allowing reminders. Call this before you give something like that. Resolves after 3 seconds at the
  // latest, even if the cloud does not answer.
  virtual Promise<> DownloadOneTimeGrants() { return Promise<>::Done(); }
};
