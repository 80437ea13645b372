#pragma once

#include "engine/objects/Component.h"

// Keeps the highest level that the player may enter.
class LevelAssetBundleManager final : public Component {
 public:
  static inline Ref<LevelAssetBundleManager> Instance;

  // 0 until it has been set.
  static int MaxLevelInBuild();
  static void SetMaxLevel(int level);

  void OnCreated() override;
  void OnStart() override;
};
