#pragma once

#include <string_view>
#include "engine/objects/Callback.h"
#include "game/ports/Port.h"

// The main screen's panels; without that screen nothing here has an effect.
class HudPort : public Port<HudPort> {
 public:
  // What a level has won for the running events flies to their buttons.
  virtual void PlayEventCollectionEffects(Callback<> done) { done(); }
  // Takes back the last request to hide them; with `force` all.
  virtual void ShowButtons(bool /*force*/) {}
  virtual bool IsAllUIButtonHidden() const { return false; }
  // The whole HUD becomes opaque and takes touches.
  virtual void Reveal() {}
  virtual void HideAllPanels() {}
  virtual void TurnOnUIBlackBackShadow(bool /*on*/) {}
  virtual void HideDownloadButton() {}

  // The display signal: all parts stay away until whoever hid them under this key shows them again.
  virtual void HideAllFor(std::string_view /*key*/) {}
  virtual void ShowAllFor(std::string_view /*key*/) {}

  // Only the counters at the top left stay, which stand in front and take no touches.
  virtual void ShowOnlyCountersFor(std::string_view /*key*/) {}
};
