#pragma once

#include "engine/input/PointerTarget.h"
#include "engine/objects/Calls.h"
#include "engine/objects/Component.h"
#include "engine/ui/Glide.h"

class Rect;
class Scrollbar;

// Lets a finger or the mouse wheel move `content` (the first child, unless named) within its parent, which crops it.
// It glides on after a flick and gives way at the ends. A drag along an axis that is off goes to the scroll around it.
class Scroll final : public Component, public PointerTarget {
 public:
  NAMED_ENUM_IN_CLASS(Axis, Vertical, Horizontal, Both, None);

  static void Describe(Description<Scroll>& type);

  // The nearest running scroll above the object that moves along that axis.
  static Scroll* Around(const GameObject& object, int along);

  Rect* Content() const;
  void SetContent(Rect* rect);
  // The rectangle through which the content is seen: its parent.
  Rect* Viewport() const;
  Axis GetAxis() const { return axis; }
  void SetAxis(Axis value);
  // 0 is x, 1 is y.
  bool Moves(int along) const;

  // From 0 to 1, with 0 at the left and 1 at the top, and beyond while pulled over an end. Content that fits reads
  // (0, 1). Setting stops any movement and raises OnChanged; SetQuietly does not raise it.
  Vec2 Position() const;
  void SetPosition(Vec2 position);
  void SetQuietly(Vec2 position);
  float Horizontal() const { return Position().x; }
  float Vertical() const { return Position().y; }
  void SetHorizontal(float share) { SetPosition({share, Vertical()}); }
  void SetVertical(float share) { SetPosition({Horizontal(), share}); }

  // In units: Offset is how much content has gone out at the left and at the top, Range how much can.
  Vec2 Offset() const;
  Vec2 Range() const;
  // Clamped. With seconds (unscaled) it glides there, unless a finger comes between.
  void ScrollTo(Vec2 offset, float seconds = 0);
  // Brings a widget of the content into view: `align` 0 puts it at the left or top, 0.5 in the middle, 1 at the end.
  void Show(const Rect& widget, float align = 0.5f, float seconds = 0);
  // Moves the content under a drag or glide that goes on undisturbed; for content that has grown before the view.
  void Shift(Vec2 units);

  // Units a second by which Offset grows.
  Vec2 Velocity() const;
  void SetVelocity(Vec2 velocity);
  void Stop();
  bool IsHeld() const { return held || dragged; }
  bool IsMoving() const;
  // On its way to where ScrollTo, the wheel or a page has sent it.
  bool HasGoal() const { return glides[0].HasGoal() || glides[1].HasGoal(); }

  // With "page" set it comes to rest only at multiples of that length (-1: the view's), one page for a flick.
  int Page() const;
  void ShowPage(int index, float seconds = 0);

  Calls<Vec2> OnChanged;
  Calls<int> OnPage;
  Event<> OnDragBegin;
  Event<> OnDragEnd;

  bool ClaimsDrag(const Touch& touch) const override;
  bool InterceptsPress(const Touch& touch) override;
  bool OnWheel(Vec2 notches) override;
  void OnPressed(const Touch& touch) override;
  void OnReleased(const Touch& touch) override;
  void OnDragBegan(const Touch& touch) override;
  void OnDragged(const Touch& touch) override;
  void OnDragEnded(const Touch& touch) override;
  void OnCreated() override;
  void OnDisabled() override;
  void OnUpdate() override;
  void OnLateUpdate() override;

 private:
  int MainAxis() const { return axis == Axis::Horizontal ? 0 : 1; }
  Glide::Track TrackOf(int along) const;
  void Jump(Vec2 position);
  Vec2 ToOffset(Vec2 screenDelta) const;
  void MoveTo(Vec2 offset) const;
  void Adopt() const;
  void KeepWithinEnds();
  Vec2 Excess() const;
  float PageLength() const;
  void Announce();
  void ShowBars();
  void LetGo(Vec2 velocity);

  Axis axis = Axis::Vertical;
  mutable Ref<Rect> content;
  bool elastic = true;
  bool inertia = true;
  bool crop = true;
  // Content that fits stands in the middle, not at the left or top.
  bool center = false;
  float page = 0;
  Ref<Scrollbar> horizontalBar;
  Ref<Scrollbar> verticalBar;

  mutable Ref<Rect> adopted;
  Glide glides[2];
  bool held = false;
  bool dragged = false;
  Vec2 lastFinger;
  Vec2 announced{0, 1};
  int announcedPage = 0;
};
