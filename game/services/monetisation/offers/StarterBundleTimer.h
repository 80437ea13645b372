#pragma once

#include "engine/objects/Component.h"

// Opens the window StarterPacksShopBundles with one of its three groups of packs. Despite its name it has no timer. It
// stores a time when the window closes, but nothing reads that time.
class StarterBundleTimer final : public Component {
 public:
  static constexpr int kNoIndex = -1;
  static inline Ref<StarterBundleTimer> Instance;
  static inline bool StarterShopBundlesInAutoOpen = false;
  static inline bool ignoreOpenPopup = false;
  static inline int ShowPackIndex = kNoIndex;

  static void ResetTime();
  static void OpenPack();
  // `index` is 0 for starter packs, 1 for exclusive ones, 2 for premium ones.
  static void OpenPack(int index);

  void OnCreated() override;
  void OnStart() override { ResetTime(); }

 private:
  static constexpr int kUnlockLevel = 4;
};
