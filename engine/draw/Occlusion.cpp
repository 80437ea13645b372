/*
 * Keeps a grid of at most 64 by 64 tiles with the depth of the frontmost opaque cover of each, and
 * answers from it what can still be seen. Cover writes single patches into the grid directly,
 * while CoverTogether only collects boxes, which EndCovering joins and merges into the same grid.
 * Until EndCovering has run, IsHidden and Seen therefore know nothing of those boxes. A depth of 0
 * means that nothing covers the tile, and depths in the grid only rise until Begin clears it.
 */
#include "engine/draw/Occlusion.h"

#include <functional>
#include <numeric>
#include <tuple>

#include "engine/draw/OpacityGrid.h"

namespace {

// In a picture of 1920 by 1080 pixels this is about 4147 pixels, so a box of 64 by 64 just misses
// it and one of 65 by 64 passes.
constexpr float kLargeShareOfPicture = 0.002f;
// CoverTogether ignores boxes that fill a greater share of the picture than this. Several boxes together only hide
// what lies behind the rearmost of them, so a backdrop among them would spoil the result.
constexpr float kMaxShareTogether = 0.01f;
// Tolerance for rounding errors. Otherwise a patch that ends exactly at the picture's edge might not cover the tiles
// there.
constexpr float kSlackPixels = 0.25f;

// Finds out whether a patch is clear, opaque or mixed within a box of the picture.
class PatchProbe {
 public:
  // Keeps a reference, so the patch must outlive the probe.
  explicit PatchProbe(const Occlusion::Patch& patch) : patch(patch), toPatch(patch.toPixels.Inverse()) {}

  OpacityGrid::Kind KindUnder(const Box& pixels) const {
    const Vec2 half = pixels.Size() / 2 - Vec2(kSlackPixels, kSlackPixels);
    // Half the size of the upright box, in patch space, around the converted pixels. For a rotated
    // patch this takes in more than the pixels do, which can turn Opaque or Clear into Mixed, but
    // not the reverse.
    const Vec2 reach(std::abs(toPatch.x.x) * half.x + std::abs(toPatch.y.x) * half.y,
                     std::abs(toPatch.x.y) * half.x + std::abs(toPatch.y.y) * half.y);
    const Box under = Box::Around(toPatch.Flat(pixels.Center()), reach * 2);
    const Box inside = under.CutTo({{0, 0}, {1, 1}});
    // An inside-out box means that the two don't meet.
    if (inside.min.x > inside.max.x || inside.min.y > inside.max.y) return OpacityGrid::Kind::Clear;
    const OpacityGrid::Kind kind = KindOf(inside);
    // Where the box sticks out of the patch, the patch can't hide all of it, even if the part
    // inside is opaque.
    return kind == OpacityGrid::Kind::Opaque && inside != under ? OpacityGrid::Kind::Mixed : kind;
  }

 private:
  OpacityGrid::Kind KindOf(const Box& inside) const {
    if (!patch.opacityGrid) return patch.isPlain ? OpacityGrid::Kind::Opaque : OpacityGrid::Kind::Mixed;
    // Including puts the corners in order if the part is mirrored, with its min beyond its max.
    const Vec2 from = patch.part.min + inside.min * patch.part.Size();
    return patch.opacityGrid->KindOf(Box{from, from}.Including(patch.part.min + inside.max * patch.part.Size()));
  }

  const Occlusion::Patch& patch;
  Transform toPatch;
};

Box PixelsOf(const Occlusion::Patch& patch, const Box& clip) {
  return patch.toPixels.Bounds({{0, 0}, {1, 1}}).CutTo(clip);
}

}  // namespace

void Occlusion::Begin(Vec2 pictureSize) {
  size = pictureSize;
  // Whole pixels, rounded up, so that 64 tiles reach across the picture: 1920 by 1080 gives tiles
  // of 30 by 17.
  tile = {std::max(1.0f, std::ceil(size.x / kTiles)), std::max(1.0f, std::ceil(size.y / kTiles))};
  covered = {};
  slabs.clear();
}

bool Occlusion::IsLarge(const Box& pixels) const {
  return !pixels.IsEmpty() && pixels.Width() * pixels.Height() >= kLargeShareOfPicture * size.x * size.y;
}

void Occlusion::Cover(const Patch& patch, const Box& clip, uint32_t depth) {
  if (!patch.opacityGrid && !patch.isPlain) return;
  const PatchProbe probe(patch);
  const Box room = clip.Grown(kSlackPixels);
  const Range range = RangeOf(PixelsOf(patch, clip));
  for (int row = range.bottom; row < range.top; ++row) {
    for (int column = range.left; column < range.right; ++column) {
      // Keeps the frontmost cover, so patches may come in any order.
      if (covered[row][column] >= depth) continue;
      const Box box = TileBox(column, row);
      if (box.CutTo(room) == box && probe.KindUnder(box) == OpacityGrid::Kind::Opaque) covered[row][column] = depth;
    }
  }
}

void Occlusion::CoverTogether(const Box& pixels, uint32_t depth) {
  // Neighbours that share an edge at 100.4 both round it to 100, so no seam opens between them.
  const auto rounded = [](Vec2 point) { return Vec2(std::round(point.x), std::round(point.y)); };
  const Box box = Box{rounded(pixels.min), rounded(pixels.max)}.CutTo({{}, size});
  if (box.Width() * box.Height() >= kMaxShareTogether * size.x * size.y) return;
  if (box.Width() >= tile.x && box.Height() >= tile.y) slabs.push_back({box, depth});
}

