#pragma once

#include "game/hud/panels/SceneButtonsUI_DisplaySignal.h"

// Returns the signal that a popup about tasks sends to the HUD when it opens or closes. While it is open, the HUD's
// counters are drawn in front of it, and the HUD ignores touches.
inline SceneButtonsUI_DisplaySignal CountersInFront(std::string_view popup, bool isOpen) {
  SceneButtonsUI_DisplaySignal signal;
  signal.Key = popup;
  signal.SetShowAll(!isOpen);
  signal.NoInteraction = signal.BringHudFront = isOpen;
  return signal;
}
