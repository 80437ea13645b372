#pragma once

#include "engine/objects/Component.h"

// A hidden button for developers. Every fifth press opens the log window.
class CheatReporterBtn final : public Component {
 public:
  static void Describe(Description<CheatReporterBtn>& type);

  void CheateBtnClicked();

 private:
  static constexpr int kPresses = 5;

  // How many more presses it takes to open the log window.
  int maxClickCount = kPresses;
};
