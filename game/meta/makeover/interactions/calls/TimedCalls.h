#pragma once

#include "engine/objects/Calls.h"
#include "engine/objects/Component.h"

// Base class for components that wait for `Time` seconds of game time, and then make the calls that a template has set.
// If the object is inactive, the calls are made at once.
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
