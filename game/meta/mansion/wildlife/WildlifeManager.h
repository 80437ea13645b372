#pragma once

#include "game/core/services/InjectedBaseManager.h"

class WildlifeAI;
class WildlifeDataManager;
class WildlifeWindow;

// Makes the birds and butterflies of the areas that the story has reached.
class WildlifeManager final : public InjectedBaseManager<WildlifeManager> {
 public:
  static inline Ref<WildlifeManager> Instance;

  static void Describe(Description<WildlifeManager>& type);

  // In place of those of an earlier call.
  void InitializeWildlife();
  void ShowWildlife();
  void HideWildlife();
  // Animals are shown at the newest window that is open.
  void SetWindowOpen(WildlifeWindow& window, bool isOpen);

  void OnCreated() override;
  bool CanInitialize() override;
  Routine InitializeManager() override;

  std::vector<Ref<WildlifeAI>> wildlifeAIs;

 private:
  void FollowWindow();

  Ref<WildlifeDataManager> _wildlifeDataManager;
  std::vector<Ref<WildlifeWindow>> windows;
  Ref<GameObject> sky;
};
