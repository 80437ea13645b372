#pragma once

#include <functional>
#include <vector>

#include "engine/math/Vec.h"
#include "engine/objects/ValueForm.h"
#include "engine/time/Ease.h"

// In seconds. The lengths of frames don't add up exactly to the length of a clip. So whatever is due within kTimeSlack
// counts as due now.
inline constexpr float kTimeSlack = 1e-4f;
// The minimum length of a loop, in seconds.
inline constexpr float kShortestLoop = 0.01f;

// Reads a list such as [[0, 1], [0.5, 2, "outBack"]] and calls `each` for every key in it. A key has a time, a value,
// and perhaps an ease; without one it gets the ease `usual`. Faulty keys are reported and left out.
void ReadKeyframes(const Json::Node& list, Reading& reading, Ease usual,
                   const std::function<void(float time, const Json::Node& value, Ease ease)>& each);

// A value that changes over time, as in clips, skeletons and particles. Before the first key it has the first key's
// value, and after the last key the last one's.
template <class T>
struct Keyframes {
  struct Key {
    float time = 0;
    T value{};
    // How the value moves from the previous key to this one.
    Ease ease = Ease::Linear;
  };

  static Keyframes Read(const Json::Node& node, Reading& reading, Ease usual) {
    Keyframes read;
    ReadKeyframes(node, reading, usual, [&](float time, const Json::Node& value, Ease ease) {
      ReadValue(read.keys.emplace_back(Key{time, {}, ease}).value, value, reading);
    });
    return read;
  }

  bool IsEmpty() const { return keys.empty(); }
  float End() const { return keys.empty() ? 0 : keys.back().time; }

  // Returns the index of the last key that has been reached, or -1 before the first.
  int IndexAt(float time) const {
    int index = -1;
    while (index + 1 < int(keys.size()) && keys[index + 1].time <= time + kTimeSlack) ++index;
    return index;
  }

  // Returns the value at this time. There must be at least one key.
  T At(float time) const {
    const int index = IndexAt(time);
    if (index < 0) return keys.front().value;
    if (index + 1 == int(keys.size())) return keys.back().value;
    const Key& from = keys[index];
    const Key& to = keys[index + 1];
    return Lerp(from.value, to.value, Eased(to.ease, InverseLerp(from.time, to.time, time)));
  }

  std::vector<Key> keys;
};
