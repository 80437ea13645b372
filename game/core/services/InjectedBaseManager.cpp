/*
 * Starts a saving manager and sends its saves on pause and disposal through the same checks in
 * Save().
 */
#include "game/core/services/InjectedBaseManager.h"

#include "game/core/store/DataManager.h"

void SavingService::Save() {
  if (IsReady() && classCanSync && !DataManager::IsDataDeleted()) SaveData(false);
}

void SavingService::OnPause(bool paused) {
  if (paused) Save();
}

Routine SavingService::WaitForAssets() {
  co_await While([&] { return IsWaitingAnyAsset(); });
}

Routine SavingService::PreloadAssetWrapper() { co_await PreloadAssets(); }

Routine SavingService::StartRoutine() {
  classCanSync = true;
  DataManager::OnRecordsReplaced.Add(this, [this] {
    if (IsReady()) OnRecordsReplaced();
  });
  // This override leaves out the one-frame wait of GatedService. Assets come first, so
  // InitializeManager() can rely on them.
  if (IsUseAssetLoader()) co_await PreloadAssetWrapper();
  co_await InitializeWhenAllowed();
}
