#pragma once

#include <memory>

#include "engine/objects/Component.h"

class Image;
struct Sprite;

// The look of a switch, with different pictures for on and off. This component doesn't switch anything: the screen
// handles the press and then calls Init.
class SwitchButtonComponent : public Component {
 public:
  static void Describe(Description<SwitchButtonComponent>& type);

  void Init(bool on);

  // The value of the last call of Init.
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
