#pragma once

#include <optional>
#include <string>

// Sets or releases the sender's locks on the HUD; an unset field leaves its lock alone.
struct SceneButtonsUI_DisplaySignal {
  static SceneButtonsUI_DisplaySignal CreateShowAll(std::string_view key) { return Create(key, true); }
  static SceneButtonsUI_DisplaySignal CreateHideAll(std::string_view key) { return Create(key, false); }

  void SetShowAll(bool show) { ShowTopLeft = ShowTopRight = ShowBottom = ShowLeft = ShowRight = show; }
  void SetShowTop(bool show) { ShowTopLeft = ShowTopRight = show; }

  std::string Key;
  // True locks the buttons.
  std::optional<bool> NoInteraction;
  std::optional<bool> CoinOnly;
  std::optional<bool> BringHudFront;
  // False locks.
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
