#pragma once

#include <cstdint>
#include <memory>
#include <string_view>
#include <vector>

#include "engine/math/Box.h"

// Tells on a coarse grid where a sprite is clear (fully transparent) and where it is opaque. tools/build-content
// calculates the grid.
class OpacityGrid {
 public:
  enum class Kind { Clear, Mixed, Opaque };

  // Reads rows of letters, from top to bottom and separated by "/". "." is clear, "#" opaque and "+" mixed. Returns
  // null if the text is empty or malformed.
  static std::shared_ptr<const OpacityGrid> Read(std::string_view text);

  // Returns Clear or Opaque if all cells that `part` touches are so, and Mixed otherwise. `part` runs from (0, 0) at
  // the sprite's lower left to (1, 1).
  Kind KindOf(const Box& part) const;

 private:
  // Has one bit for each cell of the row.
  struct Row {
    uint64_t shown = 0;
    uint64_t opaque = 0;
  };

  int columns = 0;
  // From bottom to top.
  std::vector<Row> rows;
};
