#include "tools/leveltool/PlayPool.h"

#include <fcntl.h>
#include <sys/mman.h>
#include <sys/prctl.h>
#include <sys/wait.h>
#include <unistd.h>

#include <atomic>
#include <csignal>
#include <cstdio>
#include <stdexcept>

#include "engine/files/TempFolder.h"
#include "engine/objects/Fault.h"
#include "engine/objects/Log.h"
#include "engine/objects/Strings.h"
#include "tools/leveltool/LevelPlayer.h"

namespace {

// In seconds of real time. After this time the process is killed, because a frame of the play probably never ends.
constexpr unsigned kLongestPlay = 120;

// An array that the parent and its child processes share. All its values begin as 0.
template <class T>
class Shared {
 public:
  explicit Shared(size_t count) : bytes(count * sizeof(T)) {
    memory = mmap(nullptr, bytes, PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0);
    if (memory == MAP_FAILED) throw std::runtime_error("there is no memory for so many plays");
  }
  Shared(const Shared&) = delete;
  ~Shared() { munmap(memory, bytes); }

  T& operator[](size_t index) const { return static_cast<T*>(memory)[index]; }

 private:
  size_t bytes;
  void* memory;
};

[[noreturn]] void Work(std::span<const PlayOrder> orders, const Shared<PlayResult>& results, std::atomic<size_t>& next,
                       const std::filesystem::path& dataFolder, int most) noexcept {
  prctl(PR_SET_PDEATHSIG, SIGKILL);
  Log::SetPrinted(LogKind::Error);
  LevelPlayer player(dataFolder);
  if (!Fault::All().empty()) _exit(EXIT_FAILURE);
  // Print nothing from here on. The first error of each play is stored in its result.
  dup2(open("/dev/null", O_WRONLY), STDERR_FILENO);
  for (int played = 0; played < most; ++played) {
    const size_t index = next++;
    if (index >= orders.size()) break;
    alarm(kLongestPlay);
    results[index].end = PlayResult::End::Crash;
    results[index] = player.Play(orders[index]);
  }
  _exit(0);
}

}  // namespace

std::vector<PlayResult> PlayAll(std::span<const PlayOrder> orders, int processes, int playsOfAProcess) {
  if (orders.empty()) return {};
  const Shared<PlayResult> results(orders.size());
  const Shared<std::atomic<size_t>> counter(1);
  std::atomic<size_t>& next = counter[0];
  const TempFolder data;
  std::fflush(nullptr);
  int started = 0;
  for (int running = 0; running > 0 || next < orders.size(); --running) {
    for (; running < processes && next + running < orders.size(); ++running) {
      const pid_t child = fork();
      if (child < 0) throw std::runtime_error("no process can be started");
      if (child == 0) Work(orders, results, next, data.Path() / Concat(started), playsOfAProcess);
      ++started;
    }
    wait(nullptr);
    if (next == 0) throw std::runtime_error("the level scene does not start without faults");
  }
  return {&results[0], &results[0] + orders.size()};
}
