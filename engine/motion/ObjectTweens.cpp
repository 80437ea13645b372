// The functions of Tween that change an object's position, scale and angles.

#include "engine/draw/Spline.h"
#include "engine/motion/TweenParts.h"
#include "engine/objects/PerApp.h"
#include "engine/time/Random.h"

namespace {

enum Axis { kX, kY, kZ };

// A getter and setter of the same value, so that one function can serve positions, scales and
// angles. They must match, because the tween starts from what `get` returns and writes its results
// with `set`.
struct Place {
  Vec3 (GameObject::*get)() const;
  void (GameObject::*set)(Vec3);
};

constexpr Place kWorld{&GameObject::Position, &GameObject::SetPosition};
constexpr Place kLocal{&GameObject::LocalPosition, &GameObject::SetLocalPosition};
constexpr Place kScale{&GameObject::LocalScale, &GameObject::SetLocalScale};
constexpr Place kAngles{&GameObject::LocalAngles, &GameObject::SetLocalAngles};

constexpr float kHalfTurn = 180;
// With at least two swings, Shakes and Punches return at least one offset, so even a very short
// tween moves.
constexpr int kFewestSwings = 2;

// Random numbers for shakes only. If a shake used the game's shared ones, it would change what happens on the board.
struct Jitter {
  Random random{0};
};

PerApp<Jitter> jitter;

using Adjust = std::function<void(TweenMotion&)>;

Tween Whole(Handle target, Place place, Vec3 to, float seconds, const Adjust& adjust = {}) {
  return TweenPart<GameObject>(target, place.get, place.set, to, seconds, adjust);
}

Tween OneAxis(Handle target, Place place, Axis axis, float to, float seconds) {
  return TweenAxis(target, place.get, place.set, axis, to, seconds);
}

Tween FlatAngle(Handle target, float degrees, float seconds, const Adjust& adjust) {
  return TweenPart<GameObject>(target, &GameObject::LocalAngle, &GameObject::SetLocalAngle, degrees, seconds, adjust);
}

// From 350 to 10 degrees, this turns forward by 20 instead of back by 340.
void Shortest(TweenMotion& motion) { motion.turns = true; }
// The end value counts from the start value: 720 from an angle of 30 aims at 750, which is two
// whole turns.
void Relative(TweenMotion& motion) { motion.relative = true; }

// The tweened number is the distance travelled, from 0 to the length of the spline, and not the
// position itself. The object's own position is not read, so it jumps to the beginning of the
// spline when the movement starts.
Tween FollowWay(Handle target, Place place, Spline way, float seconds, std::optional<float> nose) {
  // Must be read before `way` is moved into the function below.
  const float length = way.Length();
  const auto show = [place, nose, way = std::move(way)](GameObject& object, float distance) {
    const float share = way.ShareAtDistance(distance);
    (object.*place.set)(way.At(share));
    if (!nose) return;
    // If the picture looks up (nose 90) and the way leads up (90), the angle is 0. If the way
    // leads right (0), it is -90.
    const float angle = way.DirectionAt(share).XY().Angle() - *nose;
    // The setter shows in which space the spline lies. Its directions are in that same space, so
    // the angle has to be set there too.
    place.set == kWorld.set ? object.SetAngle(angle) : object.SetLocalAngle(angle);
  };
  return TweenPart<GameObject>(target, [](const GameObject&) { return 0.0f; }, show, length, seconds);
}

// Moves the value from where it is through all offsets and back.
Tween Swing(Handle target, Place place, std::vector<Vec3> offsets, float seconds) {
  // A zero at each end lets the value leave from its start and return to it. Two offsets thus
  // become four points with three legs between them. It also ensures at least two points, which
  // the `size() - 2` below relies on.
  offsets.insert(offsets.begin(), Vec3());
  offsets.emplace_back();
  // Must run before Swing returns, and once: it refers to the local list and moves it into the
  // detour.
  const auto swings = [&](TweenMotion& motion) {
    // With an end value of zero, the way itself stays at the start value, and the detour makes all
    // the movement.
    motion.relative = true;
    motion.detour = [offsets = std::move(offsets)](float share) {
      const float place = Clamp01(share) * float(offsets.size() - 1);
      // At share 1, `place` is the last index, and there is no point after it. The limit keeps
      // `from` on the last leg, which is then done completely.
      const size_t from = std::min(size_t(place), offsets.size() - 2);
      return Lerp(offsets[from], offsets[from + 1], Eased(Ease::OutQuad, place - float(from)));
    };
  };
  // Each leg has its own ease. The default OutQuad on top would crowd the swings into the
  // beginning.
  return Whole(target, place, {}, seconds, swings).SetEase(Ease::Linear);
}

// Part of a swing is dropped: 10 a second for 0.55 seconds gives 5.
int SwingCount(int vibrato, float seconds) { return std::max(int(float(vibrato) * seconds), kFewestSwings); }

// Returns the offsets of a shake. If `strength` has only a z, as for an angle, they go to and fro along z. Otherwise
// they have random directions in the x-y plane.
std::vector<Vec3> Shakes(Vec3 strength, float seconds, int vibrato, float randomness, bool fadesOut) {
  const int count = SwingCount(vibrato, seconds);
  float angle = jitter->random.Next(-kHalfTurn, kHalfTurn);
  std::vector<Vec3> offsets;
  for (int i = 0; i < count - 1; ++i) {
    // Half a turn points back the way it came, and the random part bends that. With a randomness
    // of 0, the shake stays on one line.
    angle += kHalfTurn + jitter->random.Next(-randomness, randomness);
    const Vec2 direction = Vec2::OfAngle(angle);
    // A strength with x or y gets no movement in z. Otherwise z alternates between 1 and -1, and
    // the zeros in `strength` cancel the direction.
    const float aboutZ = strength.XY() != Vec2() ? 0 : i % 2 == 0 ? 1 : -1;
    // With a count of 5, a fading shake has the strengths 1, 0.8, 0.6 and 0.4. Swing's closing
    // zero makes the fifth leg.
    offsets.push_back(strength * Vec3(direction, aboutZ) * (fadesOut ? 1 - float(i) / float(count) : 1));
  }
  return offsets;
}

std::vector<Vec3> Punches(Vec3 by, float seconds, int vibrato, float elasticity) {
  const int count = SwingCount(vibrato, seconds);
  std::vector<Vec3> offsets;
  for (int i = 0; i < count - 1; ++i) {
    // With a count of 5 and an elasticity of 0.5, the factors are 1, -0.4, 0.6 and -0.2. An
    // elasticity of 0 stops each back swing at the start value.
    offsets.push_back(by * (1 - float(i) / float(count)) * (i % 2 == 0 ? 1 : -Clamp01(elasticity)));
  }
  return offsets;
}

}  // namespace

