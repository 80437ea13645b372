#pragma once

#include "engine/objects/Component.h"

class Image;
class Text;

// The ribbon with a speaker's name.
class NameBanner final : public Component {
 public:
  static void Describe(Description<NameBanner>& type);

  // `name` is a text key. If there is no such text, `name` itself is shown.
  void SetText(std::string_view name);
  void Show();
  void Hide();
  void TurnOnPin();
  void TurnOffPin();

  Ref<Text> text;
  Ref<Image> PinImage;
  bool IsCharacterNameBannerActive = false;
};
