#pragma once

#include "engine/objects/Component.h"

// Hides a loading sign (`processObject`) while the shop shows bought rewards.
class IAPAnimationListner final : public Component {
 public:
  static void Describe(Description<IAPAnimationListner>& type);

  void OnEnabled() override;

 private:
  void ShowLater();

  Ref<GameObject> processObject;
};
