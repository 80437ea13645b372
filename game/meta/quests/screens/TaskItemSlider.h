#pragma once

#include "engine/draw/Sprite.h"
#include "engine/objects/Component.h"

class Image;
class Slider;
class Text;

// The bar of a quest with several tasks, divided into its steps.
class TaskItemSlider final : public Component {
 public:
  static void Describe(Description<TaskItemSlider>& type);

  void Init(int value, int maxValue);
  void SetValue(int value);
  void IncreaseValue();
  void SetDividers();
  void SetVisualState();

  // For developers: a step every three seconds.
  void Test2() { Preview(0, 2); }
  void Test3() { Preview(1, 3); }

 private:
  void ShowRatio();
  void Preview(int value, int maxValue);

  SpritePtr FillSpriteLeft;
  // The sprite of a full bar.
  SpritePtr FillSpriteCenter;
  Ref<::Slider> Slider;
  Ref<Image> Fill;
  Ref<Image> DividerTemplate;
  Ref<Text> RatioText;
  std::vector<Ref<GameObject>> dividers;
  int _maxValue = 0;
  int _value = 0;
};
