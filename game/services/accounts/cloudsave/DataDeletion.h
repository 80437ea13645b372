#pragma once

#include "engine/objects/Description.h"
#include "engine/objects/Event.h"
#include "engine/time/Routine.h"
#include "game/services/accounts/signin/FirebaseUniqueIDManager.h"

class DataManager;
class IFirebaseDataSave;
class PopupManager;
class UnlockManager;

// Deletes the player in the cloud, then on the device, and restarts the game. The player's wish is stored first. It
// stays until the cloud has confirmed that the player is deleted, or that nothing has changed. Only after a deletion
// the device is wiped. This is not part of the popup that asks for it, because the back key may close that one.
class DataDeletion final : public Tracked {
 public:
  // Raised just before the store is wiped, for code that keeps progress in static variables, such as the achievements.
  static inline Event<> OnWipe;

  static void Describe(Description<DataDeletion>& type);

  // Does nothing if a deletion is already running.
  void Start();
  // Continues a deletion that was interrupted because the game or the network was cut off.
  void Resume();
  // True while a deletion is not finished. Until then the game does not sync by itself.
  static bool IsPending();
  // Wipes this device after the player was deleted on another one.
  void WipeAfterDeletion();
  // Wipes this device for another player, and restarts the game. The cloud save stays.
  void ClearDevice();

 private:
  using DeletionState = FirebaseUniqueIDManager::DeletionState;

  Routine Delete();
  Routine Finish();
  Routine Try(DeletionState* player);
  Routine EraseDevice();
  void WipeDevice();
  static void RestartAsNew();

  Ref<IFirebaseDataSave> FirebaseData;
  Ref<PopupManager> _popupManager;
  Ref<DataManager> _dataManager;
  Ref<UnlockManager> _unlockManager;
  Running running;
};
