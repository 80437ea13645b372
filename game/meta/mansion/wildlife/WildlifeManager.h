#pragma once

#include "game/core/services/InjectedBaseManager.h"

class WildlifeAI;
class WildlifeDataManager;

// A mended window. While one is on the screen, birds pass behind it and butterflies come into the room.
// Fields: size (of the view, around the object), skyOrder and roomOrder (where the two kinds are drawn).
class WildlifeWindow final : public Component {
 public:
  static void Describe(Description<WildlifeWindow>& type);

  void OnEnabled() override;
  void OnDisabled() override;

  Vec2 size;
  int skyOrder = 0;
  int roomOrder = 0;
};

// Makes the birds and butterflies of the areas that the story has reached.
class WildlifeManager final : public InjectedBaseManager<WildlifeManager> {
 public:
  static inline Ref<WildlifeManager> Instance;

  static void Describe(Description<WildlifeManager>& type);

  // In place of those of an earlier call.
  void InitializeWildlife();
  void ShowWildlife();
  void HideWildlife();
  // They are shown at the newest window that is open.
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
