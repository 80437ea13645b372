#pragma once

#include <array>
#include <cstdint>
#include <span>
#include <vector>

#include "engine/math/Transform.h"

class OpacityGrid;

// Knows for each tile of the picture how far in front it is covered by something opaque. Large sprites are first all
// shown to Cover, and then drawn only in the tiles where they show something and nothing hides them.
class Occlusion {
 public:
  // A sprite or a part of one, or a plain colour, as it lies in the picture.
  struct Patch {
    // From (0, 0) to (1, 1) over the patch, to pixels.
    Transform toPixels;
    // None: unknown throughout, unless it is plain.
    const OpacityGrid* opacityGrid = nullptr;
    bool isPlain = false;
    // In shares of the sprite.
    Box part{{0, 0}, {1, 1}};
  };

  void Begin(Vec2 pictureSize);
  // Whether so many pixels are worth the reckoning.
  bool IsLarge(const Box& pixels) const;

  // `depth` grows towards the viewer, from 1.
  void Cover(const Patch& patch, const Box& clip, uint32_t depth);
  // For small upright things that are opaque throughout: they hide what lies behind them together, as the squares of a
  // board do. They count from EndCovering on.
  void CoverInCompany(const Box& pixels, uint32_t depth);
  void EndCovering();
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

  // In whole pixels.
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
  // For each row of pixels, a bit for each tile whose whole width a slab covers there.
  std::vector<uint64_t> lines;
  std::vector<Box> seen;
};
