/*
 * Drives one App frame by frame and turns a player's gestures into input events. Nearly all calls
 * go through Begin first, which starts the game once, at the latest moment, so that preferences
 * written beforehand are in place. Time then passes through Step: the waiting methods test a
 * condition between frames, and the finger methods feed an event and step so that the game sees
 * it. Taps by name or text look the widget up again in each pass until it can be pressed and
 * stands still, then press its point. Failures leave as DriverFailure, and those raised through
 * Fail also carry a description of the screen.
 */
#include "tools/driver/Game.h"

#include <algorithm>
#include <csignal>
#include <cstdio>

#include "engine/app/Report.h"
#include "engine/app/WindowLoop.h"
#include "engine/cloud/FakeCloud.h"
#include "engine/cloud/SignedToken.h"
#include "engine/device/StandIns.h"
#include "engine/draw/Screen.h"
#include "engine/files/Assets.h"
#include "engine/files/ContentFiles.h"
#include "engine/input/InputFeed.h"
#include "engine/motion/Tweens.h"
#include "engine/objects/Strings.h"
#include "engine/objects/Template.h"
#include "engine/run/App.h"
#include "engine/time/Animated.h"
#include "engine/time/Clock.h"
#include "engine/ui/Text.h"
#include "engine/web/FakeWeb.h"
#include "engine/web/Web.h"
#include "game/app/Launch.h"
#include "game/core/app/GameSettings.h"
#include "tools/driver/Sight.h"

namespace {

// ReachFound turns this into a number of looks: 5 s at 60 frames a second gives 300.
constexpr double kTapTimeoutSeconds = 5;
constexpr int kFramesOfATap = 3;
// UntilQuiet wants this many quiet frames in a row, so a short pause between two movements does
// not pass for rest.
constexpr int kQuietFrames = 12;
constexpr float kSwipeSeconds = 0.15f;
// A widget that moves less than this in a frame counts as still, although it may sway a little.
constexpr float kStillPixels = 0.8f;
// The least width of the heading column in Describe. A longer heading widens its own line.
constexpr size_t kHeadingWidth = 10;

// Rounds to the nearest frame, so 0.15 s gives 9 frames, and less than half a frame gives 0.
// Callers that need at least one frame must see to that themselves.
int FramesIn(double seconds) { return int(std::lround(seconds / App::kFixedStep)); }

// Compares two opposite corners rather than the center, so a widget that grows or shrinks in place
// counts as moving too.
bool IsStill(const Box& before, const Box& now) {
  return Distance(before.min, now.min) < kStillPixels && Distance(before.max, now.max) < kStillPixels;
}

// Returns why the game isn't quiet, such as "a scene loads". Returns an empty text if it is quiet.
std::string WhatStirs() {
  // The first cause found is the one reported. Tweens are asked only if no animation is unsettled.
  if (Scenes::IsLoading()) return "a scene loads";
  if (::Web::IsBusy()) return "a request is under way";
  if (Input::IsBlocked()) return "input is blocked";
  std::vector<std::string> moving = Animated::Unsettled();
  if (moving.empty()) moving = Tweens::Unsettled();
  return moving.empty() ? "" : moving.front() + " moves";
}

// Returns a reference into the map, so that FingerTo can replace the stored position in place.
Vec2& PlaceOf(int finger, std::map<int, Vec2>& down) {
  const auto found = down.find(finger);
  if (found == down.end()) throw DriverFailure("that finger is not down");
  return found->second;
}

}  // namespace

// The parameter has the same name as the member and has been moved from, so the body must read
// `this->options` throughout.
Game::Game(Options options) : options(std::move(options)) {
  Setup setup = Launch::GameSetup();
  setup.dataFolder = this->options.data;
  setup.cloud.documentFile = this->options.documents;
  setup.cloud.server = this->options.server;
  // A server uses the real time. If the game's time differed, the game would take the device's clock for wrong.
  if (!setup.cloud.server.empty()) setup.startUtc = DateTime::FromUnixMilliseconds(SignedToken::RealNow() * 1000);
  setup.seed = this->options.seed;
  setup.device = this->options.device;
  if (this->options.window) {
    setup.drawing = Setup::Drawing::Window;
    setup.sound = true;
  }
  // Runs after all the settings above, so it can override each of them, and before the App takes
  // the setup over.
  if (this->options.adjust) this->options.adjust(setup);
  app = std::make_unique<App>(std::move(setup));
  // This only checks the code, so that an unknown language fails right here. Begin sets the
  // language later.
  if (!this->options.language.empty()) GameSteps::DemandLanguage(this->options.language);
  if (this->options.utc) Clock::SetUtc(*this->options.utc);
  // The content address leads either to local files or to the given server, so the game itself
  // asks for the same address in both cases.
  if (this->options.server.empty()) {
    Web().Serve(GameSettings::Get().contentAddress, "build/server");
  } else {
    Web().Forward(GameSettings::Get().contentAddress, this->options.server);
  }
  if (!this->options.window) return;
  window = std::make_unique<WindowLoop>(*app);
  if (!window->Open(GameSettings::Get().title)) throw DriverFailure(Screen::Problem());
}

