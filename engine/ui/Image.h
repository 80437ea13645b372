#pragma once

#include "engine/draw/Drawable.h"
#include "engine/draw/Sprite.h"
#include "engine/ui/Anchors.h"
#include "engine/ui/LayoutElement.h"

class Rect;

// A picture that fills its widget's Rect. Without a sprite, it is a plain colour.
class Image final : public Drawable, public LayoutElement {
 public:
  // Auto: sliced if the sprite has borders, tiled if the sprite is meant to repeat, otherwise stretched (Simple).
  // KeepAspect: the whole picture without distortion, as large as fits.
  // Cover: covers the whole Rect without distortion, and cuts off the rest.
  NAMED_ENUM_IN_CLASS(Mode, Auto, Simple, Sliced, Tiled, KeepAspect, Cover);
  // Where the picture begins if it is only partly filled. The first four cut it straight. The last two go round like
  // the hand of a clock, and begin at the top unless "fillAngle" is set.
  NAMED_ENUM_IN_CLASS(FillFrom, Left, Right, Bottom, Top, Clockwise, CounterClockwise);

  static void Describe(Description<Image>& type);

  const SpritePtr& GetSprite() const { return sprite; }
  void SetSprite(SpritePtr picture);
  // Takes the path of a sprite. If there is none, reports a fault and shows the placeholder.
  void SetSprite(std::string_view path);
  // Draws this picture instead of the sprite, until you set null. Controls show "pressed" and "disabled" like this.
  void SetOverride(SpritePtr picture) { overriding = std::move(picture); }
  const SpritePtr& ShownSprite() const { return overriding ? overriding : sprite; }

  void SetMode(Mode value);

  // How much of the picture is shown, from 0 to 1. A sliced picture gets shorter but keeps its corners, as in a
  // progress bar. Any other picture is cut.
  float Fill() const { return fill; }
  void SetFill(float share) { fill = Clamp01(share); }
  void SetFillFrom(FillFrom from) { fillFrom = from; }

  // These move the pattern of a tiled picture. They count in tiles; a picture that isn't tiled counts as one tile. The
  // speed is per second of the unscaled clock.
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
  // For KeepAspect and Cover: the point at which the picture is held. With "left", for example, the left edge of the
  // picture stays at the left edge of the Rect.
  Spot align;
  float corners = 1;
  float fill = 1;
  FillFrom fillFrom = FillFrom::Left;
  // Where a round fill begins, in degrees counter-clockwise from the right. 90 is the top.
  float fillAngle = 90;
  Vec2 offset;
  Vec2 scroll;

  mutable Ref<Rect> rect;
  Vec2 announcedSize;
};
