#pragma once

#include <cstdint>
#include <filesystem>
#include <functional>
#include <optional>
#include <string>
#include <utility>
#include <vector>

#include "engine/run/App.h"

// An App for measurements without the driver. Its screen has 1920 x 1080 pixels, and its data folder is deleted with
// this object.
class Bench {
 public:
  // Adds `files` to the game's content, each a path and its text. Pass the `installer` of Launch::GameSetup if the
  // game's services should run too.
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

// Makes the call `calls` times, and returns the mean cost of one call in milliseconds. The cost is the processor time
// of all threads. Other programs disturb it less than the time that passes, but callers should still take the best of
// several rounds.
double Cost(const std::function<void()>& call, int calls = 1);
double BestOf(int rounds, const std::function<double()>& measure);

// Returns how many times this thread has called `new` so far.
int64_t Allocations();

// Returns the value with three significant digits, such as "0.123" or "12.3". From 100 on it is rounded to a whole
// number.
std::string Rounded(double value);