// Defined here because the header only declares App and WindowLoop, and a unique_ptr needs the
// whole type to delete its object.
Game::~Game() = default;

// The flag is set before any work is done. Open, and the waits inside GameSteps::OpenPopup, call
// Begin again while it still runs, and would otherwise recurse without end.
void Game::Begin() {
  if (std::exchange(begun, true)) return;
  // The ads preference is read here once. A value stored after the game has begun no longer
  // changes these two answers.
  if (!options.window && !Preferences::Has(GameSteps::kAdsKey)) StandIns::AnswerAlways("Ads.Network", "absent");
  if (Preferences::GetInt(GameSteps::kAdsKey) == GameSteps::kAdsReady) StandIns::AnswerAlways("Ads.Load", "ready");
  if (!options.language.empty()) GameSteps::SetLanguage(options.language);
  if (options.open.empty()) return Launch::Begin();
  Open(options.open);
}

// A scene wins over a popup of the same name. If `Options::open` is set too, Begin opens that one
// first, and this name follows.
void Game::Open(const std::string& name) {
  Begin();
  if (ContentFiles::Exists(Concat("scenes/", name, ".json"))) return void(Scenes::LoadNow(name));
  if (!Assets::Exists<Template>("Popups/" + name))
    throw DriverFailure(Concat("there is no scene or popup \"", name, "\""));
  GameSteps::OpenPopup(*this, name);
}

// Step(0) lets no time pass but still begins the game. With a window, waiting events are taken in
// before the frame that should react to them.
void Game::Step(int frames) {
  Begin();
  for (int i = 0; i < frames; ++i) {
    if (window) {
      window->TakeEvents();
      window->KeepPace();
    }
    app->Step();
  }
}

void Game::Advance(double seconds) { Step(FramesIn(seconds)); }

// The test runs before the first frame, so a condition that already holds costs no time. It also
// runs once more after the last allowed frame: a limit of 10 s allows 600 frames and 601 tests.
void Game::Until(const std::string& what, const std::function<bool()>& test, double limit) {
  Begin();
  for (int left = FramesIn(limit); !test(); --left) {
    if (left <= 0) Fail(Concat("Until \"", what, "\": not within ", Report::Seconds(limit)));
    Step();
  }
}

void Game::UntilQuiet(double limit) {
  int quiet = 0;
  std::string last;
  // The extra frames let a game that comes to rest just at the limit still prove it: 10 s allows
  // 600 + 12 frames. Even a game at rest from the start takes 12 frames.
  for (int left = FramesIn(limit) + kQuietFrames; quiet < kQuietFrames; --left) {
    if (left <= 0) Fail(Concat("not quiet within ", Report::Seconds(limit), ": ", last));
    Step();
    const std::string stirs = WhatStirs();
    quiet = stirs.empty() ? quiet + 1 : 0;
    // Keeps the latest cause, because the frame in which the time runs out may itself be a quiet
    // one.
    if (!stirs.empty()) last = stirs;
  }
}

void Game::UntilShows(const std::string& text, double limit) {
  Until(Concat("the screen shows '", text, "'"), [&] { return Shows(text); }, limit);
}

// Being loaded is not enough: the scene with this name must also be the active one.
void Game::UntilScene(const std::string& name, double limit) {
  Until(Concat(name, " is the active scene"), [&] { return Scenes::Get(name) == &Scenes::Active(); }, limit);
}

void Game::UntilPopup(const std::string& name, double limit) {
  Until(name + " is open", [&] { return IsPopupOpen(name); }, limit);
}

bool Game::HasQuit() const { return app->IsQuitRequested(); }

// Goes straight to the App instead of through Step, so the whole span is handed over as one frame,
// without window events or pacing.
void Game::LongFrame(double seconds) {
  Begin();
  app->Step(seconds);
}

void Game::Background(double seconds) {
  SetInBackground(true);
  app->Step(seconds);
  SetInBackground(false);
}

void Game::SetInBackground(bool inBackground) {
  Begin();
  app->SetInBackground(inBackground);
}

void Game::SetUtc(DateTime utc) {
  // The span must be taken before the clock changes, or it would be zero. Going from 12:00 to
  // 15:00 skips three hours, and an earlier time gives a negative span.
  GameSteps::SkipTime(utc - Clock::Utc());
  Clock::SetUtc(utc);
}

void Game::SetOnline(bool online) {
  // Works on a copy of the current device, so everything except the connection stays as it is.
  Device device = Device::Current();
  device.reachability = online ? Reachability::Wifi : Reachability::None;
  Device::Change(device);
}

