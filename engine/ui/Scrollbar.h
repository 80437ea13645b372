#pragma once

#include "engine/objects/Calls.h"
#include "engine/ui/Rail.h"

// Shows where a Scroll stands, and moves it; the scroll names it as "verticalBar" or "horizontalBar". It is hidden
// while the content fits, and with "fade" also while nothing moves.
class Scrollbar final : public Rail {
 public:
  static void Describe(Description<Scrollbar>& type);

  Scrollbar() { towards = Towards::Up; }

  // From 0 to 1, as a scroll's position.
  float Value() const { return value; }
  void SetValue(float newValue);
  void SetQuietly(float newValue);
  // The share of the content that is seen.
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
