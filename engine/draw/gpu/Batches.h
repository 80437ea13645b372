#pragma once

#include <cstdint>
#include <span>
#include <vector>

#include "engine/math/Box.h"

// Runs of triangles that wait to be drawn. A run joins an earlier batch of its kind when nothing that came in between
// lies under it, so a column of buttons with icons and labels costs three draw calls, not three for each button.
class Batches {
 public:
  // What must be equal within one draw call.
  struct Kind {
    unsigned texture = 0;
    int mix = 0;
    bool hasLooks = false;

    bool operator==(const Kind&) const = default;
  };

  struct Batch {
    Kind kind;
    std::vector<uint16_t> indices;
    // One for each run.
    std::vector<Box> covered;
  };

  void Add(const Kind& kind, std::span<const uint16_t> indices, const Box& bounds);
  // In the order of drawing.
  std::span<const Batch> All() const { return {batches.data(), used}; }
  // Keeps the memory, so a frame like the last one allocates nothing.
  void Clear() { used = 0; }

 private:
  Batch& BatchFor(const Kind& kind, const Box& bounds);

  std::vector<Batch> batches;
  size_t used = 0;
};
