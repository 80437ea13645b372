#pragma once

#include <string>

#include "engine/objects/Component.h"

class Text;

// Draws the rate of the last frame into the upper left corner, and holds the game at 60 frames a second.
class fps final : public Component {
 public:
  // The colour follows the exact rate, the number is the nearest whole one.
  static std::string TextFor(float rate);

  void OnStart() override;

  float count = 0;
  std::string info;

 private:
  Routine Measure(Ref<Text> label);
};
