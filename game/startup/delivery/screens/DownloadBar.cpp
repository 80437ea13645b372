/*
 * Maps the progress of single bundles onto one slider and keeps a percentage label in step with
 * it. Call TieLabelToBar first: the other methods change only the slider, and the label follows
 * through its change event.
 */
#include "game/startup/delivery/screens/DownloadBar.h"

#include <cmath>

#include "engine/motion/Tween.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Terms.h"
#include "engine/ui/Text.h"
#include "game/core/services/DebugClass.h"

namespace {

constexpr float kFillSeconds = 0.5f;

}  // namespace

void DownloadBar::LogResult(ResultData result, int number) {
  const bool failed = result == ResultData::Failed;
  DebugClass::DebugMessageWithColor(Concat(failed ? "Failed.." : "Succes..", number), failed ? "red" : "green");
}

void DownloadBar::TieLabelToBar() {
  // lrint rounds halves to the even number: 2.5 becomes 2.
  const auto show = [label = FillerPercentage](float value) {
    label->SetPlain(Terms::Get(Concat("{0}", PercentageSymbol), {int(std::lrint(value))}));
  };
  MySlider->OnChanged.Add(FillerPercentage, show);
  // Fills the label now, as the handler runs only on a later change.
  show(MySlider->Value());
}

void DownloadBar::ShowProgress(float share, float plus, int divide) {
  // With two bundles, half of the second gives 0.5 * 100 / 2 + 50 = 75. A lower result leaves the
  // bar where it is.
  MySlider->SetValue(std::max(MySlider->Value(), share * kFull / float(divide) + plus));
}

void DownloadBar::FillBar() { Tween::Slide(MySlider, kFull, kFillSeconds); }
