#pragma once

#include <optional>
#include <string>

// Adds or removes locks on parts of the HUD, under the sender's key. A field without a value changes nothing.
struct SceneButtonsUI_DisplaySignal {
  static SceneButtonsUI_DisplaySignal CreateShowAll(std::string_view key) { return Create(key, true); }
  static SceneButtonsUI_DisplaySignal CreateHideAll(std::string_view key) { return Create(key, false); }

  void SetShowAll(bool show) { ShowTopLeft = ShowTopRight = ShowBottom = ShowLeft = ShowRight = show; }
  void SetShowTop(bool show) { ShowTopLeft = ShowTopRight = show; }

  std::string Key;
  // In these three, true adds a lock. NoInteraction stops all touches on the HUD, CoinOnly hides the lives and stars,
  // and BringHudFront draws the HUD in front of the popups.
  std::optional<bool> NoInteraction;
  std::optional<bool> CoinOnly;
  std::optional<bool> BringHudFront;
  // In these five, false adds a lock. Only ShowBottom has an effect: it hides the hand at the tasks button.
  std::optional<bool> ShowTopLeft;
  std::optional<bool> ShowTopRight;
  std::optional<bool> ShowBottom;
  std::optional<bool> ShowLeft;
  std::optional<bool> ShowRight;

 private:
  static SceneButtonsUI_DisplaySignal Create(std::string_view key, bool show) {
    SceneButtonsUI_DisplaySignal signal;
    signal.Key = key;
    signal.SetShowAll(show);
    return signal;
  }
};
