#pragma once

#include "engine/objects/Component.h"

// Opens the window with the suitcase of free coins and the rewards for videos. Appears at the level at which the "free
// coins" tile in the player's profile opens. Field: badge, which is shown if the suitcase is full.
class FreeCoinsButton final : public Component {
 public:
  static void Describe(Description<FreeCoinsButton>& type);

  void OnStart() override;
  void OnEnabled() override { ShowBadge(); }

 private:
  void Open();
  void ShowBadge();

  Ref<GameObject> badge;
};
