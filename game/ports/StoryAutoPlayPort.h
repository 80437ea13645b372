#pragma once

#include "game/ports/Port.h"

// The developers' player of the story.
class StoryAutoPlayPort : public Port<StoryAutoPlayPort> {
 public:
  // Whether it wants the levels on its way played too.
  virtual bool RunWithMatch3() const { return false; }
};
