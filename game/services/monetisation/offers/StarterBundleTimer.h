#pragma once

#include "engine/objects/Component.h"

// Opens the bundle popup with one of its groups. It times nothing itself; it only notes when the popup last went.
class StarterBundleTimer final : public Component {
 public:
  static constexpr int kNoIndex = -1;
  static inline Ref<StarterBundleTimer> Instance;
  static inline bool StarterShopBundlesInAutoOpen = false;
  static inline bool ignoreOpenPopup = false;
  static inline int ShowPackIndex = kNoIndex;

  static void ResetTime();
  static void OpenPack();
  // 0 starter, 1 exclusive, 2 premium.
  static void OpenPack(int index);

  void OnCreated() override;
  void OnStart() override { ResetTime(); }

 private:
  static constexpr int kUnlockLevel = 4;
};
