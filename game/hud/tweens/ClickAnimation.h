#pragma once

#include "engine/objects/Component.h"
#include "engine/objects/Enum.h"

// Makes the button on the same object bounce when it is clicked.
class ClickAnimation final : public Component {
 public:
  NAMED_ENUM_IN_CLASS(Sizes, Default = 0, Size2 = 1, Size3 = 2, Size4 = 3, Size5 = 4);

  static void Describe(Description<ClickAnimation>& type);

  void DoClickAnimation();

  void OnEnabled() override;

  Sizes SelectSize = Sizes::Default;
};
