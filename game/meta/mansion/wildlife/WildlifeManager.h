#pragma once

#include "game/core/services/InjectedBaseManager.h"

class WildlifeAI;
class WildlifeDataManager;
class WildlifeWindow;

// Creates the birds and butterflies of the areas that the story has reached.
class WildlifeManager final : public InjectedBaseManager<WildlifeManager> {
 public:
  static inline Ref<WildlifeManager> Instance;

  static void Describe(Description<WildlifeManager>& type);

  // Destroys the present animals and creates new ones.
  void InitializeWildlife();
  void ShowWildlife();
  void HideWildlife();
  // Called when a window appears or disappears. The animals are shown at the window that appeared last.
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
