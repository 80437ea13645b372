/*
 * Limits the frame rate and runs a routine that writes the measured rate into a label. The limit
 * is set even if the label can't be created.
 */
#include "game/core/shelf/fps.h"

#include <cmath>

#include "engine/device/System.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Strings.h"
#include "engine/time/Clock.h"
#include "engine/time/Routine.h"
#include "engine/ui/Text.h"

REGISTER(fps);

namespace {

constexpr int kTargetRate = 60;
constexpr float kGoodRate = 40;
constexpr float kPeriod = 0.1f;
constexpr char colorRed[] = "<color=red> FPS: ";
constexpr char colorGreen[] = "<color=green> FPS: ";
constexpr char colorEnd[] = "</color>";

}  // namespace

std::string fps::TextFor(float rate) {
  // The colour depends on the exact rate, the number on the rounded one. So 39.7 is shown as a red
  // 40.
  return Concat(rate < kGoodRate ? colorRed : colorGreen, std::lrint(rate), colorEnd);
}

void fps::OnStart() {
  System::Current().SetFrameRate(kTargetRate);
  if (const GameObject* const overlay = GameObject::Spawn("guards/frame-rate", &Object())) {
    Run(Measure(overlay->GetFirstBelow<Text>()));
  }
}

Routine fps::Measure(Ref<Text> label) {
  // Ends the routine when the label is gone, or at once if there was none.
  while (label) {
    // A frame of 0.02 seconds gives 50. If the time is 0, the last rate stays, which avoids a
    // division by zero.
    if (Clock::UnscaledDelta() > 0) count = 1 / Clock::UnscaledDelta();
    info = TextFor(count);
    label->SetText(info);
    co_await Seconds(kPeriod);
  }
}
