#include "engine/ui/Glide.h"

#include "engine/math/Vec.h"

namespace {

// Speeds are in units per second. Friction and stiffness are per second.
constexpr float kFriction = 2;
// Slows a glide down in addition to the friction. Otherwise it would creep on for a long time before it stops.
constexpr float kBraking = 40;
constexpr float kMinFling = 80;
constexpr float kMaxFling = 9000;
constexpr float kReturnStiffness = 13;
// A spring of stiffness s has almost arrived after 9 / s seconds.
constexpr float kSettlingTimes = 9;
constexpr float kArrivedUnits = 0.3f;
constexpr float kArrivedSpeed = 10;
// These two are about content that is pulled or glides beyond an end. The first is the share of the finger's movement
// that the content follows at the beginning. The second is how far a glide may go beyond the end, as a share of the
// visible length.
constexpr float kGive = 0.55f;
constexpr float kMaxOvershoot = 0.15f;

float Beyond(float offset, const Glide::Track& track) { return offset - std::clamp(offset, 0.0f, track.range); }

}  // namespace

float Glide::Drag(float offset, float moved, const Track& track) {
  if (!track.elastic || track.view <= 0) return std::clamp(offset + moved, 0.0f, track.range);
  // Beyond an end, the content hangs on a rubber band. Work out where it would be without the band, add the finger's
  // movement, then apply the band again.
  const float stretch = Beyond(offset, track);
  const float slack = std::max(track.view - std::abs(stretch), 1.0f);
  const float wish = offset - stretch + stretch * track.view / (kGive * slack) + moved;
  const float pull = Beyond(wish, track);
  return wish - pull + pull * kGive * track.view / (track.view + kGive * std::abs(pull));
}

void Glide::Fling(float offset, float flingSpeed, const Track& track) {
  speed = std::abs(flingSpeed) < kMinFling ? 0 : std::clamp(flingSpeed, -kMaxFling, kMaxFling);
  const float beyond = Beyond(offset, track);
  // Beyond an end, a spring pulls the content back. Only a flick back that is faster than the spring becomes a glide.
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
  // Limit the speed, so that the content doesn't go too far beyond the end. A spring that is hit at speed v is pressed
  // in by v / (stiffness * e).
  const float most = track.view * kMaxOvershoot * kReturnStiffness * std::exp(1.0f);
  const float allowed = std::clamp(speed, -most, most);
  const float share = speed == 0 ? 1 : allowed / speed;
  motion = Motion::Returning;
  speed = allowed;
  return offset - beyond * (1 - share);
}

// Moves the content like a spring that doesn't swing (critical damping). The formula is exact, so the result doesn't
// depend on the frame rate.
float Glide::Spring(float offset, float seconds, float to, float stiffness) {
  const float kept = std::exp(-stiffness * seconds);
  const float push = (speed + stiffness * (offset - to)) * seconds;
  const float left = (offset - to + push) * kept;
  speed = (speed - stiffness * push) * kept;
  if (std::abs(left) > kArrivedUnits || std::abs(speed) > kArrivedSpeed) return to + left;
  Stop();
  return to;
}
