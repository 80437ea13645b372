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

// What the driver could not do: one line that says why, and what it saw.
struct DriverFailure : std::runtime_error {
  DriverFailure(const std::string& why, std::string seen = {}) : std::runtime_error(why), seen(std::move(seen)) {}

  std::string seen;
};

// Runs the real game without window or sound, by steps of 1/60 s, and works it as a player would. What cannot be done
// throws a DriverFailure. The game's statics live as long as the process, so there is one Game in a process.
class Game {
 public:
  static constexpr double kUsualLimit = 10;

  struct Options {
    std::filesystem::path data;
    // The cloud's database, for games that share one.
    std::filesystem::path documents;
    // The address of a server that has the documents and the content instead.
    std::string server;
    uint64_t seed = 1;
    Device device;
    // A scene or a popup to begin with.
    std::string open;
    std::string language;
    std::optional<DateTime> utc;
    // To watch it at normal speed.
    bool window = false;
    // Where relative files of the commands lie; the current folder if it is empty.
    std::filesystem::path files;
    std::function<void(Setup&)> adjust;
  };

  // The first scene is loaded when time first passes, so that what is set up before is there from the start.
  explicit Game(Options options);
  ~Game();

  void Step(int frames = 1);
  void Advance(double seconds);
  // `limit` is game time.
  void Until(const std::string& what, const std::function<bool()>& test, double limit = kUsualLimit);
  // Until nothing but loops moves, nothing loads and fingers are let through.
  void UntilQuiet(double limit = kUsualLimit);
  void UntilShows(const std::string& text, double limit = kUsualLimit);
  void UntilScene(const std::string& name, double limit = kUsualLimit);
  void UntilPopup(const std::string& name, double limit = kUsualLimit);

  // The player has closed the game.
  bool HasQuit() const;
  // One frame that takes so long, as when the computer sleeps.
  void LongFrame(double seconds);
  // Pause, so much time away, resume.
  void Background(double seconds);
  // The time of the whole world: the device's, the server's and the game's own clock. Clock::SetUtc is the first alone.
  void SetUtc(DateTime utc);
  void SetOnline(bool online);
  void SetInBackground(bool inBackground);

  // By name or path, or by the text on it; the front-most counts. Waits up to 5 s until it is visible, still and
  // usable.
  void Tap(const std::string& nameOrPath) { TapAt(Reach(nameOrPath)); }
  void TapText(const std::string& text) { TapAt(ReachText(text)); }
  // The same waiting, for where a finger would press it.
  Vec2 Reach(const std::string& nameOrPath);
  Vec2 ReachText(const std::string& text);
  // Points are pixels from the lower left.
  void TapAt(Vec2 point);
  // A finger that stays down until it lifts, and may do anything meanwhile.
  void FingerDown(Vec2 point, int finger = 0);
  void FingerTo(Vec2 point, float seconds, int finger = 0);
  void FingerUp(int finger = 0);
  void Drag(Vec2 from, Vec2 to, float seconds = 0.3f);
  void Swipe(Square from, Square to);
  void Type(const std::string& text);
  void Back();
  // A scene, or else a popup, by its name.
  void Open(const std::string& name);

  // The text of a visible widget, or the first one on it.
  std::string Text(const std::string& nameOrPath);
  // All that are visible, front to back.
  std::vector<std::string> Texts();
  // Whether a visible text holds this one.
  bool Shows(const std::string& text);
  // The front-most visible object of that name, or none.
  GameObject* Find(const std::string& nameOrPath);
  Vec2 PointOf(const std::string& nameOrPath);
  Vec2 PointOf(Square square);
  bool IsPopupOpen(const std::string& name);

  // A service of the active scene or of the process, else a component of any scene; none when there is neither.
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
  // The content address is served from build/server/; other addresses have no connection.
  FakeWeb& Web();
  // The calls to the device's stand-ins; engine/device/StandIns.h also says how they answer.
  const std::vector<DeviceCall>& Recorded() const;
  FakeCloud& Cloud();

  // Writes build/pictures/<name>.png and gives its path.
  std::filesystem::path Picture(const std::string& name);
  // Gives the place of a relative one.
  std::filesystem::path SavePicture(const std::filesystem::path& file);
  // Scenes, texts, locks and waits, a line each.
  std::string Describe();

  // Ends the process at once: no pause, no quit.
  [[noreturn]] void Kill();
  // Runs just before.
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
  // Where each was last.
  std::map<int, Vec2> fingers;
};
