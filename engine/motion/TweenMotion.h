#pragma once

#include <functional>
#include <optional>

#include "engine/motion/Tween.h"

// The value that a tween changes, and its way from start to end. Private to this folder.
class TweenMotion {
 public:
  // `get` gives a float, Vec2, Vec3 or Color, and `set` takes the same.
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
  // Fixes start and end by the value as it is now.
  void Aim();
  float Distance() const;
  // `rounds` is how often the whole way has been gone before.
  void Show(float share, int rounds = 0) const;
  void TakeBack() const { set(before); }

  bool relative = false;
  // The numbers are degrees, and go the shortest way.
  bool turns = false;
  // Added to the straight way.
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
