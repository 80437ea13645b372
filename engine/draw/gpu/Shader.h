#pragma once

#include <cstdint>

#include "engine/files/Picture.h"
#include "engine/math/Box.h"

// A corner of a triangle, as the graphics card gets it. The position is in pixels, and the colour is premultiplied. If
// `color.a` is 0, the colour is added to what is there, like light.
struct GpuVertex {
  Vec2 position;
  Vec2 uv;
  Pixel color;
  uint8_t grey = 0;
  uint8_t flash = 0;
  uint8_t opacity = 0;
  uint8_t padding = 0;
};

// One of the two shader programs that draw everything. It lives as long as the graphics context.
class Shader {
 public:
  // Plain leaves out grey and flash. On a machine without a graphics card, that saves time for every pixel.
  enum Kind { Plain, WithLooks };

  explicit Shader(Kind kind);

  bool IsGood() const { return good; }
  // `area` is the part of the picture that the current target covers, in pixels.
  void Draw(const Box& area, const GpuVertex* vertices, const uint16_t* indices, int indexCount) const;

 private:
  unsigned program;
  int placement;
  bool good;
};
