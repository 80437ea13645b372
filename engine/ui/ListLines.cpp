/*
 * Keeps one length per line, and works out where the lines start only when that is needed. A
 * change to the count, the gaps or a length drops the cached starts, and Starts builds them again
 * in one pass for Start, Total and LineAt. Line numbers passed in must be below Count.
 */
#include "engine/ui/ListLines.h"

#include <algorithm>
#include <cmath>

namespace {

// A smaller difference is only a rounding error.
constexpr float kMinChange = 0.01f;
// The minimum length of a line. If lines could have length 0, there would be no end of lines in view.
constexpr float kShortest = 1;

}  // namespace

void ListLines::Resize(int count, bool atFront) {
  // Reversed, the front is the end: {10, 20} resized to 3 becomes {-1, 10, 20}.
  if (atFront) std::ranges::reverse(lengths);
  lengths.resize(count, kUnknown);
  if (atFront) std::ranges::reverse(lengths);
  starts.clear();
}

void ListLines::Clear() {
  Resize(0);
  estimate = kUnknown;
}

void ListLines::SetGaps(float before, float between, float after) {
  lead = before;
  gap = between;
  tail = after;
  starts.clear();
}

bool ListLines::SetLength(int line, float length) {
  length = std::max(length, kShortest);
  // Must come before the estimate is set, or the first measured length would equal Length and
  // count as no change.
  const bool changes = std::abs(length - Length(line)) > kMinChange;
  if (estimate <= 0) estimate = length;
  if (changes) starts.clear();
  if (changes || lengths[line] == kUnknown) lengths[line] = length;
  return changes;
}

float ListLines::Start(int line) const { return Starts()[line]; }

float ListLines::Length(int line) const { return lengths[line] == kUnknown ? std::max(estimate, 0.0f) : lengths[line]; }

float ListLines::Total() const { return lengths.empty() ? 0 : Start(Count() - 1) + Length(Count() - 1) + tail; }

int ListLines::LineAt(float offset) const {
  return std::max(int(std::ranges::upper_bound(Starts(), offset) - Starts().begin()) - 1, 0);
}

const std::vector<float>& ListLines::Starts() const {
  if (!starts.empty()) return starts;
  // A double, so that rounding errors don't add up over many lines.
  double start = lead;
  for (int line = 0; line < Count(); ++line) {
    starts.push_back(float(start));
    start += Length(line) + gap;
  }
  return starts;
}