Vec2 Game::Reach(const std::string& nameOrPath) {
  return ReachFound(nameOrPath, [&] { return Sight::Named(nameOrPath); });
}

Vec2 Game::ReachText(const std::string& text) {
  // The quotation marks are more than decoration for the message: GameSteps::DrawerPointFor takes
  // a quoted `what` as a text and an unquoted one as a name.
  return ReachFound(Concat("\"", text, "\""), [&] { return Sight::Labelled(text); });
}

// Each pass searches afresh, since objects may come and go between frames. The result is a point
// that is valid now, so the caller should press before it lets time pass.
Vec2 Game::ReachFound(const std::string& what, const Finder& find) {
  Begin();
  std::string obstacle;
  // The box from the previous pass. The first pass has no earlier box to compare with, so even a
  // widget at rest normally has to wait a frame.
  Box before;
  for (int left = FramesIn(kTapTimeoutSeconds); left > 0; --left, Step()) {
    obstacle = "nothing like it is on the screen";
    const std::vector<GameObject*> objects = find();
    if (objects.empty()) {
      // The widget may sit in a closed drawer, so tap the drawer's opener and look again. That tap
      // takes five frames of its own (one down, three held, one up), which `left` does not count.
      if (const std::optional<Vec2> opener = GameSteps::DrawerPointFor(what)) TapAt(*opener);
    }
    bool isFrontMost = true;
    for (GameObject* const object : objects) {
      const Sight::Reach reach = Sight::ReachOf(*object);
      // If nothing can be tapped, the message names what hinders the front-most object, even if
      // others behind it were tried as well.
      if (std::exchange(isFrontMost, false)) obstacle = reach.obstacle;
      if (!reach.point) continue;
      const Box now = Sight::BoxOf(*object).value_or(Box());
      // Stores the new box and compares it with the old one in one go. If another object has
      // become the first reachable one, the boxes usually differ, and the wait goes on.
      if (IsStill(std::exchange(before, now), now)) return *reach.point;
      obstacle = "it does not stand still";
      // Stay with the front-most object that can be reached. Without this, a still object further
      // back could be tapped while the front one moves.
      break;
    }
  }
  Fail(Concat("cannot tap ", what, ": ", obstacle));
}

void Game::TapAt(Vec2 point) { Drag(point, point, 0); }

void Game::Drag(Vec2 from, Vec2 to, float seconds) {
  // Checked before the finger goes down, so that a bad target does not leave a finger on the
  // screen. FingerDown checks the start.
  CheckPoint(to);
  FingerDown(from);
  // A tap is a drag of no length, and this minimum holds it for three frames between press and
  // release.
  FingerTo(to, std::max(seconds, float(kFramesOfATap * App::kFixedStep)));
  FingerUp();
}

void Game::CheckPoint(Vec2 point) const {
  const Box screen{{}, {float(Device::Current().width), float(Device::Current().height)}};
  if (!screen.Contains(point)) throw DriverFailure("that point is off the screen");
}

void Game::FingerDown(Vec2 point, int finger) {
  Begin();
  CheckPoint(point);
  if (app->IsInBackground()) throw DriverFailure("the game is in the background");
  // Remembers the place as it presses. FingerTo and FingerUp rely on this entry and throw without
  // it.
  InputFeed::Press(fingers[finger] = point, finger);
  Step();
}

void Game::FingerTo(Vec2 point, float seconds, int finger) {
  CheckPoint(point);
  // The stored place becomes the target at once, while `from` keeps the old one for the path.
  const Vec2 from = std::exchange(PlaceOf(finger, fingers), point);
  const int frames = std::max(FramesIn(seconds), 1);
  for (int frame = 1; frame <= frames; ++frame) {
    // Frame 9 of 18 lies halfway, and the last frame hits the target exactly. If the target is the
    // old place, no move is sent, and the finger just rests there for the time.
    if (from != point) InputFeed::Move(Lerp(from, point, float(frame) / float(frames)), finger);
    Step();
  }
}

void Game::FingerUp(int finger) {
  InputFeed::Release(PlaceOf(finger, fingers), finger);
  fingers.erase(finger);
  Step();
}

// Both squares are turned into points before the finger goes down, so a missing square fails
// without a touch. The swipe itself takes 9 frames.
void Game::Swipe(Square from, Square to) { Drag(PointOf(from), PointOf(to), kSwipeSeconds); }

void Game::Type(const std::string& text) {
  Begin();
  if (!Input::Selected()) Fail("cannot type: no field has been tapped");
  bool isFirst = true;
  for (const std::string& line : Strings::Split(text, '\n')) {
    // Enter goes between lines, not before the first: "ab\ncd" becomes ab, Enter, cd. All of it is
    // fed before a single step.
    if (!std::exchange(isFirst, false)) InputFeed::PressKey(Key::Enter);
    if (!line.empty()) InputFeed::Type(line);
  }
  Step();
}

