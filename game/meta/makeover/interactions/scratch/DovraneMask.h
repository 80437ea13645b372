#pragma once

#include "engine/objects/Component.h"
#include "engine/objects/Event.h"

namespace Dovrane {

// Base class for a cover that the player rubs off a picture. The picture counts as revealed when the share `revealedAt`
// has gone.
class DovraneMask : public Component {
 public:
  static void Describe(Description<DovraneMask>& type);

  // Returns the share of the cover that has gone, from 0 to 1.
  virtual float GetRevealProgress() const = 0;
  bool IsRevealed() const { return GetRevealProgress() >= revealedAt; }
  void OnRevealProgressChanged() const { RevealProgressChanged.Raise(GetRevealProgress(), IsRevealed()); }

  Event<float, bool> RevealProgressChanged;

 private:
  float revealedAt = 0.75f;
};

}  // namespace Dovrane
