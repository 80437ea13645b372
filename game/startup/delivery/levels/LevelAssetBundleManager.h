#pragma once

#include "engine/objects/Component.h"

// Stores the last level that the server has announced. Players can also play later levels, because the stored number
// may be older than their version of the game.
class LevelAssetBundleManager final : public Component {
 public:
  static inline Ref<LevelAssetBundleManager> Instance;

  // Returns 0 if no number has been stored.
  static int MaxLevelInBuild();
  static void SetMaxLevel(int level);

  void OnCreated() override;
  void OnStart() override;
};
