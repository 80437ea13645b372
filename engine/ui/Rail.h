#pragma once

#include "engine/ui/Control.h"

class Rect;

// The direction in which a value grows.
NAMED_ENUM(Towards, Right, Left, Up, Down);

// The base of Slider and Scrollbar: a finger moves a handle over the handle's parent, the track.
// In a Scroll that moves across the rail, such as a horizontal slider in a vertical list, a drag across the rail
// belongs to the scroll. So the handle moves only when the finger drags along the rail, or has tapped it.
class Rail : public Control {
 public:
  static void Describe(Description<Rail>& type);

  virtual float Share() const = 0;
  virtual void SetShare(float share) = 0;

  bool ClaimsDrag(const Touch& touch) const override;
  void OnPressed(const Touch& touch) override;
  void OnHeld(const Touch& touch) override;
  void OnReleased(const Touch& touch) override;
  void OnEnabled() override;

 protected:
  virtual void Show() = 0;
  // How long the handle is, as a share of the track. At 0 it keeps its own size.
  virtual float HandleLength() const { return 0; }

  int Along() const { return towards == Towards::Right || towards == Towards::Left ? 0 : 1; }
  bool IsBackwards() const { return towards == Towards::Left || towards == Towards::Down; }
  // Anchors a widget in its parent, in the direction of the rail. With 0.2 and 0.5, for example, it begins after 20% of
  // the parent's length and ends in the middle.
  void Span(Rect& widget, float from, float to) const;
  void ShowHandle() const;

  Towards towards = Towards::Right;

 private:
  void ShowIfRunning();
  float ShareAt(Vec2 screenPoint) const;
  bool IsInScroll() const;
  void FollowFinger(const Touch& touch);

  Ref<Rect> handle;
  // Where the finger has grabbed the handle: the distance from the finger to the middle of the handle, as a share of
  // the track. 0 if the finger came down beside the handle.
  float grip = 0;
};