// Stands outside the unnamed namespace because JumpAnchored uses it too.
Adjust Arcs(float height, int count) {
  return [=](TweenMotion& motion) {
    motion.detour = [=](float share) {
      const float arcs = Clamp01(share) * float(std::max(count, 1));
      const float within = arcs - std::floor(arcs);
      // A parabola for each arc: 0 at both ends and `height` in the middle, where 4 * 0.5 * 0.5 is
      // 1. At share 1, `within` is 0 again, so the jump ends on its target.
      return Vec3(0, 4 * height * within * (1 - within));
    };
  };
}

Tween Tween::Move(TweenTarget target, Vec3 to, float seconds) { return Whole(target, kWorld, to, seconds); }
Tween Tween::MoveX(TweenTarget target, float to, float seconds) { return OneAxis(target, kWorld, kX, to, seconds); }
Tween Tween::MoveY(TweenTarget target, float to, float seconds) { return OneAxis(target, kWorld, kY, to, seconds); }
Tween Tween::MoveZ(TweenTarget target, float to, float seconds) { return OneAxis(target, kWorld, kZ, to, seconds); }

Tween Tween::MoveLocal(TweenTarget target, Vec3 to, float seconds) { return Whole(target, kLocal, to, seconds); }

Tween Tween::MoveLocalX(TweenTarget target, float to, float seconds) {
  return OneAxis(target, kLocal, kX, to, seconds);
}

