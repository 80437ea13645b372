#pragma once

#include "engine/objects/Callback.h"
#include "engine/time/Promise.h"

// Reads the cloud save, merges it into this device's store, and writes the result back. Afterwards both are equal.
class FirebaseDataSync {
 public:
  enum class Outcome { NotAllowed, NotRead, NotWritten, Done };

  struct Result {
    bool IsMerged() const { return outcome >= Outcome::NotWritten; }

    Outcome outcome = Outcome::NotAllowed;
    // The merge has brought a later level, story progress or another event record. The screen is out of date, and the
    // game must restart.
    bool hasMovedOn = false;
  };

  // True while a sync runs that does not show the loader.
  static inline bool IsSyncInProcess = false;

  // Runs `call` only if everything has worked.
  static Promise<Result> SyncDatabase(Callback<> call, bool DoShowLoading);
  // Syncs only the document "GlobalData". Needs a player who is signed in.
  static Promise<Result> SyncGlobleDatabase(Callback<> call, bool DoShowLoading);
  // Syncs if another device has written the cloud save, or if this device has not read it yet. Restarts the game if the
  // merge has brought progress. Returns false if the cloud did not answer.
  static Promise<bool> CatchUp();
  // True while `CatchUp` runs or its restart is due. Until then do not show payments: another device may already have
  // shown them.
  static bool IsCatchingUp();
};
