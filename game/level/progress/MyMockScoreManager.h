#pragma once

#include "game/core/services/InjectedBaseManager.h"

// Owns the current level: the number of the next one that the player has to win.
class MyMockScoreManager final : public InjectedBaseManager<MyMockScoreManager> {
 public:
  static inline Ref<MyMockScoreManager> Instance;

  // A store without a level gets level 1.
  int GetLevel();
  void IncreaseAndCommitLevel();

  // For developers.
  void SetLevelCheat(int levelToSet);
  void ClearPlayerPrefData();

  void OnCreated() override { Instance = this; }
  bool IsUseAssetLoader() const override { return false; }
  Routine InitializeManager() override;
};
