#pragma once

#include "engine/objects/Component.h"

class Rect;

// A hand that shows the player what to tap. It presses again and again: with `Down` from above, with `Up` from below.
class PointerArrow final : public Component {
 public:
  enum class Direction { Up = 1, Down, Right, Left };

  // How far the hand draws back between two presses.
  static constexpr float buffDistance = 24;
  static constexpr char templatePath[] = "home/pointer-arrow";

  static void Describe(Description<PointerArrow>& type);
  // Creates the hand on `target`. `offset` is the distance from the target's edge to the fingertip.
  static PointerArrow* Create(const Rect& target, Direction direction, float offset = 0, float distance = buffDistance);

  void OnStart() override;

 private:
  void ShowRing();

  Ref<Rect> image;
  // A ring that flashes at the fingertip at each press.
  Ref<Rect> ring;
  float startingY = 0;
  float targetY = buffDistance;
};
