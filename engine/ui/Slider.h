#pragma once

#include "engine/objects/Calls.h"
#include "engine/ui/Rail.h"

// Lets a finger choose a value between two ends. The field "fill" names the widget that shows it: a picture is filled
// up to the value, any other widget is stretched up to it. The field "handle" names a widget that is placed at the
// value in its parent. A slider with "interactable": false is a progress bar.
class Slider final : public Rail {
 public:
  static void Describe(Description<Slider>& type);

  float Value() const { return value; }
  // Clamps the value, and rounds it if "whole" is set. Raises OnChanged if the value changes.
  void SetValue(float newValue);
  void SetQuietly(float newValue);
  // The value as a share: 0 at Min, 1 at Max.
  float Share() const override { return InverseLerp(min, max, value); }
  void SetShare(float share) override { SetValue(Lerp(min, max, share)); }

  float Min() const { return min; }
  float Max() const { return max; }
  void SetRange(float least, float most);

  Calls<float> OnChanged;

 private:
  void Show() override;
  float Allowed(float wish) const;

  float value = 0;
  float min = 0;
  float max = 1;
  bool whole = false;
  Ref<Rect> fill;
};
