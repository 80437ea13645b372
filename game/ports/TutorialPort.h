#pragma once

#include <string_view>

#include "game/ports/Port.h"

// Tutorials, by the names of their kinds: "HammerTutorial".
class TutorialPort : public Port<TutorialPort> {
 public:
  // Without tutorials none is due.
  virtual bool IsTutorialComplete(std::string_view /*tutorial*/) const { return true; }
  virtual void CompleteTutorial(std::string_view /*tutorial*/) {}
  virtual bool IsTutorialRunning() const { return false; }

  // The saved data has been replaced: nothing is saved until ReInit has read it.
  virtual void HoldSaves() {}
  virtual void ReInit() {}
};
