/*
 * Stamp raises the values of a grid of cells over the bounds and copies the touched rows into a
 * mask texture, which Draw uses to erase the picture within a layer of its own. Stroke is a row of
 * stamps. The first stamp creates grid and mask, and Restore drops both. While there is no mask,
 * the picture is drawn directly.
 */
#include "engine/draw/Scratch.h"

#include "engine/draw/Painter.h"
#include "engine/draw/SubtreeEffect.h"
#include "engine/draw/gpu/Renderer.h"
#include "engine/objects/GameObject.h"

REGISTER(Scratch);

namespace {

constexpr int kCells = 512;
constexpr float kWhollyErased = 255;
constexpr float kStampsInDiameter = 8;
constexpr float kMaxStampsInStroke = 256;

// The result may be kCells itself, one past the last cell, because it also serves as the end of a
// range.
int CellAt(float place) { return int(std::clamp(place, 0.0f, float(kCells))); }

}  // namespace

void Scratch::Describe(Description<Scratch>& type) {
  type.Base<Drawable>()
      .Field("sprite", &Scratch::sprite)
      .Field("size", &Scratch::size)
      .Field("softness", &Scratch::softness)
      .Call("Restore", &Scratch::Restore);
}

void Scratch::Stamp(Vec3 point, float diameter) {
  const Box box = LocalBounds();
  if (box.IsEmpty() || diameter <= 0) return;
  if (!mask) {
    erased.resize(kCells * kCells);
    mask = Texture::Coverage(kCells, kCells);
  }

  // The rows of cells run from top to bottom, like those of a texture.
  const Transform cellsToLocal{
      {box.Width() / kCells, 0}, {0, -box.Height() / kCells}, {0, 0, 1}, {box.min.x, box.max.y}};
  const Transform toWorld = Object().WorldTransform() * cellsToLocal;
  const Box cells = toWorld.Inverse().Bounds(Box::Around(point.XY(), {diameter, diameter}));
  const float radius = diameter / 2;
  // The soft edge is at least one cell wide, so a softness of 0 doesn't divide by zero. With a
  // radius of 10 and a softness of 0.3, the edge is 3 wide, and a cell at distance 8.5 gets 0.5 *
  // 255, stored as 127.
  const float fade = std::max(radius * softness, toWorld.x.Length());
  const int top = CellAt(cells.min.y);
  const int bottom = CellAt(cells.max.y + 1);
  for (int y = top; y < bottom; ++y) {
    for (int x = CellAt(cells.min.x); x < CellAt(cells.max.x + 1); ++x) {
      const float distance = (toWorld.Flat({float(x) + 0.5f, float(y) + 0.5f}) - point.XY()).Length();
      uint8_t& cell = erased[y * kCells + x];
      // Takes the stronger value instead of adding, so overlapping stamps of a stroke don't harden
      // its soft edge.
      const uint8_t strength = std::max(cell, uint8_t(Clamp01((radius - distance) / fade) * kWhollyErased));
      // Adds only the increase, which keeps the sum right without going through the whole grid.
      erasedSum += strength - std::exchange(cell, strength);
    }
  }
  mask->Update(0, top, kCells, bottom - top, std::span(erased).subspan(top * kCells));
}

void Scratch::Stroke(Vec3 from, Vec3 to, float diameter) {
  if (diameter <= 0) return;
  // A stroke three diameters long has 24 steps. At least one step avoids 0 / 0 for a stroke
  // without length. Beyond 32 diameters the upper limit applies, and the stamps lie further apart.
  const float steps =
      std::clamp(std::ceil(Distance(from, to) / diameter * kStampsInDiameter), 1.0f, kMaxStampsInStroke);
  for (float step = 0; step <= steps; ++step) Stamp(Lerp(from, to, step / steps), diameter);
}

void Scratch::Restore() {
  erased.clear();
  erasedSum = 0;
  mask.reset();
}

float Scratch::ErasedShare() const { return float(erasedSum) / (kWhollyErased * kCells * kCells); }

Box Scratch::LocalBounds() const { return WidgetBox::Of(Object(), size).value_or(sprite ? sprite->Bounds() : Box()); }

void Scratch::Draw(Painter& painter) {
  const Box box = LocalBounds();
  const auto drawWhole = [&] { sprite ? painter.DrawSprite(*sprite, box) : painter.Fill(box); };
  if (!mask || painter.GetTask() != Painter::Task::Draw) return drawWhole();

  Renderer& renderer = painter.GetRenderer();
  const Box shown = painter.PixelBox(box).CutTo(renderer.Clip());
  if (shown.IsEmpty()) return;
  // The layer confines the erasing to this picture. Without it, the mask would also erase what was
  // drawn behind.
  renderer.BeginLayer(shown);
  drawWhole();
  painter.Begin(*this, 1);
  painter.SetTint(Color::White());
  painter.SetErasing(true);
  painter.DrawSprite(Sprite{.texture = mask}, box);
  painter.SetErasing(false);
  renderer.EndLayer(Renderer::Mix::Over);
}
