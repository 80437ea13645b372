#pragma once

#include "engine/objects/Callback.h"

class Routine;

// Something that takes a while to get ready. It never goes back.
class I_Service {
 public:
  virtual ~I_Service() = default;

  virtual bool IsReady() const = 0;
  // For the caller to run or await. It ends, without calling back, also when the service goes.
  Routine WaitForActivation(Callback<> callback = {});
};

class I_Manager : public virtual I_Service {
 public:
  virtual void Save() = 0;
};
