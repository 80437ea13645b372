#include "game/liveops/wheel/SpinWheelControllerScript.h"

#include <cmath>

#include "engine/audio/Audio.h"
#include "engine/draw/Particles.h"
#include "engine/objects/Description.h"
#include "engine/objects/GameObject.h"
#include "engine/time/Random.h"

REGISTER(SpinWheelControllerScript);
REGISTER(AnimateSpinWheel);

namespace {

constexpr float kFullTurn = 360;
// Also the number of full turns that the wheel makes.
constexpr float kSpinSeconds = 6;
constexpr float kRestSeconds = 1;
constexpr float kFlickDegrees = 20;
constexpr float kFlickSeconds = 0.16f;
constexpr float kWinnerSwell = 0.12f;

struct PopStep {
  float scale;
  float seconds;
};

constexpr PopStep kPopSteps[] = {{1.05f, 0.3f}, {0.98f, 0.29f}, {1.02f, 0.28f}, {1, 0.2f}};
constexpr float kPopStagger = 0.075f;

float WithinOneTurn(float degrees) { return degrees - kFullTurn * std::floor(degrees / kFullTurn); }

}  // namespace

void SpinWheelControllerScript::Describe(Description<SpinWheelControllerScript>& type) {
  using Self = SpinWheelControllerScript;
  type.Field("wheelItems", &Self::wheelItems)
      .Field("spinObj", &Self::spinObj)
      .Field("pointer", &Self::pointer)
      .Field("cheer", &Self::cheer)
      .Field("spinCurves", &Self::spinCurves)
      .Field("m_inputBlocker", &Self::m_inputBlocker);
}

void SpinWheelControllerScript::StartSpinner(int rewardIndex, Callback<bool> action) {
  if (std::exchange(m_isSpinnerRunning, true)) return action(false);
  Run(AnimateSpin(kSpinSeconds, rewardIndex, std::move(action)));
}

// The slots are numbered clockwise. Each step that the wheel turns counter-clockwise brings the next slot under the
// pointer.
int SpinWheelControllerScript::SlotUnderPointer() const {
  const int slots = int(wheelItems.size());
  return int(std::lround(WithinOneTurn(angle) / kFullTurn * float(slots))) % slots;
}

Routine SpinWheelControllerScript::AnimateSpin(float spinTime, int rewardIndex, Callback<bool> action) {
  m_inputBlocker->SetActive(true);
  // Start at the angle at which the wheel has stopped last time. Otherwise it would jump.
  const float start = WithinOneTurn(angle);
  const float end = WithinOneTurn(-wheelItems[rewardIndex]->LocalAngles().z) - spinTime * kFullTurn;
  const Tween turn = Tween::Value(this, start, end, spinTime, [this](float degrees) { TurnTo(degrees); });
  co_await turn.SetEase(Random::Pick(spinCurves)).SetUnscaled();
  Audio::Play("ui/wheel-stop");
  cheer->Play();
  Tween::PunchScale(wheelItems[rewardIndex], kWinnerSwell, kRestSeconds, 4).SetUnscaled();
  co_await UnscaledSeconds(kRestSeconds);
  m_isSpinnerRunning = false;
  m_inputBlocker->SetActive(false);
  action(true);
}

void SpinWheelControllerScript::TurnTo(float degrees) {
  const int before = SlotUnderPointer();
  angle = degrees;
  spinObj->SetLocalAngle(degrees);
  if (SlotUnderPointer() == before) return;
  Audio::Play("ui/wheel");
  flick.Kill();
  pointer->SetLocalAngle(kFlickDegrees);
  flick = Tween::Turn(pointer, 0, kFlickSeconds).SetUnscaled();
}

void AnimateSpinWheel::Describe(Description<AnimateSpinWheel>& type) {
  type.Field("PanelObjectsForAnimation", &AnimateSpinWheel::PanelObjectsForAnimation)
      .Field("CustomEase", &AnimateSpinWheel::CustomEase);
}

void AnimateSpinWheel::SetPanelObjectsSizeZero() {
  for (const Ref<GameObject>& part : PanelObjectsForAnimation) {
    Tween::KillAll(part);
    part->SetLocalScale(0);
  }
}

void AnimateSpinWheel::AnimatePanelObjects() {
  SetPanelObjectsSizeZero();
  float wait = 0;
  for (const Ref<GameObject>& part : PanelObjectsForAnimation) {
    const Tween pop = Tween::Sequence(part).SetUnscaled().SetEase(CustomEase).Interval(wait);
    for (const PopStep& step : kPopSteps) pop.Append(Tween::Scale(part, step.scale, step.seconds).SetEase(CustomEase));
    wait += kPopStagger;
  }
}
