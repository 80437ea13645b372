#pragma once

#include "engine/input/PointerTarget.h"
#include "engine/objects/Calls.h"
#include "engine/objects/Component.h"
#include "engine/ui/Glide.h"

class Rect;
class Scrollbar;

// Lets a finger or the mouse wheel move `content` within its parent, which crops it. The content is the first child,
// unless the template names another object. After a flick, the content glides on, and it springs back from beyond its
// ends. If the scroll doesn't move along the axis of a drag, the drag goes to the scroll around it.
class Scroll final : public Component, public PointerTarget {
 public:
  NAMED_ENUM_IN_CLASS(Axis, Vertical, Horizontal, Both, None);

  static void Describe(Description<Scroll>& type);

  // Returns the nearest running scroll above the object that moves along this axis, or null. 0 is x, 1 is y.
  static Scroll* Around(const GameObject& object, int along);

  Rect* Content() const;
  void SetContent(Rect* rect);
  // The rectangle through which the player sees the content: the parent of the content.
  Rect* Viewport() const;
  Axis GetAxis() const { return axis; }
  void SetAxis(Axis value);
  // True if the content can move along this axis. 0 is x, 1 is y.
  bool Moves(int along) const;

  // The position from 0 to 1, where x is 0 at the left and y is 1 at the top. It goes beyond that while the content is
  // pulled over an end. Content that fits into the view is at (0, 1). Setting the position stops any movement.
  // SetPosition raises OnChanged, SetQuietly doesn't.
  Vec2 Position() const;
  void SetPosition(Vec2 position);
  void SetQuietly(Vec2 position);
  float Horizontal() const { return Position().x; }
  float Vertical() const { return Position().y; }
  void SetHorizontal(float share) { SetPosition({share, Vertical()}); }
  void SetVertical(float share) { SetPosition({Horizontal(), share}); }

  // Offset is how far the content has moved out of view at the left and at the top. Range is the largest possible
  // offset. Both are in units.
  Vec2 Offset() const;
  Vec2 Range() const;
  // The offset is clamped. If you give `seconds` (of the unscaled clock), the content glides there, unless a finger
  // stops it.
  void ScrollTo(Vec2 offset, float seconds = 0);
  // Scrolls to a widget in the content. `align` says where it is in the view then: 0 at the left or top, 0.5 in the
  // middle, 1 at the right or bottom.
  void Show(const Rect& widget, float align = 0.5f, float seconds = 0);
  // Moves the content without stopping a drag or glide. Use this when content has grown to the left of the view or
  // above it, so that the visible part doesn't jump.
  void Shift(Vec2 units);

  // How fast Offset grows, in units per second.
  Vec2 Velocity() const;
  void SetVelocity(Vec2 velocity);
  void Stop();
  bool IsHeld() const { return held || dragged; }
  bool IsMoving() const;
  // True while the content glides to a goal: after ScrollTo, a turn of the wheel, or the turn of a page.
  bool HasGoal() const { return glides[0].HasGoal() || glides[1].HasGoal(); }

  // The number of the present page. Pages need the field "page", which is their length, or -1 for the length of the
  // view. The content then only stops at the start of a page, and a flick turns one page.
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
  // If the content fits into the view, it is in the middle and not at the left or top.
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
