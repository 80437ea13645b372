#pragma once

#include <array>

#include "engine/draw/SubtreeEffect.h"
#include "engine/objects/Component.h"
#include "engine/ui/Anchors.h"

// Makes its object a widget: a rectangle that hangs on anchors in its parent's rectangle, with the object's origin at
// its pivot. The object's position and the anchored position are one thing: set or tween either, the other follows.
// Whatever is read here is settled first, so no value is ever stale.
class Rect final : public Component, public WidgetBox {
 public:
  // A length that follows the content (picture, text, row ...), and is 100 without any. Both begin like this.
  static constexpr float kAuto = -1;

  static constexpr float kDefaultLength = 100;

  static void Describe(Description<Rect>& type);

  // From the anchor to the pivot. On an axis that stretches: from where the margins put the pivot.
  Vec2 AnchoredPosition() const;
  void SetAnchoredPosition(Vec2 position);

  Vec2 Size() const { return LocalBox().Size(); }
  float Width() const { return Size().x; }
  float Height() const { return Size().y; }
  // On an axis that stretches these change the margins.
  void SetSize(Vec2 size);
  void SetWidth(float width) { SetLength(0, width); }
  void SetHeight(float height) { SetLength(1, height); }
  void SetLength(int axis, float length);

  // Anchored position, size and margins stay as they are, so the rectangle moves.
  const Anchors& GetAnchors() const { return anchors; }
  void SetAnchors(const Anchors& anchors);
  void SetAnchor(Vec2 point) { SetAnchors(Anchors::At(point)); }
  Vec2 Pivot() const { return pivot; }
  void SetPivot(Vec2 pivot);
  // Changes the anchored position too, so that the rectangle stays where it is.
  void SetPivotInPlace(Vec2 pivot);

  // The margins count on the axes that stretch.
  const Margins& GetMargins() const { return stretch.margins; }
  void SetMargins(const Margins& margins);
  // Stretches over the whole parent.
  void FillParent(const Margins& margins = {});

  // Around the pivot, in the object's own space.
  Box LocalBox() const override;
  // In the world: lower left, upper left, upper right, lower right.
  std::array<Vec3, 4> Corners() const;
  Box WorldBox() const;
  Vec3 WorldCenter() const;
  // The upright box around it in another object's space.
  Box BoxIn(const GameObject& space) const;
  // In pixels from the lower left, through the camera of its canvas.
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
  Box Frame();
  void Drive(Vec2 size);
  void Changed();

  mutable Vec2 at;
  Vec2 size{kAuto, kAuto};
  Anchors anchors;
  Spot pivot;
  Stretch stretch;

  // What a layout or the content has made of the size; kAuto where neither has a say.
  Vec2 driven{kAuto, kAuto};
  Box box;
  // The outcome of the last placing: what differs from it has been set from outside since.
  Vec2 origin;
  mutable Vec2 placedAt;
  mutable Vec2 placedPosition;
  Vec2 placedSize{kAuto, kAuto};
  Anchors placedAnchors;

  // The last answers of Layout::WantedWidth and WantedHeight, and the widths that they were for.
  mutable Vec2 wanted;
  mutable Vec2 wantedFor{kAuto, kAuto};
  bool unsettled = true;
  bool queued = false;
  bool resized = false;
};
