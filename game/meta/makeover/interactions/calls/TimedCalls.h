#pragma once

#include "engine/objects/Calls.h"
#include "engine/objects/Component.h"

// The base of who makes authored calls after some game time; on an inactive object they come at once.
class TimedCalls : public Component {
 public:
  static void Describe(Description<TimedCalls>& type);

  void Execute();

 protected:
  Calls<> timeUp;

 private:
  Routine Wait();

  float Time = 0;
};
