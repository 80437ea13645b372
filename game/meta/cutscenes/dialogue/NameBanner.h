#pragma once

#include "engine/objects/Component.h"

class Image;
class Text;

// The ribbon with a speaker's name. Fields: text, PinImage.
class NameBanner final : public Component {
 public:
  static void Describe(Description<NameBanner>& type);

  // A term, or else the name itself.
  void SetText(std::string_view name);
  void Show();
  void Hide();
  void TurnOnPin();
  void TurnOffPin();

  Ref<Text> text;
  Ref<Image> PinImage;
  bool IsCharacterNameBannerActive = false;
};
