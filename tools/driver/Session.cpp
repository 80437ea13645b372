#include "tools/driver/Session.h"

#include <sys/mman.h>
#include <sys/prctl.h>
#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <csignal>
#include <cstdio>
#include <cstring>
#include <fstream>
#include <map>

#include "engine/cloud/FakeCloud.h"
#include "engine/device/Notifications.h"
#include "engine/device/System.h"
#include "engine/objects/Log.h"
#include "engine/objects/Strings.h"
#include "engine/run/App.h"
#include "engine/time/Clock.h"
#include "tools/driver/Monkey.h"
#include "tools/driver/Script.h"

namespace {

// The state that the session shares with the child processes in which the game runs. It lies in shared memory.
struct Ledger {
  bool allOk = true;
  bool startAgain = false;
  bool endedAsPlanned = false;
  bool online = true;
  int64_t utcTicks = 0;
  double serverAhead = 0;
  // The id of the reminder that the player presses to start the game again.
  std::optional<int> openedBy;
  // The place of the shortcut that the player presses to start the game again, in the menu of the game's icon. 0 if the
  // player presses none.
  int shortcut = 0;
  std::optional<Monkey> monkey;
};

Ledger* ledger = nullptr;

void Print(const Script::Outcome& outcome) {
  if (!outcome.ok) ledger->allOk = false;
  std::fputs(outcome.printed.c_str(), stdout);
  std::fflush(stdout);
}

// Reads byte by byte, so that everything after this line is left for the next process.
std::optional<std::string> ReadLine(int input) {
  std::string line;
  char letter = 0;
  while (read(input, &letter, 1) == 1) {
    if (letter == '\n') return line;
    line += letter;
  }
  return line.empty() ? std::nullopt : std::optional(line);
}

void PlanNextStart() {
  if (!ledger) throw DriverFailure("only a driven session can start the game again");
  ledger->startAgain = true;
  ledger->openedBy.reset();
  ledger->shortcut = 0;
  ledger->online = Device::Current().IsOnline();
  ledger->utcTicks = Clock::Utc().Ticks();
  ledger->serverAhead = FakeCloud::Current().ServerAhead();
}

// Lets the player start the game again by pressing this reminder. If the reminder's time is still to come, moves the
// clock to it.
void PlanPress(int reminder) {
  for (const Notification& scheduled : Notifications::Current().Scheduled()) {
    if (scheduled.id != reminder) continue;
    ledger->openedBy = reminder;
    ledger->utcTicks = std::max(ledger->utcTicks, scheduled.time.AddSeconds(1).Ticks());
  }
  if (!ledger->openedBy) throw DriverFailure(Concat("no reminder ", reminder, " is scheduled"));
}

Script::Answer Restart(Game& game, Words& words) {
  if (words.Take("shortcut")) {
    const int place = int(words.Number());
    const int count = int(System::Current().Shortcuts().size());
    words.End();
    if (place < 1 || place > count) throw DriverFailure(Concat("the launcher has ", count, " shortcuts"));
    PlanNextStart();
    ledger->shortcut = place;
    game.SetInBackground(true);
    return {};
  }
  const std::optional<int> reminder = words.IsEmpty() ? std::nullopt : std::optional(int(words.Number()));
  words.End();
  PlanNextStart();
  // A phone pauses a game before it closes it.
  game.SetInBackground(true);
  if (reminder) PlanPress(*reminder);
  return {};
}

Script::Answer Kill(Game& game, Words& words) {
  words.End();
  PlanNextStart();
  ledger->endedAsPlanned = true;
  if (!ledger->monkey) Print({true, "ok\n"});
  game.Kill();
}

const bool kAdded[] = {Script::AddVerb("restart [REMINDER | shortcut PLACE]", Restart), Script::AddVerb("kill", Kill)};

// Runs the commands of one process, until the game must start again or there are no more commands.
using Commands = std::function<void(Game&)>;

void Serve(Game::Options options, const Commands& commands) {
  if (ledger->utcTicks != 0) options.utc = DateTime::FromTicks(ledger->utcTicks, DateTime::Kind::Utc);
  if (!ledger->online) options.device.reachability = Reachability::None;
  options.adjust = [adjust = options.adjust](Setup& setup) {
    if (adjust) adjust(setup);
    setup.services.openedByNotification = ledger->openedBy;
    if (ledger->shortcut > 0) setup.services.openedByShortcut = Concat(ledger->shortcut);
  };
  try {
    Game game(std::move(options));
    game.Cloud().SetServerAhead(ledger->serverAhead);
    commands(game);
  } catch (const DriverFailure& failure) {
    Print({false, Concat("no ", failure.what(), "\n")});
  }
  ledger->endedAsPlanned = true;
}

// Runs the game in a child process, and in a new one after each `restart` or `kill`. Returns the ledger as it is at the
// end.
Ledger RunSession(const Game::Options& options, const Ledger& first, const Commands& commands) {
  void* const memory = mmap(nullptr, sizeof(Ledger), PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0);
  if (memory == MAP_FAILED) return {.allOk = false};
  ledger = std::construct_at(static_cast<Ledger*>(memory), first);
  const pid_t session = getpid();
  do {
    ledger->startAgain = false;
    ledger->endedAsPlanned = false;
    std::fflush(nullptr);
    const pid_t child = fork();
    if (child == 0) {
      // If the session is killed, the game ends too. Otherwise it would go on writing its data.
      prctl(PR_SET_PDEATHSIG, SIGKILL);
      if (getppid() != session) _exit(0);
      Serve(options, commands);
      _exit(0);
    }
    int status = 0;
    if (child > 0) waitpid(child, &status, 0);
    if (!ledger->endedAsPlanned) {
      Print({false, Concat("no the game has crashed: ", WIFSIGNALED(status) ? strsignal(WTERMSIG(status)) : "it ended",
                           "\n")});
      break;
    }
  } while (ledger->startAgain);
  const Ledger last = *ledger;
  munmap(std::exchange(ledger, nullptr), sizeof(Ledger));
  return last;
}

// Begins a comment line in the monkey's replay, which names a scene or popup that has just opened.
constexpr std::string_view kMeets = "# meets ";

// Lets the monkey play in one process of its session.
class MonkeyRun : public Tracked {
 public:
  MonkeyRun(Game& game, const std::filesystem::path& replay) : game(game), script(replay, std::ios::app) {
    Log::OnLine.Add(this, [this](LogKind kind, const std::string& line) {
      // Ignore errors without a connection. Many calls then fail and log one, as they should.
      if (kind == LogKind::Error && error.empty() && Device::Current().IsOnline()) error = line;
    });
  }

