#include "engine/draw/gpu/Batches.h"

#include <algorithm>

namespace {

// The maximum number of earlier runs that a new run is compared with. Otherwise a frame with many different runs would
// take too long.
constexpr size_t kMaxRunsPassed = 256;

}  // namespace

void Batches::Add(const Kind& kind, std::span<const uint16_t> indices, const Box& bounds) {
  Batch& batch = BatchFor(kind, bounds);
  batch.indices.insert(batch.indices.end(), indices.begin(), indices.end());
  batch.covered.push_back(bounds);
}

// Returns the earliest batch that the run may join, or a new one. The earlier a run is drawn, the earlier the runs that
// lie on top of it can be drawn too.
Batches::Batch& Batches::BatchFor(const Kind& kind, const Box& bounds) {
  Batch* earliest = nullptr;
  size_t passed = 0;
  for (size_t i = used; i-- > 0;) {
    Batch& batch = batches[i];
    if (batch.kind == kind) earliest = &batch;
    passed += batch.covered.size();
    if (passed > kMaxRunsPassed) break;
    if (std::ranges::any_of(batch.covered, [&](const Box& box) { return box.Overlaps(bounds); })) break;
  }
  if (earliest) return *earliest;
  if (used == batches.size()) batches.emplace_back();
  Batch& batch = batches[used++];
  batch.kind = kind;
  batch.indices.clear();
  batch.covered.clear();
  return batch;
}
