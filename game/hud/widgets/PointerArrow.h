#pragma once

#include "engine/objects/Component.h"

class Rect;

// An arrow that bounces above what is to be tapped.
class PointerArrow final : public Component {
 public:
  enum class Direction { Up = 1, Down, Right, Left };

  static constexpr float duration = 0.5f;
  static constexpr float buffDistance = 50;
  static constexpr char templatePath[] = "home/pointer-arrow";

  static void Describe(Description<PointerArrow>& type);
  // `offset` is counted from the target's upper edge.
  static PointerArrow* Create(const Rect& target, Direction direction, float offset, float distance);

  void OnStart() override;

 private:
  Ref<Rect> image;
  float startingY = 0;
  float targetY = 0;
};
