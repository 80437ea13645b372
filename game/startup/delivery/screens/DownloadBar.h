#pragma once

#include "engine/objects/Ref.h"
#include "game/startup/delivery/bundles/BundleKinds.h"

class Slider;
class Text;

// The progress of a download: a bar from 0 to 100 that never moves back, and a label with the percentage.
class DownloadBar {
 public:
  static constexpr float kFull = 100;
  static constexpr char PercentageSymbol[] = "%";

  Ref<Slider> MySlider;
  Ref<Text> FillerPercentage;

 protected:
  static void LogResult(ResultData result, int number);

  // From now on the label shows the bar's value.
  void TieLabelToBar();
  // Shows the progress of one of several bundles. `share` is how much of it has been downloaded, from 0 to 1. `plus` is
  // where this bundle begins on the bar, and `divide` is the number of bundles.
  void ShowProgress(float share, float plus, int divide);
  void FillBar();
};
