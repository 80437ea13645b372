#pragma once

#include "engine/ui/Control.h"

class Rect;

// The way in which a value grows.
NAMED_ENUM(Towards, Right, Left, Up, Down);

// The base of Slider and Scrollbar: a handle that a finger moves along the handle's parent. Inside a Scroll it leaves
// drags across itself to the scroll, and so moves only once a touch has turned out to be its own.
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
  // The share of the track that the handle takes; at 0 it keeps its own size.
  virtual float HandleLength() const { return 0; }

  int Along() const { return towards == Towards::Right || towards == Towards::Left ? 0 : 1; }
  bool IsBackwards() const { return towards == Towards::Left || towards == Towards::Down; }
  // Anchors a widget between two shares of its parent.
  void Span(Rect& widget, float from, float to) const;
  void ShowHandle() const;

  Towards towards = Towards::Right;

 private:
  void ShowIfRunning();
  float ShareAt(Vec2 screenPoint) const;
  bool IsInScroll() const;
  void FollowFinger(const Touch& touch);

  Ref<Rect> handle;
  // From the finger to the middle of the handle that it holds, in shares.
  float grip = 0;
};
