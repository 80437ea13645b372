#pragma once

#include "engine/motion/Tween.h"
#include "engine/objects/Component.h"

class Image;
class Text;

// A progress bar with a text like "12/30".
class TeamQuestProgressView final : public Component {
 public:
  static void Describe(Description<TeamQuestProgressView>& type);

  void InitializeProgressView(int maxVal, int currentValue);
  void SetProgress(float currentValue);
  // Moves the bar and its number from `currentValue` to `targetValue`.
  Tween SetProgressAnimation(int currentValue, int targetValue, float animationTime, float delay = 0);

 private:
  Ref<Image> progressFill;
  Ref<Text> progressText;
  int maxProgressValue = 0;
};
