#pragma once

#include <optional>
#include <string>

#include "engine/objects/Component.h"
#include "game/minigames/tilematch/powerups/PUSettings.h"

namespace tilematch {

// A countdown that a power-up may show on its button.
struct PUTimer {
  float duration = 0;
  // On the scaled clock.
  double startTime = 0;
};

// What a power-up does.
class PUBehavior : public Component {
 public:
  void InitialiseSettings(PUSettings& own) { settings = &own; }
  // False when it refuses; nothing has changed then.
  virtual bool Activate() = 0;
  virtual std::string GetFloatingMessage() const { return settings->floatingMessage; }
  virtual std::optional<PUTimer> GetTimer() const { return {}; }
  // The level has been unloaded.
  virtual void ResetBehavior() { SetBusy(false); }
  virtual void OnRedrawn() { isDirty = false; }

  PUSettings& Settings() const { return *settings; }
  bool IsBusy() const { return isBusy; }
  // The power-up's button is out of date.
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
