#include "engine/math/Transform.h"

namespace {

Vec3 Cross(Vec3 a, Vec3 b) { return {a.y * b.z - a.z * b.y, a.z * b.x - a.x * b.z, a.x * b.y - a.y * b.x}; }

Vec3 Reciprocal(Vec3 axis) {
  const float square = axis.Dot(axis);
  return square > 0 ? axis / square : Vec3();
}

Transform FromRows(Vec3 first, Vec3 second, Vec3 third) {
  return {{first.x, second.x, third.x}, {first.y, second.y, third.y}, {first.z, second.z, third.z}, {}};
}

}  // namespace

Transform Transform::Of(Vec3 position, Vec3 angles, Vec3 scale) {
  const Vec2 roll = angles.z == 0 ? Vec2(1, 0) : Vec2::OfAngle(angles.z);
  Transform result{Vec3(roll.x, roll.y) * scale.x, Vec3(-roll.y, roll.x) * scale.y, {0, 0, scale.z}, {}};
  if (angles.x != 0) {
    const Vec2 pitch = Vec2::OfAngle(angles.x);
    result = Transform{{1, 0, 0}, {0, pitch.x, pitch.y}, {0, -pitch.y, pitch.x}, {}} * result;
  }
  if (angles.y != 0) {
    const Vec2 yaw = Vec2::OfAngle(angles.y);
    result = Transform{{yaw.x, 0, -yaw.y}, {0, 1, 0}, {yaw.y, 0, yaw.x}, {}} * result;
  }
  result.origin = position;
  return result;
}

Box Transform::Bounds(const Box& local) const {
  const Vec2 first = Flat(local.min);
  return Box{first, first}
      .Including(Flat({local.max.x, local.min.y}))
      .Including(Flat(local.max))
      .Including(Flat({local.min.x, local.max.y}));
}

Transform Transform::Inverse() const {
  const float volume = x.Dot(Cross(y, z));
  Transform result = std::isnormal(volume) ? FromRows(Cross(y, z) / volume, Cross(z, x) / volume, Cross(x, y) / volume)
                                           : FromRows(Reciprocal(x), Reciprocal(y), Reciprocal(z));
  result.origin = -result.Direction(origin);
  return result;
}
