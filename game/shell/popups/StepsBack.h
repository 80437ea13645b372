#pragma once

#include "engine/objects/Component.h"

// Add this to a large popup from which smaller ones open. It hides the large popup while another one is open. Otherwise
// the player would see two titles and two close buttons.
class StepsBack final : public Component {
 public:
  void OnUpdate() override;

 private:
  bool isBack = false;
};
