#pragma once

#include <array>
#include <cstdint>
#include <span>

#include "engine/draw/BlendMode.h"
#include "engine/draw/Sprite.h"
#include "engine/math/Color.h"
#include "engine/math/Transform.h"

class Drawable;
class Occlusion;
class Renderer;
struct GpuVertex;

// A corner of a triangle. `uv` runs from the texture's upper left; Sprite::Uv gives it for a point of a sprite.
struct Vertex {
  Vec2 position;
  Vec2 uv;
  Color color;
};

// Takes the triangles of a Drawable. Positions are in the space of its object; colours are not premultiplied and are
// multiplied by the tint. Triangles may face either way. Whatever follows with the same texture joins one draw call,
// across objects. The setters hold until Draw returns.
class Painter {
 public:
  // What becomes of the triangles: they are drawn; or only tell the occlusion what they hide; or, being hidden
  // themselves, only have their textures made ready.
  enum class Task { Draw, Cover, Prepare };

  Painter(Renderer& renderer, Occlusion& occlusion) : renderer(renderer), occlusion(occlusion) {}

  void DrawSprite(const Sprite& sprite, const Box& box, Color color = {});
  // Corners: lower left, lower right, upper right, upper left of the picture.
  void DrawSprite(const Sprite& sprite, const std::array<Vec2, 4>& corners, Color color = {});
  // `part` is in shares of the sprite from its lower left; it fills `box`.
  void DrawPart(const Sprite& sprite, const Box& box, const Box& part, Color color = {});
  // A nine-slice. `unitsPerPixel` scales the borders, which shrink further where the box is too small for them.
  void DrawSliced(const Sprite& sprite, const Box& box, float unitsPerPixel = 1, Color color = {});
  // Repeats the sprite from the lower left of the box. `scroll` moves the pattern, in tiles.
  void DrawTiled(const Sprite& sprite, const Box& box, Vec2 tileSize, Vec2 scroll = {}, Color color = {});
  void Fill(const Box& box, Color color = {});

  // Without a texture the colours alone are drawn. The corners go round the quad; three indices make a triangle.
  void DrawQuad(const Texture* texture, const std::array<Vertex, 4>& corners);
  void DrawQuads(const Texture* texture, std::span<const Vertex> fourEach);
  void DrawMesh(const Texture* texture, std::span<const Vertex> vertices, std::span<const uint16_t> indices);

  // Draws in another space than the object's; Transform() is the world.
  void SetTransform(const Transform& toWorld);
  // In place of the drawable's own colour; the alpha of groups above still counts.
  void SetTint(Color color);
  void SetBlend(BlendMode mode) { blend = mode; }
  // How many pixels of the picture that is being made one unit of the present space covers.
  float PixelsPerUnit() const;

  // For the engine: the view of a camera, and the next drawable.
  void SetView(const Transform& worldToPixels) { view = worldToPixels; }
  void Begin(const Drawable& drawable, float inheritedAlpha);
  // `depth` is the drawable's for the occlusion; `clip` is in pixels of the picture.
  void SetTask(Task what, uint32_t depth, const Box& clip);
  Task GetTask() const { return task; }
  Renderer& GetRenderer() const { return renderer; }
  // The upright box around one of the present space, in pixels of the picture.
  Box PixelBox(const Box& box) const { return toPixels.Bounds(box); }
  // What is drawn from now on takes away from the renderer's present layer.
  void SetErasing(bool on) { erasing = on; }

 private:
  void AddQuad(const Sprite* sprite, const std::array<Vec2, 4>& corners, const Box& part, Color color);
  void AddLargeQuad(const Sprite* sprite, const std::array<Vec2, 4>& pixels, const Box& part, const GpuVertex& shade);
  // False if no triangles are to follow.
  bool Prepare(const Texture* texture);
  GpuVertex Shade(Color color) const;
  GpuVertex Convert(const Vertex& vertex) const;

  Renderer& renderer;
  Occlusion& occlusion;
  Task task = Task::Draw;
  uint32_t depth = 0;
  Box clip;
  Transform view;
  Transform toPixels;
  Color tint;
  float groupAlpha = 1;
  uint8_t grey = 0;
  uint8_t flash = 0;
  BlendMode blend = BlendMode::Normal;
  bool erasing = false;
};
