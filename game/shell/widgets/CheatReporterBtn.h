#pragma once

#include "engine/objects/Component.h"

// A hidden button: every fifth press shows the log viewer.
class CheatReporterBtn final : public Component {
 public:
  static void Describe(Description<CheatReporterBtn>& type);

  void CheateBtnClicked();

 private:
  static constexpr int kPresses = 5;

  // How many are still needed.
  int maxClickCount = kPresses;
};
