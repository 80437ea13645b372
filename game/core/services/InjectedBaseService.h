#pragma once

#include "engine/objects/Component.h"
#include "engine/time/Routine.h"
#include "game/core/services/I_Service.h"

// All of InjectedBaseService that does not depend on the derived class.
class GatedService : public Component, public virtual I_Service {
 public:
  bool IsReady() const override { return _isReady; }
  // The container calls it when it ends.
  virtual void Dispose() {}
  virtual void SetManagerReady() { _isReady = true; }
  // Runs once CanInitialize holds, and ends with SetManagerReady().
  virtual Routine InitializeManager() = 0;
  // Asked once a frame: true when the services that this one reads are ready.
  virtual bool CanInitialize() { return true; }

  // An override calls this one too.
  void OnStart() override;

 protected:
  virtual Routine StartRoutine();
  Routine InitializeWhenAllowed();

  bool _isReady = false;
};

// A long-lived service: `class Hints : public InjectedBaseService<Hints>`. One frame after its start it waits for
// CanInitialize, then runs InitializeManager.
template <class T>
class InjectedBaseService : public GatedService {};
