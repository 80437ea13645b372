#pragma once

#include "engine/objects/Component.h"

class Rect;

// A hand that presses what is to be tapped: `Down` from above, `Up` from below.
class PointerArrow final : public Component {
 public:
  enum class Direction { Up = 1, Down, Right, Left };

  // How far it draws back.
  static constexpr float buffDistance = 24;
  static constexpr char templatePath[] = "home/pointer-arrow";

  static void Describe(Description<PointerArrow>& type);
  // `offset` is counted from the target's edge to the finger's tip.
  static PointerArrow* Create(const Rect& target, Direction direction, float offset = 0, float distance = buffDistance);

  void OnStart() override;

 private:
  void ShowRing();

  Ref<Rect> image;
  // Where it presses.
  Ref<Rect> ring;
  float startingY = 0;
  float targetY = buffDistance;
};
