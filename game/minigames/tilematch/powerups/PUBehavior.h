#pragma once

#include <optional>
#include <string>

#include "engine/objects/Component.h"
#include "game/minigames/tilematch/powerups/PUSettings.h"

namespace tilematch {

// A countdown that a power-up may show on its button.
struct PUTimer {
  float duration = 0;
  // The value of Clock::Now at the start.
  double startTime = 0;
};

// Base class for what a power-up does.
class PUBehavior : public Component {
 public:
  void InitialiseSettings(PUSettings& own) { settings = &own; }
  // Returns false if the power-up can't be used now. Then nothing has changed.
  virtual bool Activate() = 0;
  virtual std::string GetFloatingMessage() const { return settings->floatingMessage; }
  virtual std::optional<PUTimer> GetTimer() const { return {}; }
  // Called when the level is unloaded.
  virtual void ResetBehavior() { SetBusy(false); }
  virtual void OnRedrawn() { isDirty = false; }

  PUSettings& Settings() const { return *settings; }
  bool IsBusy() const { return isBusy; }
  // True if the power-up's button must be redrawn.
  bool IsDirty() const { return isDirty; }
  void SetDirty() { isDirty = true; }

 protected:
  void SetBusy(bool busy) {
    isBusy = busy;
    SetDirty();
  }

 private:
  Ref<PUSettings> settings;
  bool isBusy = false;
  bool isDirty = true;
};

}  // namespace tilematch
