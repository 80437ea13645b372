#pragma once

#include "engine/objects/Component.h"
#include "engine/objects/Event.h"

namespace Dovrane {

// A cover that is scratched away, and counts as revealed from some share on.
class DovraneMask : public Component {
 public:
  static void Describe(Description<DovraneMask>& type);

  // From 0 to 1.
  virtual float GetRevealProgress() const = 0;
  bool IsRevealed() const { return GetRevealProgress() >= revealedAt; }
  void OnRevealProgressChanged() const { RevealProgressChanged.Raise(GetRevealProgress(), IsRevealed()); }

  Event<float, bool> RevealProgressChanged;

 private:
  float revealedAt = 0.75f;
};

}  // namespace Dovrane
