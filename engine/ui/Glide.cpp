#include "engine/ui/Glide.h"

#include "engine/math/Vec.h"

namespace {

// Speeds are in units a second, rates and stiffnesses per second.
constexpr float kFriction = 2;
// On top of the friction, so that a glide comes to an end and does not creep.
constexpr float kBraking = 40;
constexpr float kMinFling = 80;
constexpr float kMaxFling = 9000;
constexpr float kReturnStiffness = 13;
// A spring of stiffness s has all but arrived after this many 1/s.
constexpr float kSettlingTimes = 9;
constexpr float kArrivedUnits = 0.3f;
constexpr float kArrivedSpeed = 10;
// How much of the finger's way the content follows just beyond an end, and how far a glide may overshoot, in views.
constexpr float kGive = 0.55f;
constexpr float kMaxOvershoot = 0.15f;

float Beyond(float offset, const Glide::Track& track) { return offset - std::clamp(offset, 0.0f, track.range); }

}  // namespace

float Glide::Drag(float offset, float moved, const Track& track) {
  if (!track.elastic || track.view <= 0) return std::clamp(offset + moved, 0.0f, track.range);
  // Back to where the finger would have the content, and from there to where the band lets it go.
  const float stretch = Beyond(offset, track);
  const float slack = std::max(track.view - std::abs(stretch), 1.0f);
  const float wish = offset - stretch + stretch * track.view / (kGive * slack) + moved;
  const float pull = Beyond(wish, track);
  return wish - pull + pull * kGive * track.view / (track.view + kGive * std::abs(pull));
}

void Glide::Fling(float offset, float flingSpeed, const Track& track) {
  speed = std::abs(flingSpeed) < kMinFling ? 0 : std::clamp(flingSpeed, -kMaxFling, kMaxFling);
  const float beyond = Beyond(offset, track);
  // Beyond an end only a flick that outruns the spring on the way back glides on.
  const bool outruns = speed * beyond < 0 && std::abs(speed) > std::abs(beyond) * kReturnStiffness;
  if (beyond == 0 || outruns) {
    motion = speed == 0 ? Motion::Resting : Motion::Coasting;
    return;
  }
  motion = Motion::Returning;
  if (speed * beyond > 0) speed = 0;
}

void Glide::GoTo(float offset, float seconds) {
  motion = Motion::Seeking;
  goal = offset;
  seekStiffness = kSettlingTimes / seconds;
}

float Glide::Step(float offset, float seconds, const Track& track) {
  switch (motion) {
    case Motion::Coasting: return Coast(offset, seconds, track);
    case Motion::Returning: return Spring(offset, seconds, offset - Beyond(offset, track), kReturnStiffness);
    case Motion::Seeking: return Spring(offset, seconds, std::clamp(goal, 0.0f, track.range), seekStiffness);
    default: return offset;
  }
}

float Glide::Coast(float offset, float seconds, const Track& track) {
  const float kept = std::exp(-kFriction * seconds);
  offset += speed * (1 - kept) / kFriction;
  speed = std::copysign(std::max(std::abs(speed) * kept - kBraking * seconds, 0.0f), speed);
  const float beyond = Beyond(offset, track);
  if (beyond == 0 || speed * beyond < 0) {
    if (speed == 0) Stop();
    return offset;
  }
  if (!track.elastic) {
    Stop();
    return offset - beyond;
  }
  // A spring that is hit at speed v gives way by v / (stiffness * e).
  const float most = track.view * kMaxOvershoot * kReturnStiffness * std::exp(1.0f);
  const float allowed = std::clamp(speed, -most, most);
  const float share = speed == 0 ? 1 : allowed / speed;
  motion = Motion::Returning;
  speed = allowed;
  return offset - beyond * (1 - share);
}

// Damped just enough not to swing, and solved exactly, so the frame rate does not matter.
float Glide::Spring(float offset, float seconds, float to, float stiffness) {
  const float kept = std::exp(-stiffness * seconds);
  const float push = (speed + stiffness * (offset - to)) * seconds;
  const float left = (offset - to + push) * kept;
  speed = (speed - stiffness * push) * kept;
  if (std::abs(left) > kArrivedUnits || std::abs(speed) > kArrivedSpeed) return to + left;
  Stop();
  return to;
}
