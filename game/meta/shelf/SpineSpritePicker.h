#pragma once

#include <vector>

#include "engine/draw/Sprite.h"
#include "engine/objects/Component.h"

class Image;
class SpriteView;

// Shows the picture that the picked option gives to the slot `SlotName`. With `UseBinderSprite`, shows the picture that
// `binderImages` assigns to that picture.
class SpineSpritePicker final : public Component {
 public:
  struct SpriteBinder {
    static void Describe(Description<SpriteBinder>& type);

    SpritePtr mySprite;
    // A part of the name of the slot's picture.
    std::string SlotSprite;
  };

  static void Describe(Description<SpineSpritePicker>& type);

  void Test();
  void OnStart() override { Test(); }
  void OnEnabled() override;

 private:
  void Show(const SpritePtr& sprite);

  std::string SlotName;
  Ref<SpriteView> SpineDependentImage;
  Ref<Image> _Image;
  bool UseBinderSprite = false;
  std::vector<SpriteBinder> binderImages;
  bool IsCallOnEnable = false;
};
