#pragma once

#include "engine/objects/Calls.h"
#include "engine/ui/Rail.h"

// A value between two ends. The picture of "fill" is filled to that share (a widget without one stretches over it),
// and "handle" stands at that share of its parent. One that is not interactable is a progress bar.
class Slider final : public Rail {
 public:
  static void Describe(Description<Slider>& type);

  float Value() const { return value; }
  // Clamped, and rounded for whole numbers. A change raises OnChanged, as a finger's does.
  void SetValue(float newValue);
  void SetQuietly(float newValue);
  // From 0 at Min to 1 at Max.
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
