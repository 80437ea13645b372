#pragma once

#include "game/core/services/InjectedBaseManager.h"

// Stores the player's level: the number of the next level to win.
class MyMockScoreManager final : public InjectedBaseManager<MyMockScoreManager> {
 public:
  static inline Ref<MyMockScoreManager> Instance;

  // Returns the player's level. If none is stored yet, stores level 1.
  int GetLevel();
  void IncreaseAndCommitLevel();

  // For developers: sets the player's level.
  void SetLevelCheat(int levelToSet);
  void ClearPlayerPrefData();

  void OnCreated() override { Instance = this; }
  bool IsUseAssetLoader() const override { return false; }
  Routine InitializeManager() override;
};
