#pragma once

#include "engine/objects/Description.h"
#include "engine/objects/Event.h"
#include "engine/time/Routine.h"
#include "game/services/accounts/signin/FirebaseUniqueIDManager.h"

class DataManager;
class IFirebaseDataSave;
class PopupManager;
class UnlockManager;

// Erases the player in the cloud, then on the device, and starts the game anew. His wish is stored first, and stands
// until the cloud has confirmed that he is gone, or that nothing has happened; only then the device is wiped. It
// outlives the popup that asks for it, which the back key may close.
class DataDeletion final : public Tracked {
 public:
  // Just before the store is wiped: for the areas above that keep progress in statics, such as achievements.
  static inline Event<> OnWipe;

  static void Describe(Description<DataDeletion>& type);

  // Does nothing while one runs.
  void Start();
  // Goes on with one that a kill or the network has cut off.
  void Resume();
  // Whether one is under way: until then nothing is saved or taken from the copy.
  static bool IsOwed();
  // For a player who was deleted on another device.
  void BeginAnew();
  // For another player: this device alone begins as a new one, through a restart.
  void ClearDevice();

 private:
  using Standing = FirebaseUniqueIDManager::Standing;

  Routine Delete();
  Routine Finish();
  Routine Try(Standing* player);
  Routine EraseDevice();
  void WipeDevice();
  static void RestartAsNew();

  Ref<IFirebaseDataSave> FirebaseData;
  Ref<PopupManager> _popupManager;
  Ref<DataManager> _dataManager;
  Ref<UnlockManager> _unlockManager;
  Running running;
};
