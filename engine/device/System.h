#pragma once

#include <map>
#include <string>
#include <string_view>
#include <vector>

class Picture;

// How the system is to start the game.
struct LaunchIntent {
  std::string action;
  std::string activity;
  int flags = 0;
  std::map<std::string, int> extras;
};

// An entry of the menu that a long press on the game's icon opens.
struct Shortcut {
  std::string id;
  std::string label;
  std::string longLabel;
  std::string icon;
  // The lowest stands first.
  int rank = 0;
  LaunchIntent intent;
};

// The small services of the operating system.
class System {
 public:
  static System& Current();
  virtual ~System() = default;

  // Whether this is the development build, which behaves as inside an editor. The players' program never sets it.
  static bool IsDevelopmentBuild();
  static void SetDevelopmentBuild(bool on);

  virtual std::string Clipboard() const = 0;
  virtual void SetClipboard(std::string_view text) = 0;
  // In the browser. Anything but a plain https address is refused: false, and one line in the log.
  bool OpenAddress(std::string_view address);
  // A page of the system's own settings, by the platform's name for it. False when the device has no such page.
  virtual bool OpenSettings(std::string_view page) = 0;
  // A short message over the game.
  virtual void Toast(std::string_view text) = 0;
  // Empty when nothing can be drawn.
  virtual Picture Screenshot() = 0;
  // As PNG, into the data folder.
  bool SaveScreenshot(std::string_view file);
  virtual void Vibrate(float seconds = 0.05f) = 0;

  // While it is on, the screen does not go to sleep before a player.
  virtual void SetKeepAwake(bool on) = 0;
  virtual bool KeepsAwake() const = 0;
  // The most frames in a second; 0 is as many as the display shows.
  virtual void SetFrameRate(int frames) = 0;
  virtual int FrameRate() const = 0;

  // A shortcut of the same id is replaced.
  virtual void AddShortcut(const Shortcut& shortcut) = 0;
  virtual void RemoveShortcut(std::string_view id) = 0;
  virtual std::vector<Shortcut> Shortcuts() const = 0;
  // The id of the one that started the game, or empty.
  virtual std::string OpenedByShortcut() const = 0;
  // The game counts as started in the ordinary way from then on.
  virtual void ForgetOpeningShortcut() = 0;

  // Ends the game properly, after this frame.
  virtual void Quit() = 0;

 protected:
  virtual bool OpenCheckedAddress(const std::string& address) = 0;
};
