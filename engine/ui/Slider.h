#pragma once

#include "engine/objects/Calls.h"
#include "engine/ui/Control.h"

class Rect;

// The way in which a value grows.
enum class Towards { Right, Left, Up, Down };
ENUM_NAMES(Towards, Right, Left, Up, Down);

// A value between two ends. `fill` stretches over that share of its parent, and `handle` stands at that share of its
// own parent. One that is not interactable is a progress bar.
class Slider final : public Control {
 public:
  static void Describe(Description<Slider>& type);

  float Value() const { return value; }
  // Clamped, and rounded for whole numbers. A change raises OnChanged, as a finger's does.
  void SetValue(float newValue);
  void SetQuietly(float newValue);
  // From 0 at Min to 1 at Max.
  float Share() const { return InverseLerp(min, max, value); }
  void SetShare(float share) { SetValue(Lerp(min, max, share)); }

  float Min() const { return min; }
  float Max() const { return max; }
  void SetRange(float least, float most);
  void SetWholeNumbers(bool on);

  Calls<float> OnChanged;

  bool ClaimsDrag(const Touch& touch) const override;
  void OnPressed(const Touch& touch) override;
  void OnDragged(const Touch& touch) override;
  void OnClicked(const Touch& touch) override;
  void OnEnabled() override;

 private:
  void Show();
  float ShareAt(Vec2 screenPoint) const;

  float value = 0;
  float min = 0;
  float max = 1;
  bool whole = false;
  Towards towards = Towards::Right;
  Ref<Rect> fill;
  Ref<Rect> handle;

  // From the finger to the middle of the handle that it holds, in shares.
  float grip = 0;
};
