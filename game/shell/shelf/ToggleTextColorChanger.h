#pragma once

#include "engine/ui/Text.h"

class Image;
class Toggle;

// Colours a toggle's label by its state, and cross-fades two pictures.
class ToggleTextColorChanger final : public Component {
 public:
  static void Describe(Description<ToggleTextColorChanger>& type);

  void OnStart() override;

 private:
  void OnValueChanged(bool isOn);

  // Unless named, that of its own object and the first one below it.
  Ref<::Toggle> Toggle;
  Ref<Text> TargetText;
  Color OnColor{0.557f, 0.235f, 0.055f, 1};
  Color OffColor;
  // Styles of the theme; both or neither.
  StyleName OnMaterial;
  StyleName OffMaterial;
  Ref<Image> selectedImg;
  Ref<Image> unselectedImg;
};
