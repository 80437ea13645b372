#pragma once

#include <map>
#include <string>
#include <string_view>
#include <vector>

class Picture;

// How the system starts the game when the player chooses a shortcut.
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
  // The shortcut with the lowest rank comes first.
  int rank = 0;
  LaunchIntent intent;
};

// Small services of the operating system, such as the clipboard and the browser.
class System {
 public:
  static System& Current();
  virtual ~System() = default;

  // True in the development build, which `./play --dev` starts. In the game's code, "editor" means this build too.
  static bool IsDevelopmentBuild();
  static void SetDevelopmentBuild(bool on);

  virtual std::string Clipboard() const = 0;
  virtual void SetClipboard(std::string_view text) = 0;
  // Opens a page in the browser. Anything but a plain https address is refused: this returns false then, and logs a
  // warning.
  bool OpenAddress(std::string_view address);
  // Opens a page of the system's own settings, by the platform's name for that page. Returns false if the device has no
  // such page.
  virtual bool OpenSettings(std::string_view page) = 0;
  // Shows a short message over the game.
  virtual void Toast(std::string_view text) = 0;
  // Returns an empty picture if nothing can be drawn.
  virtual Picture Screenshot() = 0;
  // Writes a screenshot to the data folder, as PNG.
  bool SaveScreenshot(std::string_view file);
  virtual void Vibrate(float seconds = 0.05f) = 0;

  // While this is on, the screen doesn't go to sleep as long as somebody plays.
  virtual void SetKeepAwake(bool on) = 0;
  virtual bool KeepsAwake() const = 0;
  // The maximum number of frames per second. 0 means as many as the display shows.
  virtual void SetFrameRate(int frames) = 0;
  virtual int FrameRate() const = 0;

  // Replaces a shortcut with the same id.
  virtual void AddShortcut(const Shortcut& shortcut) = 0;
  virtual void RemoveShortcut(std::string_view id) = 0;
  virtual std::vector<Shortcut> Shortcuts() const = 0;
  // Returns the id of the shortcut that has started the game, or an empty text.
  virtual std::string OpenedByShortcut() const = 0;
  // After this call, the game counts as started without a shortcut.
  virtual void ForgetOpeningShortcut() = 0;

  // Ends the game after this frame. Everything is saved as usual.
  virtual void Quit() = 0;

 protected:
  virtual bool OpenCheckedAddress(const std::string& address) = 0;
};
