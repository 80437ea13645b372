#pragma once

#include "game/core/services/InjectedBaseService.h"

// All of InjectedBaseManager that does not depend on the derived class.
class SavingService : public GatedService, public I_Manager {
 public:
  // Does nothing before the manager is ready, while its canSyncData is off, and after the player's data was deleted.
  void Save() override;
  void OnPause(bool paused) override;
  void Dispose() override { Save(); }

  // Whether PreloadAssets runs before the initialisation.
  virtual bool IsUseAssetLoader() const { return true; }
  virtual Routine PreloadAssets() { return {}; }
  // `isImmediate` is for DataManager::SetData.
  virtual void SaveData(bool /*isImmediate*/) {}
  virtual void LoadData() {}
  // A cloud copy has replaced all records while this manager was ready. The owner of a record reads it again here, or
  // turns canSyncData off until it has: else its next save puts the old progress back.
  virtual void OnRecordsReplaced() {}

  bool IsWaitingAnyAsset() const { return _waitingAssetCount != 0; }
  Routine WaitForAssets();
  Routine PreloadAssetWrapper();

 protected:
  explicit SavingService(bool& canSyncData) : classCanSync(canSyncData) {}
  Routine StartRoutine() override;

  int _waitingAssetCount = 0;

 private:
  bool& classCanSync;
};

// A service with saved state: `class LifeManager : public InjectedBaseManager<LifeManager>`. At its start it preloads,
// waits for CanInitialize, then runs InitializeManager, which calls LoadData and SetManagerReady. It saves when the
// game is paused and when its container ends.
template <class T>
class InjectedBaseManager : public SavingService {
 public:
  // While it is off, managers of this class save nothing. The start of one turns it on again.
  static inline bool canSyncData = true;

 protected:
  InjectedBaseManager() : SavingService(canSyncData) {}
};
