#pragma once

#include "engine/objects/Component.h"
#include "engine/time/Routine.h"
#include "game/core/services/I_Service.h"

// The part of InjectedBaseService that is the same for all services.
class GatedService : public Component, public virtual I_Service {
 public:
  bool IsReady() const override { return _isReady; }
  // The container calls this when it ends.
  virtual void Dispose() {}
  virtual void SetManagerReady() { _isReady = true; }
  // Runs once CanInitialize() has returned true. Call SetManagerReady() at its end.
  virtual Routine InitializeManager() = 0;
  // Called once a frame until it returns true. Return true when all services that this one uses are ready.
  virtual bool CanInitialize() { return true; }

  // If you override this function, call it there too.
  void OnStart() override;

 protected:
  virtual Routine StartRoutine();
  Routine InitializeWhenAllowed();

  bool _isReady = false;
};

// A service that lives for a long time: `class Hints : public InjectedBaseService<Hints>`. One frame after its start,
// it waits until CanInitialize() returns true, and runs InitializeManager().
template <class T>
class InjectedBaseService : public GatedService {};
