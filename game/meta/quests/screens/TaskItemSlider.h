#pragma once

#include "engine/draw/Sprite.h"
#include "engine/objects/Component.h"

class Image;
class Slider;
class Text;

// The progress bar of a quest with several tasks. Lines divide it into one part for each task.
class TaskItemSlider final : public Component {
 public:
  static void Describe(Description<TaskItemSlider>& type);

  void Init(int value, int maxValue);
  void SetValue(int value);
  void IncreaseValue();
  void SetDividers();
  void SetVisualState();

  // For developers. These two show a bar with two or three parts, and fill one more part every three seconds.
  void Test2() { Preview(0, 2); }
  void Test3() { Preview(1, 3); }

 private:
  void ShowRatio();
  void Preview(int value, int maxValue);

  SpritePtr FillSpriteLeft;
  // The sprite of a full bar. Until then the bar has FillSpriteLeft.
  SpritePtr FillSpriteCenter;
  Ref<::Slider> Slider;
  Ref<Image> Fill;
  Ref<Image> DividerTemplate;
  Ref<Text> RatioText;
  std::vector<Ref<GameObject>> dividers;
  int _maxValue = 0;
  int _value = 0;
};
