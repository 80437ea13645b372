#pragma once

#include "engine/objects/Component.h"

// Beside a GamePopup: while another popup lies over it, it is out of sight. So a window that is smaller than the one
// below shows one heading and one cross, not two.
class StepsBack final : public Component {
 public:
  void OnUpdate() override;

 private:
  bool isBack = false;
};
