#pragma once

#include "engine/objects/Callback.h"
#include "engine/time/Promise.h"

// Reads the cloud copy, merges it and writes the result back, so that both sides end equal. What was not read is never
// written over.
class FirebaseDataSync {
 public:
  enum class Outcome { NotAllowed, NotRead, NotWritten, Done };

  struct Result {
    bool IsMerged() const { return outcome >= Outcome::NotWritten; }

    Outcome outcome = Outcome::NotAllowed;
    // The copy was ahead in levels, in the story or in an event, so the scene on the screen is out of date.
    bool hasMovedOn = false;
  };

  // While a sync without the loader runs.
  static inline bool IsSyncInProcess = false;

  // `call` runs only when all has worked.
  static Promise<Result> SyncDatabase(Callback<> call, bool DoShowLoading);
  // "GlobalData" alone, and only for a player who is signed in.
  static Promise<Result> SyncGlobleDatabase(Callback<> call, bool DoShowLoading);
  // Syncs a signed-in player whose copy is held for unread or has been written by another device, and restarts the game
  // when the copy was ahead. False when the cloud did not answer the look at the copy.
  static Promise<bool> CatchUp();
  // Whether CatchUp runs: another device may have been paid, and seen, what waits to be shown here.
  static bool IsCatchingUp();
};
