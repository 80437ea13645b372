/*
 * Forwards the question to the injected score manager and keeps no copy, so the answer can't fall
 * behind the manager's.
 */
#pragma once

#include "game/core/wallet/I_LevelGetter.h"
#include "game/level/progress/MyMockScoreManager.h"

// Tells `game/core` the player's level.
class LevelGetter final : public Tracked, public I_LevelGetter {
 public:
  static void Describe(Description<LevelGetter>& type) { type.Inject(&LevelGetter::manager); }

  int GetLevel() override { return manager->GetLevel(); }

 private:
  Ref<MyMockScoreManager> manager;
};
