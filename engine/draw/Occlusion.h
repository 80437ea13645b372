#pragma once

#include <array>
#include <cstdint>
#include <span>
#include <vector>

#include "engine/math/Transform.h"

class SpriteCells;

// Knows for each tile of the picture how far in front it is covered by something opaque. Large sprites are first all
// shown to Cover, and then drawn only in the tiles where they show something and nothing hides them.
class Occlusion {
 public:
  // A sprite or a part of one, or a plain colour, as it lies in the picture.
  struct Patch {
    // From (0, 0) to (1, 1) over the patch, to pixels.
    Transform toPixels;
    // None: unknown throughout, unless it is plain.
    const SpriteCells* cells = nullptr;
    bool isPlain = false;
    // In shares of the sprite.
    Box part{{0, 0}, {1, 1}};
  };

  void Begin(Vec2 pictureSize);
  // Whether so many pixels are worth the reckoning.
  bool IsLarge(const Box& pixels) const;

  // `depth` grows towards the viewer, from 1.
  void Cover(const Patch& patch, const Box& clip, uint32_t depth);
  bool IsHidden(const Box& pixels, uint32_t depth) const;
  // Boxes of whole pixels that do not overlap and hold all that is seen of the patch. Good until the next call.
  std::span<const Box> Seen(const Patch& patch, const Box& clip, uint32_t depth);

 private:
  static constexpr int kTiles = 64;

  // The tiles that a box touches; the ends are not among them.
  struct Range {
    int left;
    int bottom;
    int right;
    int top;
  };

  Range RangeOf(const Box& pixels) const;
  Box TileBox(int column, int row) const;
  void AddSeenRun(const Box& run);

  Vec2 size;
  Vec2 tile;
  std::array<std::array<uint32_t, kTiles>, kTiles> covered{};
  std::vector<Box> seen;
};
