#pragma once

#include <vector>

// Where the lines of a List lie along it. One that has not been measured counts as long as the first that was.
class ListLines {
 public:
  int Count() const { return int(lengths.size()); }
  // Lines come or go at the end, or at the front.
  void Resize(int count, bool atFront = false);
  void Clear();
  void SetGaps(float before, float between, float after);
  // False when that changes nothing.
  bool SetLength(int line, float length);
  bool HasMeasure() const { return estimate > 0; }

  float Start(int line) const;
  float Length(int line) const;
  float Total() const;
  // The last line that starts at or before the offset, else the first.
  int LineAt(float offset) const;

 private:
  static constexpr float kUnknown = -1;

  const std::vector<float>& Starts() const;

  std::vector<float> lengths;
  float estimate = kUnknown;
  float lead = 0;
  float gap = 0;
  float tail = 0;
  // Empty while it has to be added up anew.
  mutable std::vector<float> starts;
};
