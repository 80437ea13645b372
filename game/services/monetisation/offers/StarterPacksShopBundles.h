#pragma once

#include <string>
#include <vector>

#include "engine/objects/Component.h"
#include "game/shell/popups/GamePopup.h"

class GameObject;

// Shows one pack, by chance, of one of three groups.
class StarterPacksShopBundles final : public GamePopup {
 public:
  static void Describe(Description<StarterPacksShopBundles>& type);

  void OpenRandomStarterPack() { ShowGroup(StarterPackObject, StarterPacks); }
  void OpenRandomExclusivePack() { ShowGroup(ExclusivePackObject, ExclusivePacks); }
  void OpenRandomPrimiusPack() { ShowGroup(PrimiumPackObject, PrimiumPacks); }

  void OnEnabled() override;
  void OnDisabled() override;

 private:
  using Packs = std::vector<Ref<GameObject>>;

  void ShowGroup(Ref<GameObject> container, const Packs& packs);

  Packs StarterPacks;
  Packs ExclusivePacks;
  Packs PrimiumPacks;
  Ref<GameObject> StarterPackObject;
  Ref<GameObject> ExclusivePackObject;
  Ref<GameObject> PrimiumPackObject;
  bool IsAnyPopSelected = false;
};

// Chooses the group for a bundle popup that was opened without one.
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
  static constexpr int kFirstLevel = 4;
};

struct RandomPackSelector {
  static void Describe(Description<RandomPackSelector>& type);

  Ref<GameObject> PackObject;
  // "S", "E" or "P".
  std::string PackName;
};

// The main screen's button, which advertises one of the groups.
class MainSceneStarterBundleButton final : public Component {
 public:
  static void Describe(Description<MainSceneStarterBundleButton>& type);

  bool IsUnlocked() const;
  void OpenPack();

  void OnEnabled() override;

 private:
  std::vector<RandomPackSelector> ButtonPacks;
  RandomPackSelector PackSelector;
  int _UnlockAtLevel = 7;
};