  void Play(int prelude) {
    if (!Preferences::Has(GameSteps::kAdsKey)) Do("ads ready");
    while (GoesOn()) {
      const std::optional<std::string> line = ReadLine(prelude);
      if (!line) break;
      Do(*line);
    }
    while (GoesOn()) {
      const std::optional<std::string> action = game.HasQuit() ? "restart" : ledger->monkey->NextAction(game);
      if (!action) return;
      NoteScreens();
      if (ledger->monkey->IsAtDeadEnd()) return Print({false, game.Describe() + "no dead end\n"});
      for (const std::string& line : Strings::Split(*action, '\n')) {
        if (GoesOn()) Do(line);
      }
    }
  }

 private:
  static bool GoesOn() { return ledger->allOk && !ledger->startAgain; }

  void NoteScreens() {
    std::vector<std::string> now = GameSteps::OpenPopups();
    now.push_back(Scenes::Active().Name());
    for (const std::string& name : now) {
      if (std::ranges::find(screens, name) == screens.end()) script << kMeets << name << "\n";
    }
    screens = std::move(now);
  }

  // Writes the command to the replay before it runs, because it may end this process.
  void Do(const std::string& line) {
    script << line << "\n" << std::flush;
    const Script::Outcome outcome = Script::Run(game, line);
    if (!outcome.ok) return Print(outcome);
    if (!error.empty()) Print({false, Concat(game.Describe(), "no error line: ", error, "\n")});
  }

  Game& game;
  std::ofstream script;
  std::vector<std::string> screens;
  std::string error;
};

// Returns the scenes and popups that the replay names, with how often each one opened.
std::string ScreensMet(const std::filesystem::path& replay) {
  std::map<std::string, int> times;
  std::ifstream script(replay);
  for (std::string line; std::getline(script, line);) {
    if (line.starts_with(kMeets)) ++times[line.substr(kMeets.size())];
  }
  std::vector<std::string> met;
  for (const auto& [name, count] : times) met.push_back(Concat(name, " ", count));
  return Strings::Join(met, ", ");
}

}  // namespace

bool DriveGame(const Game::Options& options, int input) {
  const auto answer = [input](Game& game) {
    while (!ledger->startAgain) {
      const std::optional<std::string> line = ReadLine(input);
      if (!line) break;
      Print(Script::Run(game, *line));
    }
  };
  return RunSession(options, {}, answer).allOk;
}

bool RunMonkey(const Game::Options& options, int actions, int prelude, const std::filesystem::path& replay) {
  std::filesystem::create_directories(replay.parent_path());
  std::ofstream(replay) << "# --seed " << options.seed << "\n";
  const Ledger last = RunSession(options, {.monkey = Monkey(actions, options.seed)},
                                 [&](Game& game) { MonkeyRun(game, replay).Play(prelude); });
  std::printf("  met %s\n", ScreensMet(replay).c_str());
  const int done = last.monkey ? last.monkey->ActionsDone() : 0;
  if (last.allOk) {
    std::printf("ok %d actions without a finding\n", done);
    std::filesystem::remove(replay);
  } else {
    std::printf("after %d actions; with the same options this replays them: --drive %s\n", done, replay.c_str());
  }
  return last.allOk;
}
