#pragma once

#include <string>

#include "engine/time/Routine.h"

// The base class of an action that runs only once.
class OneTimeActionBase {
 public:
  virtual ~OneTimeActionBase() = default;
  virtual Routine ActionRoutine(std::string parameter) = 0;
};

class OneTimeActionExample final : public OneTimeActionBase {
 public:
  Routine ActionRoutine(std::string /*parameter*/) override { co_await Seconds(1); }
};
