#pragma once

#include <vector>

#include "engine/objects/Component.h"
#include "game/shell/popups/GamePopup.h"

class GameObject;

// Sells special packs, of which there are three groups. Shows one random pack of one group.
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
