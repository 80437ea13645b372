/*
 * Turns a sprite, a mode and a fill into painter calls. Draw takes its box from LocalBounds,
 * resolves Auto through ModeFor and hands over to one drawing method; FilledPart cuts straight
 * fills, and DrawRound builds the round ones. Layout is told when the mode or the native size
 * changes. An override changes what is drawn, but the native size still comes from the sprite.
 */
#include "engine/ui/Image.h"

#include "engine/draw/Painter.h"
#include "engine/files/Assets.h"
#include "engine/objects/GameObject.h"
#include "engine/time/Clock.h"
#include "engine/ui/Layout.h"
#include "engine/ui/Rect.h"

REGISTER(Image);

namespace {

constexpr float kFullTurn = 360;

// Returns a box with the proportions of `shape`. It just covers `box` if `covers` is true, and otherwise just fits into
// it.
Box Shaped(const Box& box, Vec2 shape, Vec2 align, bool covers) {
  // A shape of 200 x 100 in a box of 100 x 100 gives the factors 0.5 and 1. The smaller makes it
  // fit as 100 x 50, the larger makes it cover as 200 x 100.
  const float byWidth = box.Width() / shape.x;
  const float byHeight = box.Height() / shape.y;
  const Vec2 size = shape * (covers ? std::max(byWidth, byHeight) : std::min(byWidth, byHeight));
  // When covering, the difference is negative or 0, so the same formula moves the corner outside
  // the box.
  const Vec2 corner = box.min + (box.Size() - size) * align;
  return {corner, corner + size};
}

Vec2 ShareOf(Vec2 point, const Box& whole) {
  return {InverseLerp(whole.min.x, whole.max.x, point.x), InverseLerp(whole.min.y, whole.max.y, point.y)};
}

// Returns where a ray from the middle leaves the box. The angle is stretched with the box, so a ray at 45 degrees
// always hits the upper right corner.
Vec2 RimPoint(const Box& box, float degrees) {
  const Vec2 way = Vec2::OfAngle(degrees);
  // Dividing by the larger part makes that part 1 or -1, which is exactly half the box from the
  // middle. At 90 degrees, the point is the middle of the upper edge.
  return box.Center() + way * box.Size() / (2 * std::max(std::abs(way.x), std::abs(way.y)));
}

}  // namespace

void Image::Describe(Description<Image>& type) {
  type.Base<Drawable>()
      .Field("sprite", &Image::sprite)
      .Field("mode", &Image::mode)
      .Field("align", &Image::align)
      .Field("corners", &Image::corners)
      .Field("fill", &Image::fill)
      .Field("fillFrom", &Image::fillFrom)
      .Field("fillAngle", &Image::fillAngle)
      .Field("offset", &Image::offset)
      .Field("scroll", &Image::scroll)
      .AfterChange(&Image::AnnounceSize);
}

void Image::SetSprite(SpritePtr picture) {
  sprite = std::move(picture);
  AnnounceSize();
}

void Image::SetSprite(std::string_view path) { SetSprite(Sprite::Named(path)); }

void Image::SetMode(Mode value) {
  mode = value;
  Layout::Changed(Object());
}

Vec2 Image::NativeSize() const { return sprite ? sprite->size : Vec2(Rect::kDefaultLength, Rect::kDefaultLength); }

void Image::SetNativeSize() { GetRect().SetSize(NativeSize()); }

// The Rect is added if the object has none. The reference is a cache, which is why it is mutable.
Rect& Image::GetRect() const {
  if (rect) return *rect;
  Rect& own = Object().GetOrAdd<Rect>();
  rect = &own;
  return own;
}

Vec2 Image::PreferredSize(float) const { return NativeSize(); }

// Sliced and tiled pictures keep their own height at any width. Others keep their proportions: 200
// x 100 at width 300 wants a height of 150. A native width of 0 would divide by zero.
float Image::PreferredHeight(float width) const {
  const Vec2 native = NativeSize();
  if (!sprite || native.x <= 0) return native.y;
  const Mode shown = ModeFor(*sprite);
  return shown == Mode::Sliced || shown == Mode::Tiled ? native.y * corners : native.y * width / native.x;
}

Box Image::LocalBounds() const {
  const Box box = GetRect().LocalBox();
  const SpritePtr& picture = ShownSprite();
  return picture && mode == Mode::KeepAspect ? Shaped(box, picture->size, align, false) : box;
}

void Image::Draw(Painter& painter) {
  const Box box = LocalBounds();
  // With fill at 0, FilledPart would still leave the corners of a sliced picture, so nothing may
  // be drawn from here on.
  if (box.IsEmpty() || fill <= 0) return;
  const Sprite* const picture = ShownSprite().get();
  if (!picture) return DrawFlat(painter, nullptr, box, box);
  const Mode shown = ModeFor(*picture);
  // Cover comes before the round fill because its picture is larger than the box. DrawFlat passes
  // that larger box on to DrawRound. The other modes are stretched over the box when they fill
  // round, even Sliced and Tiled.
  if (shown == Mode::Cover) return DrawFlat(painter, picture, box, Shaped(box, picture->size, align, true));
  if (FillsRound()) return DrawRound(painter, picture, box, box);
  if (shown == Mode::Sliced) return DrawSliced(painter, *picture, box);
  if (shown == Mode::Tiled) return DrawTiled(painter, *picture, box, picture->size * corners);
  // A picture that isn't tiled becomes a single tile as large as the box, so that it can move.
  if (offset != Vec2() || scroll != Vec2()) return DrawTiled(painter, *picture, box, box.Size());
  DrawFlat(painter, picture, box, box);
}

