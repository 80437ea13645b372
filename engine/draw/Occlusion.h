#pragma once

#include <array>
#include <cstdint>
#include <span>
#include <vector>

#include "engine/math/Transform.h"

class OpacityGrid;

// Finds out which parts of a picture are hidden behind something opaque, so that they needn't be drawn. The picture is
// divided into tiles. For each tile, this class knows the depth of the frontmost opaque thing that covers it
// completely. For each picture, call Begin, then Cover for everything opaque, then EndCovering. After that, Seen
// returns where a large sprite must be drawn.
class Occlusion {
 public:
  // A sprite, a part of a sprite or a plain colour, at its place in the picture.
  struct Patch {
    // Converts points of the patch, which run from (0, 0) to (1, 1), to pixels.
    Transform toPixels;
    // Where the sprite is clear or opaque. If null, this is unknown, unless the patch is a plain colour.
    const OpacityGrid* opacityGrid = nullptr;
    bool isPlain = false;
    // The part of the sprite that the patch shows, from (0, 0) at the sprite's lower left to (1, 1).
    Box part{{0, 0}, {1, 1}};
  };

  void Begin(Vec2 pictureSize);
  // Whether something of this size is large enough to be drawn tile by tile.
  bool IsLarge(const Box& pixels) const;

  // Notes which tiles the patch hides. `depth` starts at 1 and grows towards the viewer.
  void Cover(const Patch& patch, const Box& clip, uint32_t depth);
  // For small opaque things that hide a tile only together with their neighbours, such as the squares of a board.
  // `pixels` is the box that one of them fills completely. EndCovering finds out which tiles they hide.
  void CoverTogether(const Box& pixels, uint32_t depth);
  void EndCovering();
  bool IsHidden(const Box& pixels, uint32_t depth) const;
  // Returns the parts of the picture in which the patch can be seen, as boxes of whole pixels that don't overlap. Valid
  // until the next call.
  std::span<const Box> Seen(const Patch& patch, const Box& clip, uint32_t depth);

 private:
  static constexpr int kTiles = 64;

  // The tiles that a box touches. `right` and `top` are one past the last tile.
  struct Range {
    int left;
    int bottom;
    int right;
    int top;
  };

  // A box from CoverTogether, in whole pixels.
  struct Slab {
    Box box;
    uint32_t depth;
  };
  using Depths = std::array<std::array<uint32_t, kTiles>, kTiles>;

  void JoinSlabs();
  Range RangeOf(const Box& pixels) const;
  Box TileBox(int column, int row) const;
  void AddSeenRun(const Box& run);

  Vec2 size;
  Vec2 tile;
  Depths covered{};
  std::vector<Slab> slabs;
  // Has an entry for each row of pixels. In it, a bit is set for each column of tiles that a slab covers over its full
  // width.
  std::vector<uint64_t> lines;
  std::vector<Box> seen;
};
