#pragma once

#include "engine/objects/Component.h"
#include "game/minigames/kit/pages/UIAnimations.h"

class Text;

namespace tilematch {

// The level's number over the board.
class UILevelNumberText final : public Component {
 public:
  static void Describe(Description<UILevelNumberText>& type);

  static void Show(bool immediately = true);
  static void Hide(bool immediately = true);
  static void UpdateLevelNumber(int number);

  void OnCreated() override { instance = this; }

 private:
  static inline Ref<UILevelNumberText> instance;
  Ref<Text> text;
  UIScaleAnimation uIScalableObject;
  bool isDisplayed = false;
};

}  // namespace tilematch