void Game::Back() {
  Begin();
  InputFeed::PressKey(Key::Back);
  Step();
}

std::string Game::Text(const std::string& nameOrPath) {
  const GameObject* const object = Find(nameOrPath);
  const ::Text* const text = object ? object->GetFirstBelow<::Text>() : nullptr;
  if (!text) Fail(Concat("no text called ", nameOrPath, " is on the screen"));
  return text->Shown();
}

std::vector<std::string> Game::Texts() {
  Begin();
  return Sight::Texts();
}

bool Game::Shows(const std::string& text) {
  // Both sides go through AsRead, so the search compares them in the same form.
  const std::string read = Sight::AsRead(text);
  return std::ranges::any_of(
      Texts(), [&](const std::string& shown) { return Sight::AsRead(shown).find(read) != std::string::npos; });
}

GameObject* Game::Find(const std::string& nameOrPath) {
  Begin();
  const std::vector<GameObject*> found = Sight::Named(nameOrPath);
  return found.empty() ? nullptr : found.front();
}

// Unlike Reach, this neither waits nor checks whether something covers the object.
Vec2 Game::PointOf(const std::string& nameOrPath) {
  const GameObject* const object = Find(nameOrPath);
  const std::optional<Box> box = object ? Sight::BoxOf(*object) : std::nullopt;
  if (!box) Fail(nameOrPath + " is not on the screen");
  return box->Center();
}

Vec2 Game::PointOf(Square square) {
  const std::optional<Vec2> point = GameSteps::PointOf(square);
  if (!point) Fail(Concat("there is no square ", square.column, ",", square.row));
  return *point;
}

bool Game::IsPopupOpen(const std::string& name) {
  const std::vector<std::string> open = GameSteps::OpenPopups();
  return std::ranges::find(open, name) != open.end();
}

FakeWeb& Game::Web() { return FakeWeb::Current(); }

const std::vector<DeviceCall>& Game::Recorded() const { return StandIns::Recorded(); }

FakeCloud& Game::Cloud() { return FakeCloud::Current(); }

std::filesystem::path Game::Picture(const std::string& name) {
  const std::filesystem::path file = Setup::ProjectFolder() / "build" / "pictures" / (name + ".png");
  return SavePicture(file);
}

std::filesystem::path Game::SavePicture(const std::filesystem::path& name) {
  // If `name` is absolute, the path operator drops `options.files`, so such a path is used as it
  // stands.
  std::filesystem::path file = (options.files / name).lexically_normal();
  Begin();
  const ::Picture picture = Screen::Capture();
  if (picture.IsEmpty()) throw DriverFailure(Screen::Problem());
  if (!picture.SavePng(file)) throw DriverFailure("cannot write " + file.string());
  return file;
}

std::string Game::Describe() {
  std::vector<Report::Line> lines = Report::Lines();
  const std::vector<std::string> texts = Sight::Texts();
  const std::vector<std::string> popups = GameSteps::OpenPopups();
  const Hit middle = Input::HitAt(Device::Current().SafeArea().Center());
  // The added lines follow the first line of the report, so that one must exist.
  lines.insert(
      lines.begin() + 1,
      {{"popups", popups.empty() ? "none" : Strings::Join(popups, ", ")},
       {"texts",
        texts.empty() ? "none" : Concat("\"", Strings::Replace(Strings::Join(texts, "\" \""), "\n", "\\n"), "\"")},
       {"touches", Input::IsBlocked() ? "are blocked"
                   : middle           ? "in the middle go to " + Sight::ShortPath(*middle.object)
                                      : "in the middle go to nothing"}});
  std::string text;
  for (Report::Line& line : lines) {
    // Leaves at least one space after the heading: "texts" is filled up to 10 characters, while a
    // heading of 12 becomes 13.
    line.heading.resize(std::max(line.heading.size() + 1, kHeadingWidth), ' ');
    text += Concat("  ", line.heading, line.text, "\n");
  }
  return text;
}

// The seed is part of the message so that the run can be repeated with the same one.
void Game::Fail(const std::string& why) {
  throw DriverFailure(Concat(why, " (game time ", Report::Seconds(Clock::Unscaled()), ", frame ", Clock::Frame(),
                             ", seed ", options.seed, ")"),
                      Describe());
}

void Game::Kill() {
  if (beforeKill) beforeKill();
  // SIGKILL can't be caught and skips all cleanup at exit, so buffered output would be lost
  // without this.
  std::fflush(nullptr);
  std::raise(SIGKILL);
  // `raise` may return as far as the compiler knows. This keeps the promise of [[noreturn]].
  std::abort();
}
