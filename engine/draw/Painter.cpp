/*
 * Turns sprites, fills and meshes into GPU vertices in pixels of the picture. Sprites and fills
 * end in AddQuad, which passes them to the occlusion, cuts large ones to the boxes still seen, or
 * writes a simple quad. Quads and meshes that bring their own vertices bypass the occlusion. The
 * task decides which of this happens, with Prepare as the gate before anything reaches the
 * renderer. SetView must come before Begin, since SetTransform multiplies the view in at once.
 */
#include "engine/draw/Painter.h"

#include "engine/draw/ConvexPolygon.h"
#include "engine/draw/Drawable.h"
#include "engine/draw/Occlusion.h"
#include "engine/draw/OpacityGrid.h"
#include "engine/draw/gpu/Renderer.h"
#include "engine/objects/Fault.h"
#include "engine/objects/GameObject.h"

namespace {

constexpr Box kWhole{{0, 0}, {1, 1}};
// More tiles mean that the tile size is wrong. Drawing them would stall the game.
constexpr float kMaxTiles = 20000;

// Adding 0.5 rounds to the nearest value, so a share of 0.5 becomes 128.
uint8_t ToByte(float share) { return uint8_t(Clamp01(share) * 255 + 0.5f); }

std::array<Vec2, 4> CornersOf(const Box& box) {
  return {box.min, {box.max.x, box.min.y}, box.max, {box.min.x, box.max.y}};
}

// The diagonals of a parallelogram share their middle, so opposite corners have the same sum.
// AddLargeQuad depends on this, because it builds its transform from three corners and the fourth
// must follow from them.
bool IsParallelogram(const std::array<Vec2, 4>& pixels) {
  constexpr float kUnseenPixels = 0.1f;
  return (pixels[0] + pixels[2] - pixels[1] - pixels[3]).Length() < kUnseenPixels;
}

// True for mirrored boxes as well, but not for quarter turns, whose second corner lies elsewhere.
bool IsUpright(const std::array<Vec2, 4>& pixels) { return pixels == CornersOf({pixels[0], pixels[2]}); }

// A sprite without a grid counts as not opaque, because nothing is known about it.
bool IsOpaque(const Sprite* sprite, const Box& part) {
  if (!sprite) return true;
  return sprite->opacityGrid &&
         sprite->opacityGrid->KindOf(Box{part.min, part.min}.Including(part.max)) == OpacityGrid::Kind::Opaque;
}

// The four positions at which a nine-slice is cut along one axis: `places` in the box, `shares` in the sprite.
struct Cuts {
  // A sprite 50 long with borders of 10 and 20, drawn from 0 to 100 at scale 2, is cut at 0, 20,
  // 60 and 100 in the box and at 0, 0.2, 0.6 and 1 in the sprite.
  Cuts(float from, float to, float firstBorder, float lastBorder, float spriteLength, float scale)
      : places{from, from + firstBorder * scale, to - lastBorder * scale, to},
        shares{0, firstBorder / spriteLength, 1 - lastBorder / spriteLength, 1} {}

  std::array<float, 4> places;
  std::array<float, 4> shares;
};

}  // namespace

void Painter::DrawSprite(const Sprite& sprite, const Box& box, Color color) {
  DrawSprite(sprite, CornersOf(box), color);
}

void Painter::DrawSprite(const Sprite& sprite, const std::array<Vec2, 4>& corners, Color color) {
  AddQuad(&sprite, corners, kWhole, color);
}

void Painter::DrawPart(const Sprite& sprite, const Box& box, const Box& part, Color color) {
  AddQuad(&sprite, CornersOf(box), part, color);
}

void Painter::DrawSliced(const Sprite& sprite, const Box& box, float unitsPerPixel, Color color) {
  if (box.IsEmpty()) return;
  const Margins& borders = sprite.borders;
  // Shrink the borders of both axes by the same factor, so that round corners stay round.
  float scale = unitsPerPixel;
  const Vec2 both(borders.left + borders.right, borders.top + borders.bottom);
  for (const int axis : {0, 1}) {
    // Borders of 10 and 10 in a box 15 wide lower a scale of 1 to 0.75, and the second axis can
    // only lower it further. Without borders the test fails, so nothing is divided by 0.
    if (both[axis] * scale > box.Size()[axis]) scale = box.Size()[axis] / both[axis];
  }
  const Cuts x(box.min.x, box.max.x, borders.left, borders.right, sprite.size.x, scale);
  const Cuts y(box.min.y, box.max.y, borders.bottom, borders.top, sprite.size.y, scale);
  for (int row = 0; row < 3; ++row) {
    for (int column = 0; column < 3; ++column) {
      const Box cell{{x.places[column], y.places[row]}, {x.places[column + 1], y.places[row + 1]}};
      const Box part{{x.shares[column], y.shares[row]}, {x.shares[column + 1], y.shares[row + 1]}};
      if (!cell.IsEmpty()) DrawPart(sprite, cell, part, color);
    }
  }
}

