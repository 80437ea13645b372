#pragma once

#include "engine/objects/Component.h"

// Keeps the last level that the server has announced. What can be played does not hang on it: a value may be older than
// the release.
class LevelAssetBundleManager final : public Component {
 public:
  static inline Ref<LevelAssetBundleManager> Instance;

  // 0 until it has been set.
  static int MaxLevelInBuild();
  static void SetMaxLevel(int level);

  void OnCreated() override;
  void OnStart() override;
};
