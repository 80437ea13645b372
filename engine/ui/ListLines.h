#pragma once

#include <vector>

// Knows where each line of a List starts, and how long it is. A line that has not been measured yet counts as long as
// the first one that was.
class ListLines {
 public:
  int Count() const { return int(lengths.size()); }
  // Adds or removes lines at the end, or with `atFront` at the front.
  void Resize(int count, bool atFront = false);
  void Clear();
  void SetGaps(float before, float between, float after);
  // Returns false if the line has already counted as this long.
  bool SetLength(int line, float length);
  bool HasMeasure() const { return estimate > 0; }

  float Start(int line) const;
  float Length(int line) const;
  float Total() const;
  // Returns the last line that starts at or before the offset. If there is none, returns the first line.
  int LineAt(float offset) const;

 private:
  static constexpr float kUnknown = -1;

  const std::vector<float>& Starts() const;

  std::vector<float> lengths;
  float estimate = kUnknown;
  float lead = 0;
  float gap = 0;
  float tail = 0;
  // Where each line starts. Empty if this must be worked out again.
  mutable std::vector<float> starts;
};
