#pragma once

#include "engine/objects/Component.h"

// The play button's place for the mark of a delivery event; none runs.
class PlayButtonEventOverlay final : public Component {
 public:
  static void Describe(Description<PlayButtonEventOverlay>& type);

  void OnStart() override;

 private:
  Ref<GameObject> deliveryEventOverlay;
};