void Image::OnCreated() {
  GetRect();
  Layout::Changed(Object());
}

void Image::AnnounceSize() {
  // Sprites of the same size can be exchanged without a new layout.
  if (announcedSize == NativeSize()) return;
  announcedSize = NativeSize();
  Layout::Changed(Object());
}

Image::Mode Image::ModeFor(const Sprite& picture) const {
  if (mode != Mode::Auto) return mode;
  return picture.HasBorders() ? Mode::Sliced : picture.tiled ? Mode::Tiled : Mode::Simple;
}

Box Image::FilledPart(const Box& box, Vec2 least) const {
  if (fill >= 1) return box;
  const int axis = fillFrom == FillFrom::Left || fillFrom == FillFrom::Right ? 0 : 1;
  const float whole = box.Size()[axis];
  // The fill runs from the least length to the whole one. With borders of 40 in a width of 200,
  // half a fill is 40 + 160 / 2 = 120. The minimum covers boxes that are shorter than their
  // borders.
  const float length = Lerp(std::min(least[axis], whole), whole, fill);
  Box part = box;
  if (fillFrom == FillFrom::Left || fillFrom == FillFrom::Bottom) {
    part.max[axis] = box.min[axis] + length;
  } else {
    part.min[axis] = box.max[axis] - length;
  }
  return part;
}

void Image::DrawSliced(Painter& painter, const Sprite& picture, const Box& box) const {
  painter.DrawSliced(picture, FilledPart(box, BothSides(picture.borders) * corners), corners);
}

void Image::DrawTiled(Painter& painter, const Sprite& picture, const Box& box, Vec2 tile) const {
  if (tile.x <= 0 || tile.y <= 0) return;
  const Box part = FilledPart(box);
  Vec2 moved;
  for (const int axis : {0, 1}) {
    // The pattern repeats after each whole tile, so only the fraction counts: 0.5 tiles per second
    // are 2.5 after 5 seconds, which becomes 0.5.
    const auto run = float(std::fmod(scroll[axis] * Clock::Unscaled(), 1));
    // Subtracting the start of the part ties the pattern to the box. Otherwise it would slide
    // along when the fill changes from the right or the top.
    moved[axis] = offset[axis] + run - (part.min[axis] - box.min[axis]) / tile[axis];
  }
  painter.DrawTiled(picture, part, tile, moved);
}

// Draws the part of the picture that lies in `box`. `whole` is the box that the entire picture would fill.
void Image::DrawFlat(Painter& painter, const Sprite* picture, const Box& box, const Box& whole) const {
  if (FillsRound()) return DrawRound(painter, picture, box, whole);
  const Box part = FilledPart(box);
  if (!picture) return painter.Fill(part);
  // If the box is 0 to 100 and a covering picture spans -50 to 150, the shares are 0.25 and 0.75.
  painter.DrawPart(*picture, part, {ShareOf(part.min, whole), ShareOf(part.max, whole)});
}

// Draws a fan of triangles around the middle. The fan has an extra edge at each corner of the box that it passes, so
// that it fills the corner.
void Image::DrawRound(Painter& painter, const Sprite* picture, const Box& box, const Box& whole) const {
  // Vertex 0 is the middle. The rim has at most six points: both ends and four corners.
  static constexpr uint16_t kFan[] = {0, 1, 2, 0, 2, 3, 0, 3, 4, 0, 4, 5, 0, 5, 6};
  constexpr float kQuarter = kFullTurn / 4;
  std::array<Vertex, 7> vertices;
  size_t count = 0;
  const auto add = [&](Vec2 point) {
    vertices[count++] = {point, picture ? picture->Uv(ShareOf(point, whole)) : Vec2()};
  };
  const float sweep = fill * kFullTurn;
  // The fan is always built counter-clockwise. A clockwise quarter from 90 therefore runs from 0
  // to 90.
  const float from = fillFrom == FillFrom::Clockwise ? fillAngle - sweep : fillAngle;
  add(box.Center());
  add(RimPoint(box, from));
  // Finds the first corner after `from`: 0 gives 45, and 45 gives 135, so a start right on a
  // corner isn't added twice.
  float corner = (std::floor(from / kQuarter - 0.5f) + 1.5f) * kQuarter;
  // The count leaves a place for the end point, which is added after the loop.
  for (; corner < from + sweep && count + 1 < vertices.size(); corner += kQuarter) add(RimPoint(box, corner));
  add(RimPoint(box, from + sweep));
  painter.DrawMesh(picture ? picture->texture.get() : nullptr, {vertices.data(), count}, {kFan, (count - 2) * 3});
}
