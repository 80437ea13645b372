#pragma once

#include "engine/objects/Component.h"

// Keeps the last level that the server has announced. All that the build holds can be played whatever it says: a value
// may be older than the release.
class LevelAssetBundleManager final : public Component {
 public:
  static inline Ref<LevelAssetBundleManager> Instance;

  // 0 until it has been set.
  static int MaxLevelInBuild();
  static void SetMaxLevel(int level);

  void OnCreated() override;
  void OnStart() override;
};
