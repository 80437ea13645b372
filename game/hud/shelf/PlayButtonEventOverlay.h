#pragma once

#include "engine/objects/Component.h"

// Hides the mark of a delivery event on the play button, because there is no such event.
class PlayButtonEventOverlay final : public Component {
 public:
  static void Describe(Description<PlayButtonEventOverlay>& type);

  void OnStart() override;

 private:
  Ref<GameObject> deliveryEventOverlay;
};
