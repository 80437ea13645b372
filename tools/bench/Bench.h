#pragma once

#include <cstdint>
#include <filesystem>
#include <functional>
#include <optional>
#include <string>
#include <utility>
#include <vector>

#include "engine/run/App.h"

// An App without the game, at 1920 x 1080, on a data folder that goes with it.
class Bench {
 public:
  // `files`: paths and texts that are added to the game's content. With an installer the game's services run.
  explicit Bench(Setup::Drawing drawing, const std::vector<std::pair<std::string, std::string>>& files = {},
                 const std::string& installer = {});
  Bench(const Bench&) = delete;
  Bench& operator=(const Bench&) = delete;
  ~Bench();

  void Step() { app->Step(); }
  void Restart();

 private:
  std::filesystem::path folder;
  Setup setup;
  std::optional<App> app;
};

// What one call costs in milliseconds of processor time, of all threads together, as the mean of `calls`. Other
// programs disturb it less than the clock on the wall; callers still take the best of several rounds.
double Cost(const std::function<void()>& call, int calls = 1);
double BestOf(int rounds, const std::function<double()>& measure);

// How often this thread has called `new`.
int64_t Allocations();

// With three digits that count.
std::string Rounded(double value);
