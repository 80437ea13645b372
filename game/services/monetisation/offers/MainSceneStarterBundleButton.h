#pragma once

#include <string>
#include <vector>

#include "engine/objects/Component.h"

class GameObject;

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
