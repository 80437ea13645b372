#pragma once

#include <vector>

#include "engine/objects/Component.h"
#include "engine/time/Routine.h"

class Text;

// Shows texts one after another. Fields: AllText, swapDelay (how long each stays), TextFadeDuration (the alpha that it
// gains in a second).
class SequencialTwoTextSwap final : public Component {
 public:
  static void Describe(Description<SequencialTwoTextSwap>& type);

  Routine StartTextFades();
  Routine FadeInText(float speed, Ref<Text> text);
  Routine FadeOutText(float speed, Ref<Text> text);

 private:
  std::vector<Ref<Text>> AllText;
  float swapDelay = 0;
  float TextFadeDuration = 1;
};
