#pragma once

#include "engine/objects/Component.h"

// Opens the window with the suitcase and the videos. Field: badge, which shows while the suitcase is full. It comes at
// the level at which the profile's tile opens, too.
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
