#pragma once

#include <filesystem>
#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <stdexcept>
#include <string>
#include <vector>

#include "engine/files/Preferences.h"
#include "engine/inject/Container.h"
#include "engine/objects/Scenes.h"
#include "engine/run/Setup.h"
#include "engine/time/DateTime.h"
#include "tools/driver/GameSteps.h"

class App;
class FakeCloud;
class FakeWeb;
class WindowLoop;
struct DeviceCall;

// Thrown if the driver can't do something. The message is one line that says why, and `seen` describes the screen.
struct DriverFailure : std::runtime_error {
  DriverFailure(const std::string& why, std::string seen = {}) : std::runtime_error(why), seen(std::move(seen)) {}

  std::string seen;
};

// Runs the real game in steps of 1/60 s, and controls it as a player does. Unless `Options::window` is set, there is no
// window and no sound. Throws a DriverFailure if something can't be done. The game's statics live as long as the
// process, so a process can have only one Game.
class Game {
 public:
  static constexpr double kUsualLimit = 10;

  struct Options {
    std::filesystem::path data;
    // The file of the cloud's database. Games with the same file share one cloud.
    std::filesystem::path documents;
    // The address of a server (`./serve`). If set, the server provides the documents and the content.
    std::string server;
    uint64_t seed = 1;
    Device device;
    // The name of a scene or popup that the game begins with. If empty, the game starts as usual.
    std::string open;
    std::string language;
    std::optional<DateTime> utc;
    // Shows the game in a window, at normal speed and with sound.
    bool window = false;
    // The folder in which the relative paths of commands begin. If empty, it is the current folder.
    std::filesystem::path files;
    std::function<void(Setup&)> adjust;
  };

  // Loads no scene yet. The first scene loads when time first passes or the screen is first looked at. What you store
  // before that is there from the start.
  explicit Game(Options options);
  ~Game();

  void Step(int frames = 1);
  void Advance(double seconds);
  // Lets game time pass until `test` returns true. Throws if that takes more than `limit` seconds of game time; `what`
  // then names the condition in the message.
  void Until(const std::string& what, const std::function<bool()>& test, double limit = kUsualLimit);
  // Waits until nothing loads, touches aren't blocked, and nothing moves except endless loops.
  void UntilQuiet(double limit = kUsualLimit);
  void UntilShows(const std::string& text, double limit = kUsualLimit);
  void UntilScene(const std::string& name, double limit = kUsualLimit);
  void UntilPopup(const std::string& name, double limit = kUsualLimit);

  // True if the player has closed the game.
  bool HasQuit() const;
  // Runs one frame that lasts this long, as if the computer had slept.
  void LongFrame(double seconds);
  // Sends the game to the background, lets this time pass, and brings the game back.
  void Background(double seconds);
  // Sets the time of the whole world: the device's clock, the server's clock and the game's own clock. To set the
  // device's clock as a player does, call `Clock::SetUtc`: the game's own clock then goes on as before.
  void SetUtc(DateTime utc);
  void SetOnline(bool online);
  void SetInBackground(bool inBackground);

  // These two tap a widget, which is found by its name or path, or by its text. If there are several, the front-most
  // one counts. Both wait up to 5 s until the widget is visible, stands still and can be pressed.
  void Tap(const std::string& nameOrPath) { TapAt(Reach(nameOrPath)); }
  void TapText(const std::string& text) { TapAt(ReachText(text)); }
  // These two wait as Tap does, but only return the point to press.
  Vec2 Reach(const std::string& nameOrPath);
  Vec2 ReachText(const std::string& text);
  // Here and in all functions below, points are in pixels from the lower left corner.
  void TapAt(Vec2 point);
  // Puts a finger on the screen, which stays there until FingerUp. Anything else may happen in between.
  void FingerDown(Vec2 point, int finger = 0);
  void FingerTo(Vec2 point, float seconds, int finger = 0);
  void FingerUp(int finger = 0);
  void Drag(Vec2 from, Vec2 to, float seconds = 0.3f);
  void Swipe(Square from, Square to);
  void Type(const std::string& text);
  void Back();
  // Opens the scene of that name, or else the popup.
  void Open(const std::string& name);

  // Returns the text of a visible widget. If the widget itself has none, returns the first text on it.
  std::string Text(const std::string& nameOrPath);
  // Returns all visible texts, front to back.
  std::vector<std::string> Texts();
  // True if any visible text contains `text`.
  bool Shows(const std::string& text);
  // Returns the front-most visible object with that name or path, or null.
  GameObject* Find(const std::string& nameOrPath);
  Vec2 PointOf(const std::string& nameOrPath);
  Vec2 PointOf(Square square);
  bool IsPopupOpen(const std::string& name);

  // Returns a service of the active scene or of the process. If there is none, returns a component of that type from
  // any scene, or null.
  template <class T>
  Ref<T> Get() {
    Begin();
    if (T* const service = Container::Of(&Scenes::Active()).Get<T>()) return service;
    return Scenes::FindOne<T>(true);
  }

  struct Store {
    int GetInt(std::string_view key, int otherwise = 0) const { return Preferences::GetInt(key, otherwise); }
    float GetFloat(std::string_view key) const { return Preferences::GetFloat(key); }
    std::string GetText(std::string_view key) const { return Preferences::GetText(key); }
    bool Has(std::string_view key) const { return Preferences::Has(key); }
    void Set(std::string_view key, Preferences::Value value) const { Preferences::Set(key, std::move(value)); }
  };
  Store Prefs() const { return {}; }
  // The web servers that the game can reach. If `Options::server` is empty, there is only the content server, whose
  // files come from build/server/.
  FakeWeb& Web();
  // Returns the calls to the device's stand-ins, for example for purchases and ads. How they answer is set in
  // engine/device/StandIns.h.
  const std::vector<DeviceCall>& Recorded() const;
  FakeCloud& Cloud();

  // Writes a picture of the screen to build/pictures/<name>.png, and returns the file's path.
  std::filesystem::path Picture(const std::string& name);
  // Writes a picture of the screen, and returns the file's full path. A relative path begins in `Options::files`.
  std::filesystem::path SavePicture(const std::filesystem::path& file);
  // Returns a report of what the game shows and does: scenes, popups, texts, locks and waits, one line each.
  std::string Describe();

  // Ends the process at once. The game gets no chance to pause or quit.
  [[noreturn]] void Kill();
  // Called by Kill just before the process ends.
  std::function<void()> beforeKill;

  void Begin();

 private:
  using Finder = std::function<std::vector<GameObject*>()>;

  Vec2 ReachFound(const std::string& what, const Finder& find);
  void CheckPoint(Vec2 point) const;
  [[noreturn]] void Fail(const std::string& why);

  Options options;
  std::unique_ptr<App> app;
  std::unique_ptr<WindowLoop> window;
  bool begun = false;
  // The last position of each finger that is down, by the finger's number.
  std::map<int, Vec2> fingers;
};
