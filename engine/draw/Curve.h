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

// A value over time, through keys. In content it is one of:
//
//   [[0, 0], [0.5, 1.2, "outQuad"], [1, 1, [0, 0]]]     time, value, and the ease of the way to it or [in, out]
//   tangents { "keys": [..], "before": "mirror", "after": "loop" } "outBack"     from (0, 0) to (1, 1) "board/fall" the
//   file content/curves/board/fall.json 0.5           the same at all times
class Curve {
 public:
  // What lies beyond the first or the last key.
  NAMED_ENUM_IN_CLASS(End, Hold, Loop, Mirror);

  struct Tangents {
    float in = 0;
    float out = 0;
  };
  struct Key {
    float time = 0;
    float value = 0;
    // Of the way to this key; it counts where neither this key nor the one before has tangents.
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

  // Keys stay in the order of their times; these two give the key's index. Two at one time make a jump.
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
