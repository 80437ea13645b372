#pragma once

#include <string_view>

#include "game/ports/Port.h"

// Remembers which tutorials the player has completed. They are named as in TutorialDataType, for example
// "HammerTutorial".
class TutorialPort : public Port<TutorialPort> {
 public:
  // The default is true, so that no tutorial starts while nobody provides this port.
  virtual bool IsTutorialComplete(std::string_view /*tutorial*/) const { return true; }
  virtual void CompleteTutorial(std::string_view /*tutorial*/) {}
  virtual bool IsTutorialRunning() const { return false; }

  // Call these two, in this order, when the saved records were replaced. The first keeps the tutorials from saving, or
  // they would overwrite the new records. The second loads the new records.
  virtual void HoldSaves() {}
  virtual void ReInit() {}
};
