/*
 * Tells the container which services to inject, and withdraws the global reference when the
 * provider goes.
 */
#include "game/app/Match3ServiceProvider.h"

#include "engine/inject/Signals.h"
#include "game/board/core/level/MyCandyLevelMaster.h"
#include "game/devtools/cheats/MyCheatManager.h"
#include "game/devtools/leveltools/Match3LevelAnalysisManager.h"
#include "game/hud/unlocks/MyTipManager.h"
#include "game/level/progress/MyMockScoreManager.h"
#include "game/shell/screens/device/DeviceQualityHandler.h"
#include "game/shell/settings/GameConfigManager.h"

REGISTER(Match3ServiceProvider);

// Each Ref field needs its entry here. Without one it isn't injected, and its getter has nothing
// to dereference.
void Match3ServiceProvider::Describe(Description<Match3ServiceProvider>& type) {
  type.Inject(&Match3ServiceProvider::_signalBus)
      .Inject(&Match3ServiceProvider::_tipManager)
      .Inject(&Match3ServiceProvider::_cheatManager)
      .Inject(&Match3ServiceProvider::_levelManager)
      .Inject(&Match3ServiceProvider::_levelTestManager)
      .Inject(&Match3ServiceProvider::_mockScoreManager)
      .Inject(&Match3ServiceProvider::_deviceQualityManager)
      .Inject(&Match3ServiceProvider::_gameConfigurationManager);
}

void Match3ServiceProvider::Dispose() {
  // Clears only its own entry: if another provider has called Initialize since then, Instance
  // keeps pointing to that one.
  if (Instance == this) Instance = nullptr;
}
