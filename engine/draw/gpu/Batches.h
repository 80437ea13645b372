#pragma once

#include <cstdint>
#include <span>
#include <vector>

#include "engine/math/Box.h"

// Collects the triangles that wait to be drawn. A run is a series of triangles with the same texture and the same
// Renderer::Mix. A batch is one draw call. A run joins an earlier batch of its kind if it doesn't overlap anything that
// was added since. So a column of buttons with icons and labels costs three draw calls, not three for each button.
class Batches {
 public:
  // What all triangles in one draw call must have in common.
  struct Kind {
    unsigned texture = 0;
    int mix = 0;
    bool hasLooks = false;

    bool operator==(const Kind&) const = default;
  };

  struct Batch {
    Kind kind;
    std::vector<uint16_t> indices;
    // The box around each run in the batch.
    std::vector<Box> covered;
  };

  void Add(const Kind& kind, std::span<const uint16_t> indices, const Box& bounds);
  // The batches in the order in which they must be drawn.
  std::span<const Batch> All() const { return {batches.data(), used}; }
  // Keeps the memory, so that the next frame need not allocate any.
  void Clear() { used = 0; }

 private:
  Batch& BatchFor(const Kind& kind, const Box& bounds);

  std::vector<Batch> batches;
  size_t used = 0;
};
