#pragma once

#include "engine/objects/Callback.h"

class Routine;

// A service that needs some time until it is ready. Once it is ready, it stays so.
class I_Service {
 public:
  virtual ~I_Service() = default;

  virtual bool IsReady() const = 0;
  // Calls `callback` once the service is ready. Run or await the returned routine. If the service is destroyed before,
  // the routine ends without calling back.
  Routine WaitForActivation(Callback<> callback = {});
};

class I_Manager : public virtual I_Service {
 public:
  virtual void Save() = 0;
};
