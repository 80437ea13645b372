#pragma once

#include <string>

#include "engine/motion/Tween.h"
#include "engine/objects/Component.h"

class Button;
class Rect;
class Text;

// When the player presses a button, shows a translated text that rises from it.
class OnClickTextTween final : public Component {
 public:
  static void Describe(Description<OnClickTextTween>& type);

  void OnCreated() override;
  void OnDestroyed() override;

 private:
  void OnClick();

  Ref<Button> button;
  Ref<Text> text;
  Ref<Rect> textRectTransform;
  std::string localizationKey;
  Tween sequence;
};
