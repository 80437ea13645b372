#pragma once

#include <initializer_list>
#include <optional>
#include <vector>

#include "engine/objects/Enum.h"
#include "engine/time/Ease.h"

class AssetKind;
class Reading;
namespace Json {
class Node;
}

// A value that changes over time. Keys give it at certain times, and between them it is interpolated. In content a
// curve is one of:
//
//   0.5              the same value at all times
//   "outBack"        an ease that leads from (0, 0) to (1, 1)
//   "board/fall"     the curve in content/curves/board/fall.json
//   [[0, 0], [0.5, 1.2, "outQuad"], [1, 1, [0, 0]]]
//                    keys: time and value, then the ease from the key before, or the tangents [in, out]
//   { "keys": [..], "before": "mirror", "after": "loop" }
//                    keys, and what the curve does before the first and after the last one
class Curve {
 public:
  // What the curve does before its first and after its last key: hold that key's value, repeat, or run back and forth.
  NAMED_ENUM_IN_CLASS(End, Hold, Loop, Mirror);

  struct Tangents {
    float in = 0;
    float out = 0;
  };
  struct Key {
    float time = 0;
    float value = 0;
    // The ease from the key before to this one. Ignored if either of the two has tangents.
    Ease ease = Ease::Linear;
    std::optional<Tangents> tangents;
  };

  static const AssetKind kAsset;

  // An empty curve is 0 at all times.
  Curve() = default;
  Curve(std::initializer_list<Key> keys);
  explicit Curve(Ease ease) : Curve({{0, 0}, {1, 1, ease}}) {}
  static Curve Constant(float value) { return {Key{0, value}}; }
  static Curve Line(float fromTime, float from, float toTime, float to) { return {{fromTime, from}, {toTime, to}}; }

  float At(float time) const;

  bool IsEmpty() const { return keys.empty(); }
  int Count() const { return int(keys.size()); }
  const Key& operator[](int index) const { return keys[index]; }
  const std::vector<Key>& Keys() const { return keys; }
  float StartTime() const { return keys.empty() ? 0 : keys.front().time; }
  float EndTime() const { return keys.empty() ? 0 : keys.back().time; }

  // These two keep the keys sorted by time, and return the new index of the key. Two keys with the same time make the
  // value jump.
  int Add(Key key);
  int Move(int index, Key key);
  void Remove(int index);
  void SetEnds(End before, End after);

  void Read(const Json::Node& node, Reading& reading);
  Json::Node Write() const;

 private:
  void ReadNamed(const Json::Node& node, Reading& reading);
  void ReadKeys(const Json::Node& node, Reading& reading);

  std::vector<Key> keys;
  End before = End::Hold;
  End after = End::Hold;
};
