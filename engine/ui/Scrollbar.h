#pragma once

#include "engine/objects/Calls.h"
#include "engine/ui/Rail.h"

// Shows the position of a Scroll, and moves it. The scroll names the bar in "verticalBar" or "horizontalBar". The bar
// is hidden while all the content fits into the view, and with "fade" also while nothing moves.
class Scrollbar final : public Rail {
 public:
  static void Describe(Description<Scrollbar>& type);

  Scrollbar() { towards = Towards::Up; }

  // From 0 to 1, like Scroll::Position on one axis: 0 at the left, 1 at the top.
  float Value() const { return value; }
  void SetValue(float newValue);
  void SetQuietly(float newValue);
  // The visible share of the content, from 0 to 1.
  float Size() const { return size; }
  void SetSize(float share);

  float Share() const override { return value; }
  void SetShare(float share) override { SetValue(share); }
  void OnUpdate() override;

  Calls<float> OnChanged;

 private:
  void Show() override;
  float HandleLength() const override;

  float value = 1;
  float size = 0.2f;
  bool fade = false;
  double movedAt = 0;
};
