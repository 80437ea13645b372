/*
 * Provides the benchmarks with a running game and with measures of processor time and allocations.
 * A Bench first writes the extra content into a temporary folder and only then starts the App,
 * which reads it. The replaced `new` works for the whole program, but counts for each thread
 * separately.
 */
#include "tools/bench/Bench.h"

#include <unistd.h>

#include <cstdio>
#include <ctime>
#include <fstream>

#include "engine/objects/Strings.h"

namespace {

thread_local int64_t allocations = 0;

double ProcessorMilliseconds() {
  timespec time{};
  clock_gettime(CLOCK_PROCESS_CPUTIME_ID, &time);
  return double(time.tv_sec) * 1e3 + double(time.tv_nsec) / 1e6;
}

}  // namespace

void* operator new(size_t size) {
  ++allocations;
  // `malloc` may return null for 0 bytes, which would look like a lack of memory.
  if (void* const memory = std::malloc(std::max<size_t>(size, 1))) return memory;
  throw std::bad_alloc();
}

void operator delete(void* memory) noexcept { std::free(memory); }

void operator delete(void* memory, size_t) noexcept { std::free(memory); }

Bench::Bench(Setup::Drawing drawing, const std::vector<std::pair<std::string, std::string>>& files,
             const std::string& installer)
    : folder(std::filesystem::temp_directory_path() / Concat("manor-bench-", getpid())) {
  setup.drawing = drawing;
  setup.installer = installer;
  setup.dataFolder = folder / "data";
  setup.content = Setup::GameContent();
  setup.content.push_back(folder / "content");
  std::filesystem::create_directories(setup.dataFolder);
  std::filesystem::create_directories(setup.content.back());
  for (const auto& [file, text] : files) {
    const std::filesystem::path path = setup.content.back() / file;
    std::filesystem::create_directories(path.parent_path());
    std::ofstream(path) << text;
  }
  app.emplace(setup);
}

Bench::~Bench() {
  // The App has to end before its folder is deleted.
  app.reset();
  std::error_code ignored;
  std::filesystem::remove_all(folder, ignored);
}

void Bench::Restart() {
  // Ends the old App before the new one starts. The data folder stays.
  app.reset();
  app.emplace(setup);
}

double Cost(const std::function<void()>& call, int calls) {
  const double start = ProcessorMilliseconds();
  for (int i = 0; i < calls; ++i) call();
  return (ProcessorMilliseconds() - start) / calls;
}

double BestOf(int rounds, const std::function<double()>& measure) {
  double best = measure();
  for (int i = 1; i < rounds; ++i) best = std::min(best, measure());
  return best;
}

int64_t Allocations() { return allocations; }

std::string Rounded(double value) {
  std::array<char, 32> text{};
  // 0.12345 gives "0.123", and 1234.5 takes the second format.
  std::snprintf(text.data(), text.size(), value < 100 ? "%.3g" : "%.0f", value);
  return text.data();
}
