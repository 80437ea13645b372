/*
 * A section knows its place in the list, and the field view tells it how to look.
 */
#pragma once

#include <string_view>

#include "engine/draw/Sprite.h"
#include "engine/math/Color.h"
#include "engine/objects/Component.h"

class Image;
class Text;

// One question of the help screen.
class FAQFieldSection final : public Component {
 public:
  static void Describe(Description<FAQFieldSection>& type);

  // `index` is the question's place in the view's lists and comes back in ShowTextField.
  void SetInfo(int index, std::string_view defination);
  void OnButton_Clicked();
  void SelectThis(SpritePtr arrowSprite);
  void UnSelectThis(SpritePtr arrowSprite);

 private:
  Ref<Image> arrowImage;
  Ref<Text> defination;
  int index = 0;
  // Both colors are defaults that a template can replace.
  Color unselectedColor = Color::Rgb(0x954320);
  Color selectedColor = Color::Rgb(0x2c3e91);
};
