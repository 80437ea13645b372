#pragma once

#include <cstdint>

#include "engine/files/Picture.h"
#include "engine/math/Box.h"

// A corner as the graphics card takes it: in pixels, with a premultiplied colour. With `color.a` 0 it adds light.
struct GpuVertex {
  Vec2 position;
  Vec2 uv;
  Pixel color;
  uint8_t grey = 0;
  uint8_t flash = 0;
  uint8_t opacity = 0;
  uint8_t padding = 0;
};

// One of the two programs that draw everything. It lives as long as the graphics context.
class Shader {
 public:
  // Without a graphics card every pixel's arithmetic counts, so grey and flash are worked out only where needed.
  enum Kind { Plain, WithLooks };

  explicit Shader(Kind kind);

  bool IsGood() const { return good; }
  // `area`: the pixels that the present target shows.
  void Draw(const Box& area, const GpuVertex* vertices, const uint16_t* indices, int indexCount) const;

 private:
  unsigned program;
  int placement;
  bool good;
};
