#pragma once

#include <string>

#include "game/core/store/DBKeys.h"
#include "game/core/store/SPrefs.h"
#include "game/ports/Port.h"

// The level number and the results of played levels.
class LevelProgressPort : public Port<LevelProgressPort> {
 public:
  virtual int GetLevel() { return SPrefs::GetInt(DBKeys::Level, 1); }

  // The name of the verdict on all stored results; empty for none.
  virtual std::string GetPlayPerformanceConclusion() { return {}; }
  // Whether a character has had the chance to speak of that verdict. The next level clears it.
  virtual bool IsCommented() const { return false; }
  virtual void SetCommented() {}
  virtual void IncreaseAndCommitLevel() {}
};
