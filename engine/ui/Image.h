#pragma once

#include "engine/draw/Drawable.h"
#include "engine/draw/Sprite.h"
#include "engine/ui/Anchors.h"
#include "engine/ui/LayoutElement.h"

class Rect;

// A picture that fills its widget's Rect; without a sprite, a plain colour.
class Image final : public Drawable, public LayoutElement {
 public:
  // Auto: sliced when the sprite has borders, tiled when it is meant to repeat, else stretched.
  // KeepAspect: whole, as large as fits. Cover: undistorted over all of the Rect, with the rest cut off.
  NAMED_ENUM_IN_CLASS(Mode, Auto, Simple, Sliced, Tiled, KeepAspect, Cover);
  // Where a fill below 1 begins. The first four cut straight; the others go round, from the top unless turned.
  NAMED_ENUM_IN_CLASS(FillFrom, Left, Right, Bottom, Top, Clockwise, CounterClockwise);

  static void Describe(Description<Image>& type);

  const SpritePtr& GetSprite() const { return sprite; }
  void SetSprite(SpritePtr picture);
  // A missing one is a fault and shows the placeholder.
  void SetSprite(std::string_view path);
  // Drawn in the sprite's place until it is none again: a control's pressed or disabled picture.
  void SetOverride(SpritePtr picture) { overriding = std::move(picture); }
  const SpritePtr& ShownSprite() const { return overriding ? overriding : sprite; }

  void SetMode(Mode value);

  // From 0 to 1. A sliced picture grows with its corners whole, as a bar does; any other is cut.
  float Fill() const { return fill; }
  void SetFill(float share) { fill = Clamp01(share); }
  void SetFillFrom(FillFrom from) { fillFrom = from; }

  // Moves the pattern, in tiles; a picture that is not tiled is one tile. The speed is in tiles an unscaled second.
  Vec2 Offset() const { return offset; }
  void SetOffset(Vec2 tiles) { offset = tiles; }
  void SetScrollSpeed(Vec2 tilesPerSecond) { scroll = tilesPerSecond; }

  Vec2 NativeSize() const;
  void SetNativeSize();
  Rect& GetRect() const;

  Vec2 PreferredSize(float width) const override;
  float PreferredHeight(float width) const override;
  Box LocalBounds() const override;
  void Draw(Painter& painter) override;
  bool MayBeOpaque() const override { return true; }
  void OnCreated() override;

 private:
  void AnnounceSize();
  Mode ModeFor(const Sprite& picture) const;
  bool FillsRound() const { return fill < 1 && fillFrom >= FillFrom::Clockwise; }
  Box FilledPart(const Box& box, Vec2 least = {}) const;
  void DrawSliced(Painter& painter, const Sprite& picture, const Box& box) const;
  void DrawTiled(Painter& painter, const Sprite& picture, const Box& box, Vec2 tile) const;
  void DrawFlat(Painter& painter, const Sprite* picture, const Box& box, const Box& whole) const;
  void DrawRound(Painter& painter, const Sprite* picture, const Box& box, const Box& whole) const;

  SpritePtr sprite;
  SpritePtr overriding;
  Mode mode = Mode::Auto;
  // Where a picture that keeps its aspect, or covers, is held.
  Spot align;
  float corners = 1;
  float fill = 1;
  FillFrom fillFrom = FillFrom::Left;
  // Where a round fill begins, counter-clockwise from the right.
  float fillAngle = 90;
  Vec2 offset;
  Vec2 scroll;

  mutable Ref<Rect> rect;
  Vec2 announcedSize;
};
