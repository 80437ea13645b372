#pragma once

#include "game/hud/panels/SceneButtonsUI_DisplaySignal.h"

// While a popup of the tasks is open, what is left of the HUD lies in front of it and takes no touches.
inline SceneButtonsUI_DisplaySignal CountersInFront(std::string_view popup, bool isOpen) {
  SceneButtonsUI_DisplaySignal signal;
  signal.Key = popup;
  signal.SetShowAll(!isOpen);
  signal.NoInteraction = signal.BringHudFront = isOpen;
  return signal;
}
