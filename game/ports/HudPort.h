#pragma once

#include <string_view>
#include "engine/objects/Callback.h"
#include "game/ports/Port.h"

// The panels of the main screen. Outside that screen, these functions do nothing but call back.
class HudPort : public Port<HudPort> {
 public:
  // Lets the points that a level has won for events fly to the buttons of these events. Then calls `done`.
  virtual void PlayEventCollectionEffects(Callback<> done) { done(); }
  // Ends the newest request to hide the panels. They appear if there is no other request, or if `force` is true.
  virtual void ShowButtons(bool /*force*/) {}
  virtual bool IsAllUIButtonHidden() const { return false; }
  // Updates the level and the balances, and fades the panels in.
  virtual void Reveal() {}
  virtual void HideAllPanels() {}
  virtual void TurnOnUIBlackBackShadow(bool /*on*/) {}
  virtual void HideDownloadButton() {}

  // The first hides all panels until the second is called with the same key.
  virtual void HideAllFor(std::string_view /*key*/) {}
  virtual void ShowAllFor(std::string_view /*key*/) {}

  // Hides all panels but the balances, until ShowAllFor is called with the same key. The balances then stand in front
  // of popups and ignore touches.
  virtual void ShowOnlyCountersFor(std::string_view /*key*/) {}
};
