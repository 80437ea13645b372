#pragma once

#include "game/core/services/InjectedBaseService.h"

// The part of InjectedBaseManager that is the same for all managers.
class SavingService : public GatedService, public I_Manager {
 public:
  // Does nothing until the manager is ready, while its `canSyncData` is false, and after the player's data was deleted.
  void Save() override;
  void OnPause(bool paused) override;
  void Dispose() override { Save(); }

  // Return true if PreloadAssets should run before the manager initializes.
  virtual bool IsUseAssetLoader() const { return true; }
  virtual Routine PreloadAssets() { return {}; }
  // Stores the manager's record with DataManager::SetData. Pass `isImmediate` on as its `sync`.
  virtual void SaveData(bool /*isImmediate*/) {}
  virtual void LoadData() {}
  // Called when a merge with the cloud save has replaced records, but only if the manager is ready. Read your record
  // again here, or set `canSyncData` to false until you have. Otherwise the manager's next save brings back the old
  // progress.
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

// A service that saves its state: `class LifeManager : public InjectedBaseManager<LifeManager>`. When it starts, it
// preloads assets, waits until CanInitialize() returns true, and runs InitializeManager(). There you call LoadData()
// and SetManagerReady(). It saves when the game is paused, and when its container ends.
template <class T>
class InjectedBaseManager : public SavingService {
 public:
  // While this is false, managers of this class save nothing. It becomes true again when one of them starts.
  static inline bool canSyncData = true;

 protected:
  InjectedBaseManager() : SavingService(canSyncData) {}
};
