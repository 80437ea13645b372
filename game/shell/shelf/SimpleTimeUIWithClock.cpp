/*
 * Adds a needle and a tick animation to the countdown of SimpleTimeUI. Set puts the needle back to
 * its start and ticks once, then OnStep turns it further as the seconds change.
 */
#include "game/shell/shelf/SimpleTimeUIWithClock.h"

#include "engine/motion/Animator.h"
#include "engine/objects/GameObject.h"

REGISTER(SimpleTimeUIWithClock);

namespace {

constexpr float kRefreshSeconds = 0.1f;
constexpr float kDegreesASecond = -45;

}  // namespace

void SimpleTimeUIWithClock::Describe(Description<SimpleTimeUIWithClock>& type) {
  type.Base<SimpleTimeUI>()
      .Field("clockAnimator", &SimpleTimeUIWithClock::clockAnimator)
      .Field("needleRoot", &SimpleTimeUIWithClock::needleRoot);
}

void SimpleTimeUIWithClock::Set(double seconds) {
  wait = kRefreshSeconds;
  SimpleTimeUI::Set(seconds);
  if (needleRoot) needleRoot->SetLocalAngles({});
  Tick();
}

void SimpleTimeUIWithClock::OnStep(int seconds) {
  // The exchange stores the new parity and returns the old one, so repeated calls within the same
  // second stop here. Going from 10 to 9 changes it from 0 to 1 and moves the needle.
  if (std::exchange(previousSecond, seconds % 2) == seconds % 2) return;
  if (needleRoot) needleRoot->SetLocalAngle(needleRoot->LocalAngle() + kDegreesASecond);
  Tick();
}

void SimpleTimeUIWithClock::Tick() {
  if (clockAnimator) clockAnimator->Play("Tick");
}
