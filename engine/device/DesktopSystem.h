#pragma once

#include "engine/device/System.h"

// Uses the real clipboard and browser while the game has a window. WindowLoop reads the frame rate here, and whether
// the screen must stay awake.
class DesktopSystem final : public System {
 public:
  // `openedBy` is the shortcut that has started the game: its id, or its position in the menu of the game's icon, from
  // 1.
  explicit DesktopSystem(std::string openedBy) : openedBy(std::move(openedBy)) {}

  std::string Clipboard() const override;
  void SetClipboard(std::string_view text) override;
  bool OpenSettings(std::string_view page) override;
  void Toast(std::string_view text) override;
  Picture Screenshot() override;
  void Vibrate(float seconds) override;
  void SetKeepAwake(bool on) override;
  bool KeepsAwake() const override { return keepsAwake; }
  void SetFrameRate(int frames) override;
  int FrameRate() const override { return frameRate; }
  void AddShortcut(const Shortcut& shortcut) override;
  void RemoveShortcut(std::string_view id) override;
  std::vector<Shortcut> Shortcuts() const override { return shortcuts; }
  std::string OpenedByShortcut() const override;
  void ForgetOpeningShortcut() override { openedBy.clear(); }
  void Quit() override;

 private:
  bool OpenCheckedAddress(const std::string& address) override;

  std::string openedBy;
  std::vector<Shortcut> shortcuts;
  bool keepsAwake = false;
  int frameRate = 0;
};
