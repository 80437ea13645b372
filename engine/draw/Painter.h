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

// A corner of a triangle. `uv` are texture coordinates, with (0, 0) at the upper left. Sprite::Uv returns them for a
// point of a sprite.
struct Vertex {
  Vec2 position;
  Vec2 uv;
  Color color;
};

// Draws the triangles of a Drawable. Positions are in the space of the Drawable's object. Colours are not
// premultiplied, and are multiplied by the tint. Triangles may face either way. Triangles that follow each other with
// the same texture share one draw call, even if they belong to different objects. Values from the setters stay until
// Drawable::Draw returns.
class Painter {
 public:
  // What happens to the triangles:
  //
  //   Draw       they are drawn
  //   Cover      they aren't drawn, but the occlusion learns what they hide
  //   Prepare    they are hidden, so only their textures are loaded
  enum class Task { Draw, Cover, Prepare };

  Painter(Renderer& renderer, Occlusion& occlusion) : renderer(renderer), occlusion(occlusion) {}

  void DrawSprite(const Sprite& sprite, const Box& box, Color color = {});
  // `corners` are where the picture's lower left, lower right, upper right and upper left go.
  void DrawSprite(const Sprite& sprite, const std::array<Vec2, 4>& corners, Color color = {});
  // Draws a part of the sprite so that it fills `box`. `part` runs from (0, 0) at the sprite's lower left to (1, 1).
  void DrawPart(const Sprite& sprite, const Box& box, const Box& part, Color color = {});
  // Draws a nine-slice. `unitsPerPixel` scales the borders. If the box is too small for them, they shrink further.
  void DrawSliced(const Sprite& sprite, const Box& box, float unitsPerPixel = 1, Color color = {});
  // Repeats the sprite, starting at the lower left of the box. `scroll` moves the pattern; 1 is the size of a tile.
  void DrawTiled(const Sprite& sprite, const Box& box, Vec2 tileSize, Vec2 scroll = {}, Color color = {});
  void Fill(const Box& box, Color color = {});

  // These three draw plain colours if `texture` is null. The four corners of a quad must go round it. In a mesh, three
  // indices make a triangle.
  void DrawQuad(const Texture* texture, const std::array<Vertex, 4>& corners);
  void DrawQuads(const Texture* texture, std::span<const Vertex> fourEach);
  void DrawMesh(const Texture* texture, std::span<const Vertex> vertices, std::span<const uint16_t> indices);

  // Replaces the object's space, in which positions are given. Pass `Transform()` to draw in world coordinates.
  void SetTransform(const Transform& toWorld);
  // Replaces the drawable's own colour. The alpha of groups above still applies.
  void SetTint(Color color);
  void SetBlend(BlendMode mode) { blend = mode; }
  // Returns how many pixels of the picture one unit of the current space covers.
  float PixelsPerUnit() const;

  // From here on, the functions are for the engine only. SetView sets the camera's view, and Begin prepares for the
  // next drawable.
  void SetView(const Transform& worldToPixels) { view = worldToPixels; }
  void Begin(const Drawable& drawable, float inheritedAlpha);
  // `depth` is the drawable's depth for the occlusion. `clip` is in pixels of the picture.
  void SetTask(Task what, uint32_t depth, const Box& clip);
  Task GetTask() const { return task; }
  Renderer& GetRenderer() const { return renderer; }
  // Converts a box from the current space to pixels of the picture. If the result is rotated, returns the unrotated box
  // around it.
  Box PixelBox(const Box& box) const { return toPixels.Bounds(box); }
  // While this is on, everything that is drawn erases from the renderer's current layer.
  void SetErasing(bool on) { erasing = on; }

 private:
  void AddQuad(const Sprite* sprite, const std::array<Vec2, 4>& corners, const Box& part, Color color);
  void AddLargeQuad(const Sprite* sprite, const std::array<Vec2, 4>& pixels, const Box& part, const GpuVertex& shade);
  // Selects the texture for the next triangles. Returns false if they aren't to be drawn, because the task isn't Draw.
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
