#pragma once

#include "engine/ui/Text.h"

class Image;
class Toggle;

// Changes the colour of a toggle's label when the toggle is switched, and fades between two pictures.
class ToggleTextColorChanger final : public Component {
 public:
  static void Describe(Description<ToggleTextColorChanger>& type);

  void OnStart() override;

 private:
  void OnValueChanged(bool isOn);

  // If the template doesn't set these two, they are the toggle on the same object and the first text below it.
  Ref<::Toggle> Toggle;
  Ref<Text> TargetText;
  Color OnColor{0.557f, 0.235f, 0.055f, 1};
  Color OffColor;
  // Text styles of the theme for "on" and "off". They only have an effect if both are set.
  StyleName OnMaterial;
  StyleName OffMaterial;
  Ref<Image> selectedImg;
  Ref<Image> unselectedImg;
};
