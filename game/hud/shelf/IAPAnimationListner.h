#pragma once

#include "engine/objects/Component.h"

// Keeps a busy indicator away while the reward of a purchase is shown.
class IAPAnimationListner final : public Component {
 public:
  static void Describe(Description<IAPAnimationListner>& type);

  void OnEnabled() override;

 private:
  void ShowLater();

  Ref<GameObject> processObject;
};
