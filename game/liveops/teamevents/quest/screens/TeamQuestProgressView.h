#pragma once

#include "engine/motion/Tween.h"
#include "engine/objects/Component.h"

class Image;
class Text;

// A bar that reads "12/30".
class TeamQuestProgressView final : public Component {
 public:
  static void Describe(Description<TeamQuestProgressView>& type);

  void InitializeProgressView(int maxVal, int currentValue);
  void SetProgress(float currentValue);
  // Fill and number run from the one value to the other.
  Tween SetProgressAnimation(int currentValue, int targetValue, float animationTime, float delay = 0);

 private:
  Ref<Image> progressFill;
  Ref<Text> progressText;
  int maxProgressValue = 0;
};
