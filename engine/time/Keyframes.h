#pragma once

#include <functional>
#include <vector>

#include "engine/math/Vec.h"
#include "engine/objects/ValueForm.h"
#include "engine/time/Ease.h"

// Frames do not add up to a length exactly: what is due within this counts as due.
inline constexpr float kTimeSlack = 1e-4f;
inline constexpr float kShortestLoop = 0.01f;

// Walks [[time, value], [time, value, "ease"] ...]; a faulty key is complained of and left out.
void ReadKeyframes(const Json::Node& list, Reading& reading, Ease usual,
                   const std::function<void(float time, const Json::Node& value, Ease ease)>& each);

// A value over time, as clips, skeletons and bursts write it. Both ends are held.
template <class T>
struct Keyframes {
  struct Key {
    float time = 0;
    T value{};
    // Of the way to this key.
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

  // The last key that has been reached; -1 before the first.
  int IndexAt(float time) const {
    int index = -1;
    while (index + 1 < int(keys.size()) && keys[index + 1].time <= time + kTimeSlack) ++index;
    return index;
  }

  // There must be a key.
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
