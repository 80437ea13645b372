#pragma once

#include "engine/objects/Ref.h"
#include "game/startup/delivery/bundles/BundleKinds.h"

class Slider;
class Text;

// The progress of a download screen: a bar from 0 to 100 that never moves back, and its percentage.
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
  // A bundle's `share` of its way; it begins at `plus`, and `divide` such bundles fill the bar.
  void ShowProgress(float share, float plus, int divide);
  void FillBar();
};