void Occlusion::EndCovering() {
  if (slabs.empty()) return;
  JoinSlabs();
  lines.assign(size_t(size.y), 0);
  Depths rearmost;
  for (auto& row : rearmost) row.fill(UINT32_MAX);
  for (const auto& [box, depth] : slabs) {
    const Range range = RangeOf(box);
    uint64_t spanned = 0;
    for (int column = range.left; column < range.right; ++column) {
      // A column counts only if the slab spans its full width. The slab's top and bottom may lie
      // anywhere within a tile.
      if (TileBox(column, 0).min.x < box.min.x || TileBox(column, 0).max.x > box.max.x) continue;
      spanned |= uint64_t(1) << column;
      for (int row = range.bottom; row < range.top; ++row)
        rearmost[row][column] = std::min(rearmost[row][column], depth);
    }
    for (int line = int(box.min.y); line < int(box.max.y); ++line) lines[line] |= spanned;
  }
  const Range all = RangeOf({{}, size});
  for (int row = 0; row < all.top; ++row) {
    const Box box = TileBox(0, row);
    // A column's bit survives only if slabs span it in each pixel row of the tile.
    const uint64_t whole =
        std::accumulate(lines.begin() + int(box.min.y), lines.begin() + int(box.max.y), UINT64_MAX, std::bit_and());
    for (int column = 0; column < all.right; ++column) {
      // With tiles 17 pixels high, slabs over pixel rows 0 to 24 and 25 to 49 together fill tile
      // row 1, which is 17 to 33. If their depths are 3 and 5, the tile gets 3, as something at
      // depth 4 would still show in front of the first slab.
      if (whole >> column & 1) covered[row][column] = std::max(covered[row][column], rearmost[row][column]);
    }
  }
}

// Joins slabs that touch side by side and have the same top and bottom.
void Occlusion::JoinSlabs() {
  // Puts boxes with the same top and bottom next to each other, from left to right, so that one
  // pass joins them. Squares over 0 to 40 and 40 to 80 don't span a tile from 30 to 60 on their
  // own, but do once joined. Needs at least one slab.
  std::ranges::sort(slabs, {},
                    [](const Slab& slab) { return std::tuple(slab.box.min.y, slab.box.max.y, slab.box.min.x); });
  size_t last = 0;
  for (const Slab& next : std::span(slabs).subspan(1)) {
    Slab& run = slabs[last];
    if (run.box.min.y == next.box.min.y && run.box.max.y == next.box.max.y && next.box.min.x <= run.box.max.x) {
      run = {run.box.Including(next.box.max), std::min(run.depth, next.depth)};
    } else {
      // Never runs ahead of the slab being read, so it overwrites none that is still to come.
      slabs[++last] = next;
    }
  }
  slabs.resize(last + 1);
}

bool Occlusion::IsHidden(const Box& pixels, uint32_t depth) const {
  const Range range = RangeOf(pixels);
  for (int row = range.bottom; row < range.top; ++row) {
    for (int column = range.left; column < range.right; ++column) {
      // Something at the same depth doesn't count as in front, so a thing can't hide itself.
      if (covered[row][column] <= depth) return false;
    }
  }
  // A box without tiles, such as an empty one, isn't reported as hidden.
  return range.left < range.right && range.bottom < range.top;
}

std::span<const Box> Occlusion::Seen(const Patch& patch, const Box& clip, uint32_t depth) {
  seen.clear();
  const PatchProbe probe(patch);
  const Range range = RangeOf(PixelsOf(patch, clip));
  for (int row = range.bottom; row < range.top; ++row) {
    const auto shows = [&](int column) {
      return covered[row][column] <= depth && probe.KindUnder(TileBox(column, row)) != OpacityGrid::Kind::Clear;
    };
    for (int column = range.left; column < range.right; ++column) {
      const int first = column;
      while (column < range.right && shows(column)) ++column;
      // The loop's own step then skips the tile that ended the run, which is known not to show.
      if (column > first) AddSeenRun({TileBox(first, row).min, TileBox(column - 1, row).max});
    }
  }
  return seen;
}

Occlusion::Range Occlusion::RangeOf(const Box& pixels) const {
  const Box box = pixels.CutTo({{}, size});
  // Written with `!`, so that a box with NaN has no tiles either.
  if (!(box.min.x < box.max.x && box.min.y < box.max.y)) return {};
  // The cut above rules out negative values, so `int` rounds down. With tiles 30 wide, a box from
  // 45 to 91 gives 1 and 4, which means columns 1, 2 and 3.
  return {int(box.min.x / tile.x), int(box.min.y / tile.y), int(std::ceil(box.max.x / tile.x)),
          int(std::ceil(box.max.y / tile.y))};
}

Box Occlusion::TileBox(int column, int row) const {
  const Vec2 corner = Vec2(float(column), float(row)) * tile;
  // Tiles at the upper and right edges may be smaller: in a picture 1080 high, row 63 runs only
  // from 1071 to 1080.
  return Box{corner, corner + tile}.CutTo({{}, size});
}

// Adds a box of tiles that lie side by side. If there is a box of the same width right below, makes that one higher
// instead.
void Occlusion::AddSeenRun(const Box& run) {
  // Exact comparison works because tiles measure whole pixels. The search starts at the back,
  // where the latest rows are.
  const auto below = std::ranges::find_if(seen.rbegin(), seen.rend(), [&](const Box& box) {
    return box.max.y == run.min.y && box.min.x == run.min.x && box.max.x == run.max.x;
  });
  if (below == seen.rend()) return seen.push_back(run);
  below->max.y = run.max.y;
}
