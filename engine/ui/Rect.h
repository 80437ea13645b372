#pragma once

#include <array>

#include "engine/draw/SubtreeEffect.h"
#include "engine/objects/Component.h"
#include "engine/ui/Anchors.h"

// Makes its object a widget: a rectangle that hangs on anchors in the rectangle of its parent. The object's position is
// that of the pivot. You can set or tween the position or the anchored position, and the other one follows. All
// functions that return a size or place update the layout first, so what they return is never out of date.
class Rect final : public Component, public WidgetBox {
 public:
  // As a length, this means: as long as the content (picture, text, row ..), or 100 without content. This is the
  // default for width and height.
  static constexpr float kAuto = -1;

  static constexpr float kDefaultLength = 100;

  static void Describe(Description<Rect>& type);

  // From the anchor to the pivot. On an axis that stretches, it is measured from where the margins alone would put the
  // pivot.
  Vec2 AnchoredPosition() const;
  void SetAnchoredPosition(Vec2 position);

  Vec2 Size() const { return LocalBox().Size(); }
  float Width() const { return Size().x; }
  float Height() const { return Size().y; }
  // On an axis that stretches, these functions change the margins to get this size.
  void SetSize(Vec2 size);
  void SetWidth(float width) { SetLength(0, width); }
  void SetHeight(float height) { SetLength(1, height); }
  void SetLength(int axis, float length);

  // New anchors or a new pivot move the rectangle, because the anchored position, size and margins keep their values.
  const Anchors& GetAnchors() const { return anchors; }
  void SetAnchors(const Anchors& anchors);
  void SetAnchor(Vec2 point) { SetAnchors(Anchors::At(point)); }
  Vec2 Pivot() const { return pivot; }
  void SetPivot(Vec2 pivot);
  // Sets the pivot, and changes the anchored position so that the rectangle stays where it is.
  void SetPivotInPlace(Vec2 pivot);

  // The margins only have an effect on axes that stretch.
  const Margins& GetMargins() const { return stretch.margins; }
  void SetMargins(const Margins& margins);
  // Stretches the widget over its whole parent, less the margins.
  void FillParent(const Margins& margins = {});

  // The rectangle in the object's own space, with the pivot at (0, 0).
  Box LocalBox() const override;
  // The corners in the world, in this order: lower left, upper left, upper right, lower right.
  std::array<Vec3, 4> Corners() const;
  Box WorldBox() const;
  Vec3 WorldCenter() const;
  // The rectangle in the space of another object. If it is turned there, the upright box around it.
  Box BoxIn(const GameObject& space) const;
  // These three use the camera that shows the widget. Points on the screen are in pixels from the lower left.
  Box ScreenBox() const;
  Vec2 FromScreen(Vec2 screenPoint) const;
  bool ContainsScreenPoint(Vec2 screenPoint) const;

  Rect* ParentRect() const;

  void OnCreated() override;
  void OnEnabled() override;
  void OnParentChanged() override;
  void OnChildrenChanged() override;
  void OnCopied(const Component& original) override;

 private:
  friend class Layout;

  void OnFieldsChanged();
  void AdoptObjectPosition() const;
  bool TakeLength(int axis, float length);
  void Place();
  Box ComputeBox();
  void Drive(Vec2 size);
  void Changed();

  mutable Vec2 at;
  Vec2 size{kAuto, kAuto};
  Anchors anchors;
  Spot pivot;
  Stretch stretch;

  // The size that a layout or the content has given the widget. kAuto on an axis where neither decides.
  Vec2 driven{kAuto, kAuto};
  Box box;
  // These five are the results of the last Place(). If a present value is different, somebody has changed it since
  // then, for example a tween.
  Vec2 origin;
  mutable Vec2 placedAt;
  mutable Vec2 placedPosition;
  Vec2 placedSize{kAuto, kAuto};
  Anchors placedAnchors;

  // The last results of Layout::WantedWidth (x) and Layout::WantedHeight (y), so that they need not be worked out
  // again. `wantedFor` says for which widths.
  mutable Vec2 wanted;
  mutable Vec2 wantedFor{kAuto, kAuto};
  bool unsettled = true;
  bool queued = false;
  bool resized = false;
};
