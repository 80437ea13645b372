#include "tools/driver/Session.h"

#include <sys/mman.h>
#include <sys/wait.h>
#include <unistd.h>

#include <cstdio>
#include <cstring>

#include "engine/app/App.h"
#include "engine/objects/Strings.h"
#include "engine/time/Clock.h"
#include "tools/driver/Script.h"

namespace {

// In memory that the session and its children share.
struct Ledger {
  bool allOk = true;
  bool startAgain = false;
  bool endedAsPlanned = false;
  bool online = true;
  int64_t utcTicks = 0;
};

Ledger* ledger = nullptr;

void Print(const Script::Outcome& outcome) {
  if (!outcome.ok) ledger->allOk = false;
  std::fputs(outcome.printed.c_str(), stdout);
  std::fflush(stdout);
}

// Byte by byte: what this process does not take is left for the next one.
std::optional<std::string> ReadLine(int input) {
  std::string line;
  char letter = 0;
  while (read(input, &letter, 1) == 1) {
    if (letter == '\n') return line;
    line += letter;
  }
  return line.empty() ? std::nullopt : std::optional(line);
}

void PlanNextStart(Words& words) {
  words.End();
  if (!ledger) throw DriverFailure("only a driven session can start the game again");
  ledger->startAgain = true;
  ledger->online = Device::Current().IsOnline();
  ledger->utcTicks = Clock::Utc().Ticks();
}

Script::Answer Restart(Game& game, Words& words) {
  PlanNextStart(words);
  // A phone pauses a game before it closes it.
  game.SetInBackground(true);
  return {};
}

Script::Answer Kill(Game& game, Words& words) {
  PlanNextStart(words);
  ledger->endedAsPlanned = true;
  Print({true, "ok\n"});
  game.Kill();
}

const bool kAdded[] = {Script::AddVerb("restart", Restart), Script::AddVerb("kill", Kill)};

void Serve(Game::Options options, int input) {
  if (ledger->utcTicks != 0) options.utc = DateTime::FromTicks(ledger->utcTicks, DateTime::Kind::Utc);
  if (!ledger->online) options.device.reachability = Reachability::None;
  try {
    Game game(std::move(options));
    while (!ledger->startAgain) {
      const std::optional<std::string> line = ReadLine(input);
      if (!line) break;
      Print(Script::Run(game, *line));
    }
  } catch (const DriverFailure& failure) {
    Print({false, Concat("no ", failure.what(), "\n")});
  }
  ledger->endedAsPlanned = true;
}

}  // namespace

bool DriveGame(const Game::Options& options, int input) {
  void* const memory = mmap(nullptr, sizeof(Ledger), PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0);
  if (memory == MAP_FAILED) return false;
  ledger = std::construct_at(static_cast<Ledger*>(memory));
  do {
    ledger->startAgain = false;
    ledger->endedAsPlanned = false;
    std::fflush(nullptr);
    const pid_t child = fork();
    if (child == 0) {
      Serve(options, input);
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
  const bool allOk = ledger->allOk;
  munmap(std::exchange(ledger, nullptr), sizeof(Ledger));
  return allOk;
}
