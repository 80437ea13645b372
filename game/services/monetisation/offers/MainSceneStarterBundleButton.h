#pragma once

#include <string>
#include <vector>

#include "engine/objects/Component.h"

class GameObject;

struct RandomPackSelector {
  static void Describe(Description<RandomPackSelector>& type);

  Ref<GameObject> PackObject;
  // "S" for starter packs, "E" for exclusive ones, "P" for premium ones.
  std::string PackName;
};

// The button on the main screen that opens StarterPacksShopBundles. Each time it appears, it advertises one of the
// three groups at random.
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
