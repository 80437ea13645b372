#include "tests/driver/Play.h"

#include <gtest/gtest-spi.h>

#include <fstream>

#include "engine/draw/Screen.h"
#include "engine/files/UserFiles.h"
#include "engine/json/Node.h"
#include "engine/objects/Strings.h"
#include "engine/time/Clock.h"
#include "engine/web/FakeWeb.h"
#include "game/core/app/GameSettings.h"
#include "tests/support/ChildProcess.h"

namespace {

constexpr std::string_view kNotes = "notes";

// The file in which the child process notes its failures, one JSON line each. Each line is written at once, because the
// child can be killed at any moment.
class Notes : public testing::ScopedFakeTestPartResultReporter {
 public:
  explicit Notes(const std::filesystem::path& file)
      : ScopedFakeTestPartResultReporter(INTERCEPT_ONLY_CURRENT_THREAD, nullptr), stream(file) {}

  void ReportTestPartResult(const testing::TestPartResult& result) override {
    if (result.passed()) return;
    Json::Node note;
    note.Set("file", result.file_name() ? result.file_name() : "");
    note.Set("line", result.line_number());
    note.Set(result.skipped() ? "skipped" : "failure", result.message());
    Write(note);
  }

  void WriteEnd(DateTime utc) {
    Json::Node note;
    note.Set("ended", utc.Ticks());
    Write(note);
  }

 private:
  void Write(const Json::Node& note) { stream << note.ToText() << '\n' << std::flush; }

  std::ofstream stream;
};

std::filesystem::path EventsOfTests() { return Setup::ProjectFolder() / "tests" / "data" / "events"; }

void Skip(std::string_view reason) { GTEST_SKIP() << reason; }

std::string LeavePicture() {
  const testing::TestInfo* const test = testing::UnitTest::GetInstance()->current_test_info();
  const std::string name = Strings::Replace(Concat(test->test_suite_name(), ".", test->name(), ".png"), "/", "-");
  const std::filesystem::path file = std::filesystem::path("build") / "failures" / name;
  const Picture picture = Screen::Capture();
  return !picture.IsEmpty() && picture.SavePng(Setup::ProjectFolder() / file) ? "  picture   " + file.string() : "";
}

}  // namespace

class Playing {
 public:
  explicit Playing(const PlayOptions& options) : options(options), data(*options.data.shared) {}

  void Run(const std::function<void(Game&)>& body) {
    ChildProcess child([&] { return RunInChild(body); });
    const int code = child.Wait();
    data.changes.clear();
    if (!ReadNotes()) ADD_FAILURE() << "the game has crashed (exit code " << code << ")";
  }

 private:
  int RunInChild(const std::function<void(Game&)>& body) {
    Notes notes(mailbox.Path() / kNotes);
    DateTime ended;
    {
      Game game({.data = data.folder.Path(),
                 .seed = options.seed,
                 .device = options.device,
                 .open = options.open,
                 .language = options.language,
                 .utc = data.utc ? std::optional(data.utc->AddSeconds(options.after)) : std::nullopt,
                 .adjust = [this](Setup& setup) { Adjust(setup); }});
      ServeEvents(game);
      game.beforeKill = [&] { Finish(notes, Clock::Utc()); };
      for (const auto& change : data.changes) change();
      try {
        body(game);
      } catch (const DriverFailure& failure) {
        ADD_FAILURE() << failure.what() << "\n" << failure.seen << LeavePicture();
      } catch (const std::exception& error) {
        ADD_FAILURE() << error.what() << "\n" << game.Describe();
      }
      ended = Clock::Utc();
    }
    Finish(notes, ended);
    return 0;
  }

  void Adjust(Setup& setup) const {
    if (!options.realEvents) setup.content.insert(setup.content.begin(), EventsOfTests());
    if (options.adjust) options.adjust(setup);
  }

  void ServeEvents(Game& game) const {
    if (options.realEvents) return;
    for (const auto& file : std::filesystem::directory_iterator(EventsOfTests() / "served")) {
      const std::string address = Concat(GameSettings::Get().contentAddress, "tandrel/tilvessa/android/a/");
      game.Web().ServeText(address + file.path().filename().string(), ReadWholeFile(file.path()).value());
    }
  }

  void Finish(Notes& notes, DateTime utc) const {
    for (const std::string& fault : Fault::Take()) {
      if (options.faults == Forbid) ADD_FAILURE() << "fault: " << fault;
    }
    notes.WriteEnd(utc);
  }

  // Reports the child's failures in this process. Returns false if the child has crashed.
  bool ReadNotes() {
    bool ended = false;
    for (const std::string& line : Strings::Split(mailbox.Read(kNotes), '\n')) {
      const Json::Node note = Json::Parse(line);
      if (note.Has("failure"))
        ADD_FAILURE_AT(note["file"].Text().c_str(), note["line"].Int()) << note["failure"].Text();
      if (note.Has("skipped")) Skip(note["skipped"].Text());
      if (const std::optional<int64_t> ticks = note["ended"].AsInteger()) {
        data.utc = DateTime::FromTicks(*ticks, DateTime::Kind::Utc);
        ended = true;
      }
    }
    return ended;
  }

  const PlayOptions& options;
  DataFolder::Shared& data;
  TempFolder mailbox;
};

DataFolder& DataFolder::Prepare(std::function<void()> change) {
  shared->changes.push_back(std::move(change));
  return *this;
}

DataFolder& DataFolder::With(std::string key, Preferences::Value value) {
  return Prepare([key = std::move(key), value = std::move(value)] { Preferences::Set(key, value); });
}

void Play(const PlayOptions& options, const std::function<void(Game&)>& body) { Playing(options).Run(body); }
