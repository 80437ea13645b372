/*
 * Runs the game as a child process several times and keeps the shortest time and the smallest peak
 * memory, each for itself, so the two may stem from different rounds. A run that can't be started
 * or ends badly stops the measurement, and the note then says so.
 */
#include <spawn.h>
#include <sys/resource.h>
#include <sys/wait.h>
#include <unistd.h>

#include "engine/objects/Strings.h"
#include "tools/bench/Figures.h"

namespace {

constexpr int kRounds = 7;
constexpr double kKilobytesInMegabyte = 1024;

struct Run {
  double milliseconds;
  double megabytes;
};

// Starts the game, which draws one frame without a window and ends. The measured time includes this end.
std::optional<Run> RunToFirstFrame(std::string program) {
  std::string option = "--first-frame";
  // The argument list takes writable characters and ends with a null pointer. It only points into
  // the two strings, which therefore have to outlive the spawn.
  char* const arguments[] = {program.data(), option.data(), nullptr};
  const auto start = std::chrono::steady_clock::now();
  pid_t child = 0;
  if (posix_spawn(&child, program.c_str(), nullptr, nullptr, arguments, environ) != 0) return std::nullopt;
  int status = 0;
  rusage usage{};
  // Waits for this one child and gets its own resource usage. A status other than 0 covers both an
  // error code and an end by a signal.
  if (wait4(child, &status, 0, &usage) != child || status != 0) return std::nullopt;
  const std::chrono::duration<double, std::milli> passed = std::chrono::steady_clock::now() - start;
  // Linux reports the peak in kilobytes: 153600 becomes 150 MB.
  return Run{passed.count(), double(usage.ru_maxrss) / kKilobytesInMegabyte};
}

}  // namespace

Figures MeasureStart() {
  Figure time{.name = "process start to first frame", .limit = 400, .unit = "ms"};
  Figure memory{.name = "peak memory at 1920 x 1080", .limit = 150, .unit = "MB"};
  // The game is looked for beside this program, whatever the working directory is.
  const std::string game = std::filesystem::read_symlink("/proc/self/exe").replace_filename("cinnamon-manor");
  for (int round = 0; round < kRounds; ++round) {
    const std::optional<Run> run = RunToFirstFrame(game);
    if (!run) {
      time.note = Concat(game, " --first-frame did not run through");
      return {time, memory};
    }
    time.value = std::min(time.value.value_or(run->milliseconds), run->milliseconds);
    memory.value = std::min(memory.value.value_or(run->megabytes), run->megabytes);
  }
  time.note = "by the clock on the wall";
  memory.note = "resident, with the graphics driver";
  return {time, memory};
}
