#pragma once

#include <vector>

#include "engine/objects/Component.h"
#include "engine/time/Routine.h"

class Text;

// Fades in texts, one after another.
class SequencialTwoTextSwap final : public Component {
 public:
  static void Describe(Description<SequencialTwoTextSwap>& type);

  Routine StartTextFades();
  Routine FadeInText(float speed, Ref<Text> text);
  Routine FadeOutText(float speed, Ref<Text> text);

 private:
  std::vector<Ref<Text>> AllText;
  // How many seconds each text stays after it has faded in.
  float swapDelay = 0;
  // In spite of its name a speed: with 4, a text fades in within a quarter of a second.
  float TextFadeDuration = 1;
};