void Painter::DrawTiled(const Sprite& sprite, const Box& box, Vec2 tileSize, Vec2 scroll, Color color) {
  if (box.IsEmpty() || !(tileSize.x > 0 && tileSize.y > 0)) return;
  // Moves the start back by less than a tile, so that the pattern fills the box from its edge.
  // With a scroll of 0.25 and tiles 100 wide, a box from 0 to 200 starts at -75 and takes 3
  // columns. The first shows only 0 to 25, which is 0.75 to 1 of the sprite.
  const Vec2 origin = box.min + Vec2(scroll.x - std::ceil(scroll.x), scroll.y - std::ceil(scroll.y)) * tileSize;
  const Vec2 perTile(1 / tileSize.x, 1 / tileSize.y);
  const Vec2 count = (box.max - origin) * perTile;
  // Negated, so that NaN ends up here too. The sprite is then stretched over the box once.
  if (!(std::ceil(count.x) * std::ceil(count.y) <= kMaxTiles)) return DrawSprite(sprite, box, color);
  for (float row = 0; row < count.y; ++row) {
    for (float column = 0; column < count.x; ++column) {
      const Box tile{origin + Vec2(column, row) * tileSize, origin + Vec2(column + 1, row + 1) * tileSize};
      const Box shown = tile.CutTo(box);
      DrawPart(sprite, shown, {(shown.min - tile.min) * perTile, (shown.max - tile.min) * perTile}, color);
    }
  }
}

void Painter::Fill(const Box& box, Color color) { AddQuad(nullptr, CornersOf(box), kWhole, color); }

void Painter::DrawQuad(const Texture* texture, const std::array<Vertex, 4>& corners) { DrawQuads(texture, corners); }

void Painter::DrawQuads(const Texture* texture, std::span<const Vertex> fourEach) {
  if (fourEach.empty() || !Prepare(texture)) return;
  // Vertices left over after the last group of four are ignored.
  for (size_t first = 0; first + 4 <= fourEach.size(); first += 4) {
    GpuVertex* const quad = renderer.AddQuad();
    for (size_t i = 0; i < 4; ++i) quad[i] = Convert(fourEach[first + i]);
  }
}

void Painter::DrawMesh(const Texture* texture, std::span<const Vertex> vertices, std::span<const uint16_t> indices) {
  // Has to come first, because `max` below needs at least one element.
  if (indices.empty()) return;
  if (indices.size() % 3 != 0 || std::ranges::max(indices) >= vertices.size()) {
    return Fault::Report("Painter: the indices of a mesh do not make triangles of its vertices");
  }
  if (!Prepare(texture)) return;
  GpuVertex* converted = renderer.AddTriangles(vertices.size(), indices);
  for (const Vertex& vertex : vertices) *converted++ = Convert(vertex);
}

void Painter::SetTransform(const Transform& toWorld) { toPixels = view * toWorld; }

void Painter::SetTint(Color color) { tint = color.WithAlpha(color.a * groupAlpha); }

float Painter::PixelsPerUnit() const { return std::max(toPixels.x.XY().Length(), toPixels.y.XY().Length()); }

void Painter::Begin(const Drawable& drawable, float inheritedAlpha) {
  // Must precede SetTint, which multiplies the colour's alpha by it.
  groupAlpha = inheritedAlpha;
  grey = ToByte(drawable.Grey());
  flash = ToByte(drawable.Flash());
  blend = drawable.GetBlend();
  SetTint(drawable.GetColor());
  SetTransform(drawable.Object().WorldTransform());
}

void Painter::SetTask(Task what, uint32_t ownDepth, const Box& ownClip) {
  task = what;
  depth = ownDepth;
  clip = ownClip;
}

