#pragma once

#include "engine/objects/Description.h"
#include "engine/objects/Event.h"
#include "engine/time/Routine.h"

class DataManager;
class IFirebaseDataSave;
class PopupManager;
class UnlockManager;

// Erases the player in the cloud, then on the device, and starts the game anew. The device is wiped only when the
// cloud has confirmed both deletions. It outlives the popup that asks for it, which the back key may close.
class DataDeletion final : public Tracked {
 public:
  // Just before the store is wiped: for the areas above that keep progress in statics, such as achievements.
  static inline Event<> OnWipe;

  static void Describe(Description<DataDeletion>& type);

  // Does nothing while one runs.
  void Start();
  // For another player: this device alone begins as a new one, through a restart.
  void ClearDevice();

 private:
  Routine Delete();
  void WipeDevice();
  static void RestartAsNew();

  Ref<IFirebaseDataSave> FirebaseData;
  Ref<PopupManager> _popupManager;
  Ref<DataManager> _dataManager;
  Ref<UnlockManager> _unlockManager;
  Running running;
};
