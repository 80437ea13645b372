#pragma once

#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"

// Calls back when its widget becomes the selected one.
class OnSelectDetector final : public Component {
 public:
  void OnUpdate() override;
  void OnDisabled() override { selected = false; }

  Callback<> OnSelectAction;

 private:
  bool selected = false;
};