Tween Tween::MoveLocalY(TweenTarget target, float to, float seconds) {
  return OneAxis(target, kLocal, kY, to, seconds);
}

Tween Tween::MoveLocalZ(TweenTarget target, float to, float seconds) {
  return OneAxis(target, kLocal, kZ, to, seconds);
}

Tween Tween::Jump(TweenTarget target, Vec3 to, float height, int count, float seconds) {
  return Whole(target, kWorld, to, seconds, Arcs(height, count));
}

Tween Tween::JumpLocal(TweenTarget target, Vec3 to, float height, int count, float seconds) {
  return Whole(target, kLocal, to, seconds, Arcs(height, count));
}

Tween Tween::Along(TweenTarget target, Spline way, float seconds, std::optional<float> nose) {
  return FollowWay(target, kWorld, std::move(way), seconds, nose);
}

Tween Tween::AlongLocal(TweenTarget target, Spline way, float seconds, std::optional<float> nose) {
  return FollowWay(target, kLocal, std::move(way), seconds, nose);
}

Tween Tween::Scale(TweenTarget target, float to, float seconds) { return Scale(target, Vec3::All(to), seconds); }
Tween Tween::Scale(TweenTarget target, Vec3 to, float seconds) { return Whole(target, kScale, to, seconds); }
Tween Tween::ScaleX(TweenTarget target, float to, float seconds) { return OneAxis(target, kScale, kX, to, seconds); }
Tween Tween::ScaleY(TweenTarget target, float to, float seconds) { return OneAxis(target, kScale, kY, to, seconds); }

Tween Tween::Turn(TweenTarget target, float degrees, float seconds) {
  return FlatAngle(target, degrees, seconds, Shortest);
}

Tween Tween::Turn(TweenTarget target, Vec3 degrees, float seconds) {
  return Whole(target, kAngles, degrees, seconds, Shortest);
}

Tween Tween::TurnBy(TweenTarget target, float degrees, float seconds) {
  return FlatAngle(target, degrees, seconds, Relative);
}

Tween Tween::TurnBy(TweenTarget target, Vec3 degrees, float seconds) {
  return Whole(target, kAngles, degrees, seconds, Relative);
}

// A single number as strength fills x, y and z, but Shakes then leaves z alone, so the object
// stays in its plane.
Tween Tween::Shake(TweenTarget target, TweenValue strength, float seconds, int vibrato, float randomness,
                   bool fadesOut) {
  return Swing(target, kLocal, Shakes(strength.xyz, seconds, vibrato, randomness, fadesOut), seconds);
}

Tween Tween::ShakeScale(TweenTarget target, TweenValue strength, float seconds, int vibrato, float randomness,
                        bool fadesOut) {
  return Swing(target, kScale, Shakes(strength.xyz, seconds, vibrato, randomness, fadesOut), seconds);
}

Tween Tween::ShakeAngle(TweenTarget target, float degrees, float seconds, int vibrato, float randomness,
                        bool fadesOut) {
  return Swing(target, kAngles, Shakes({0, 0, degrees}, seconds, vibrato, randomness, fadesOut), seconds);
}

Tween Tween::Punch(TweenTarget target, Vec3 by, float seconds, int vibrato, float elasticity) {
  return Swing(target, kLocal, Punches(by, seconds, vibrato, elasticity), seconds);
}

Tween Tween::PunchScale(TweenTarget target, TweenValue by, float seconds, int vibrato, float elasticity) {
  return Swing(target, kScale, Punches(by.xyz, seconds, vibrato, elasticity), seconds);
}

// Only z is set, so the object swings within the picture plane, first in the direction of the sign
// of `degrees`.
Tween Tween::PunchAngle(TweenTarget target, float degrees, float seconds, int vibrato, float elasticity) {
  return Swing(target, kAngles, Punches({0, 0, degrees}, seconds, vibrato, elasticity), seconds);
}
