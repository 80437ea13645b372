#pragma once

#include <string>

#include "engine/objects/Component.h"

class Text;

// Shows the frame rate in the upper left corner, and sets the game's maximum to 60 frames a second. The rate is that of
// the last frame.
class fps final : public Component {
 public:
  // Returns the rate as a whole number. It is red if the rate was below 40 before rounding, otherwise green.
  static std::string TextFor(float rate);

  void OnStart() override;

  float count = 0;
  std::string info;

 private:
  Routine Measure(Ref<Text> label);
};
