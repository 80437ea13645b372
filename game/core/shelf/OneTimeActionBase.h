#pragma once

#include <string>

#include "engine/time/Routine.h"

// An action that runs once, as a routine.
class OneTimeActionBase {
 public:
  virtual ~OneTimeActionBase() = default;
  virtual Routine ActionRoutine(std::string parameter) = 0;
};

class OneTimeActionExample final : public OneTimeActionBase {
 public:
  Routine ActionRoutine(std::string /*parameter*/) override { co_await Seconds(1); }
};
