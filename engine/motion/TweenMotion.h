#pragma once

#include <functional>
#include <optional>

#include "engine/motion/Tween.h"

// The value that a tween changes, and its way from the start to the end. Private to this folder.
class TweenMotion {
 public:
  // `get` returns a float, Vec2, Vec3 or Color, and `set` takes the same type.
  template <class Get, class Set>
  TweenMotion(Get get, Set set, TweenValue to) : get(std::move(get)), to(to) {
    using T = decltype(get());
    parts = sizeof(T) / sizeof(float);  // NOLINT(bugprone-sizeof-expression): T may be one float
    this->set = [set = std::move(set)](const TweenValue& value) {
      if constexpr (std::is_same_v<T, float>) {
        set(value.xyz.x);
      } else if constexpr (std::is_same_v<T, Vec2>) {
        set(value.xyz.XY());
      } else if constexpr (std::is_same_v<T, Vec3>) {
        set(value.xyz);
      } else {
        set(Color{value.xyz.x, value.xyz.y, value.xyz.z, value.w});
      }
    };
  }

  void From(std::optional<TweenValue> value);
  // Reads the present value, and calculates the start and end from it.
  void ReadStart();
  float Distance() const;
  // Sets the value after this share of the way, from 0 to 1. With Loop::Add, `rounds` is the number of loops before,
  // and the value moves on by the whole way for each of them.
  void Show(float share, int rounds = 0) const;
  void TakeBack() const { set(before); }

  bool relative = false;
  // True if the numbers are degrees and the tween turns the shortest way.
  bool turns = false;
  // Returns what is added to the straight way, for example the arcs of a jump.
  std::function<Vec3(float share)> detour;

 private:
  std::function<TweenValue()> get;
  std::function<void(const TweenValue&)> set;
  int parts = 1;
  std::optional<TweenValue> from;
  TweenValue to;

  TweenValue before;
  TweenValue start;
  TweenValue end;
};