// `part` is the part of the sprite that is drawn, from the first corner to the third.
void Painter::AddQuad(const Sprite* sprite, const std::array<Vec2, 4>& corners, const Box& part, Color color) {
  // Prepare returns false while covering too, so that task has to be let through here.
  if (!Prepare(sprite ? sprite->texture.get() : nullptr) && task != Task::Cover) return;
  const GpuVertex shade = Shade(color);
  // Only a quad that is fully opaque and blended normally can hide what is behind it.
  if (task == Task::Cover && (shade.opacity < UINT8_MAX || blend != BlendMode::Normal)) return;
  std::array<Vec2, 4> pixels;
  std::ranges::transform(corners, pixels.begin(), [this](Vec2 corner) { return toPixels.Flat(corner); });
  const Box bounds = Box{pixels[0], pixels[0]}.Including(pixels[1]).Including(pixels[2]).Including(pixels[3]);
  // This doesn't replace the test below: a large box may also be probed tile by tile.
  if (task == Task::Cover && IsUpright(pixels) && IsOpaque(sprite, part))
    occlusion.CoverTogether(bounds.CutTo(clip), depth);
  // Cutting a slanted edge moves it very slightly. If a picture is drawn in several parts, this would leave gaps
  // between them.
  const bool mayBeCut = part == kWhole || IsUpright(pixels) || task == Task::Cover;
  if (mayBeCut && occlusion.IsLarge(bounds) && IsParallelogram(pixels))
    return AddLargeQuad(sprite, pixels, part, shade);
  if (task == Task::Cover) return;

  const std::array<Vec2, 4> uvs = CornersOf(sprite ? Box{sprite->Uv(part.min), sprite->Uv(part.max)} : part);
  GpuVertex* const quad = renderer.AddQuad();
  for (size_t i = 0; i < pixels.size(); ++i) {
    quad[i] = shade;
    quad[i].position = pixels[i];
    quad[i].uv = uvs[i];
  }
}

void Painter::AddLargeQuad(const Sprite* sprite, const std::array<Vec2, 4>& pixels, const Box& part,
                           const GpuVertex& shade) {
  // The lower left corner and the two edges that start there make the transform, so (1, 0) goes to
  // the lower right corner and (0, 1) to the upper left.
  const Occlusion::Patch patch{
      .toPixels = {.x = pixels[1] - pixels[0], .y = pixels[3] - pixels[0], .origin = pixels[0]},
      .opacityGrid = sprite ? sprite->opacityGrid.get() : nullptr,
      .isPlain = !sprite,
      .part = part};
  if (shade.opacity == 0) return;
  if (task == Task::Cover) return occlusion.Cover(patch, clip, depth);

  const std::array<Vec2, 4> shares = CornersOf(part);
  ConvexPolygon<Vec2> whole{.count = pixels.size()};
  // Each corner carries its uv along, from which the pieces cut below get theirs.
  for (size_t i = 0; i < pixels.size(); ++i) whole.corners[i] = {pixels[i], sprite ? sprite->Uv(shares[i]) : Vec2()};
  for (const Box& box : occlusion.Seen(patch, clip, depth)) {
    const ConvexPolygon<Vec2> piece = whole.CutTo(box);
    if (piece.Triangles().empty()) continue;
    GpuVertex* const vertices = renderer.AddTriangles(piece.count, piece.Triangles());
    for (size_t i = 0; i < piece.count; ++i) {
      vertices[i] = shade;
      vertices[i].position = piece.corners[i].place;
      vertices[i].uv = piece.corners[i].value;
    }
  }
}

bool Painter::Prepare(const Texture* texture) {
  using enum Renderer::Mix;
  // Returns before the renderer is touched, so covering selects no textures.
  if (task == Task::Cover) return false;
  // Add goes by Over, because Shade gives its colours an alpha of 0. Erasing takes precedence over
  // the blend mode.
  renderer.Use(texture, erasing ? Erase : blend == BlendMode::Multiply ? Multiply : Over, grey != 0 || flash != 0);
  return task == Task::Draw;
}

GpuVertex Painter::Shade(Color color) const {
  const Color tinted = color * tint;
  const float alpha = Clamp01(tinted.a);
  const uint8_t opacity = ToByte(alpha);
  const bool adds = blend == BlendMode::Add && !erasing;
  // Premultiplies. Limiting the value first keeps a channel from exceeding the alpha: 2 at an
  // alpha of 0.5 gives 128, not 255.
  const auto channel = [alpha](float value) { return ToByte(std::min(value, 1.0f) * alpha); };
  // With premultiplied colours, an alpha of 0 leaves the background in full, so the colour is
  // added to it. `opacity` keeps the real value.
  return {.color = {channel(tinted.r), channel(tinted.g), channel(tinted.b), adds ? uint8_t(0) : opacity},
          .grey = grey,
          .flash = flash,
          .opacity = opacity};
}

GpuVertex Painter::Convert(const Vertex& vertex) const {
  GpuVertex converted = Shade(vertex.color);
  converted.position = toPixels.Flat(vertex.position);
  converted.uv = vertex.uv;
  return converted;
}
