#pragma once

#include <memory>

#include "engine/objects/Component.h"

class Image;
struct Sprite;

// The pictures of a switch that is a button; its screen does the switching.
// Fields: image with enabledSprite and disabledSprite; mainImage with enabledMainSprite and disabledMainSprite.
class SwitchButtonComponent : public Component {
 public:
  static void Describe(Description<SwitchButtonComponent>& type);

  void Init(bool on);

  // What it showed last.
  bool isEnabled = false;

 private:
  Ref<Image> image;
  std::shared_ptr<const Sprite> enabledSprite;
  std::shared_ptr<const Sprite> disabledSprite;
  Ref<Image> mainImage;
  std::shared_ptr<const Sprite> enabledMainSprite;
  std::shared_ptr<const Sprite> disabledMainSprite;
};

class MusicButtonComponent final : public SwitchButtonComponent {};
class SoundButtonComponent final : public SwitchButtonComponent {};
