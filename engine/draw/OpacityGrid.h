#pragma once

#include <cstdint>
#include <memory>
#include <string_view>
#include <vector>

#include "engine/math/Box.h"

// Where a sprite is clear and where it is opaque, on a coarse grid. The content road finds that out.
class OpacityGrid {
 public:
  enum class Kind { Clear, Mixed, Opaque };

  // Rows from the top, parted by "/", of "." (clear), "+" and "#" (opaque). None for an empty or crooked text.
  static std::shared_ptr<const OpacityGrid> Read(std::string_view text);

  // Of all cells that this part touches; it is in shares of the sprite from its lower left.
  Kind KindOf(const Box& part) const;

 private:
  // A bit for each cell.
  struct Row {
    uint64_t shown = 0;
    uint64_t opaque = 0;
  };

  int columns = 0;
  // From the bottom.
  std::vector<Row> rows;
};
