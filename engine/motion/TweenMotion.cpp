#include "engine/motion/TweenMotion.h"

namespace {

constexpr float kFullTurn = 360;
constexpr int kAxes = 3;

TweenValue Sum(const TweenValue& a, const TweenValue& b) { return {a.xyz + b.xyz, a.w + b.w}; }

}  // namespace

void TweenMotion::From(std::optional<TweenValue> value) {
  if (!value) {
    const TweenValue now = get();
    value = relative ? Sum(now, to) : to;
    to = now;
    relative = false;
  }
  from = value;
  set(*from);
}

void TweenMotion::ReadStart() {
  before = get();
  start = from.value_or(before);
  end = relative ? Sum(start, to) : to;
  if (!turns || relative) return;
  // To turn the shortest way, change the start and not the end: from 350 to 10 becomes from -10 to 10. So the target
  // ends at exactly the angle that was asked for.
  for (int axis = 0; axis < kAxes; ++axis) {
    start.xyz[axis] = end.xyz[axis] - std::remainder(end.xyz[axis] - start.xyz[axis], kFullTurn);
  }
}

float TweenMotion::Distance() const {
  Vec3 way = end.xyz - start.xyz;
  for (int axis = parts; axis < kAxes; ++axis) way[axis] = 0;
  return std::hypot(way.Length(), parts > kAxes ? end.w - start.w : 0);
}

void TweenMotion::Show(float share, int rounds) const {
  const float done = share + float(rounds);
  TweenValue value = done == 1 ? end : TweenValue(Lerp(start.xyz, end.xyz, done), Lerp(start.w, end.w, done));
  if (detour) value.xyz += detour(share);
  set(value);
}
