#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <cstdio>
#include <limits>

#include "engine/files/ContentFiles.h"
#include "engine/objects/Fault.h"
#include "engine/objects/Strings.h"
#include "game/liveops/framework/bridge/BridgeSignals.h"
#include "game/liveops/framework/bridge/GrannyMissions.h"
#include "game/liveops/framework/bridge/HenryFortune.h"
#include "game/liveops/framework/schedule/CheckEventActivateDeActivate.h"
#include "tools/bench/Bench.h"
#include "tools/bench/Figures.h"
#include "tools/driver/AutoPlay.h"
#include "tools/driver/Game.h"

namespace {

// Every event is unlocked by then, and the board has the colours that they count.
constexpr int kLevelOfAllEvents = 61;
constexpr int kEventRounds = 9;
constexpr double kMostCostOfEvents = 1.2;

// All week, and switched on after a delay, which is the dearest to ask about.
void StartEveryEvent() {
  namespace Store = CheckEventActivateDeActivate;
  for (const std::filesystem::path file : ContentFiles::List("collections/schedules", ".json")) {
    const std::string event = file.stem().string();
    Store::SetUnlockedAt(event, 1);
    Store::SetTimerType(event, TimerType::Weekly);
    Store::SetStartWeekDay(event, Weekday::Monday);
    Store::SetEndWeekDay(event, Weekday::Sunday);
    Store::SetActivateTime(event, 1);
    Store::SetActivateFirstNextTime(event);
  }
  GrannyMissions::currentDropType = DropItemType::RedColor;
}

void StopEveryEvent() {
  for (const std::filesystem::path file : ContentFiles::List("collections/schedules", ".json")) {
    CheckEventActivateDeActivate::SetUnlockedAt(file.stem().string(), std::numeric_limits<int>::max());
  }
  // The daily tasks have no schedule.
  BridgeSignals::OnPieceDestroyed.Clear();
  BridgeSignals::OnBoosterUsed.Clear();
}

// The events are set only when the board stands, so that the same moves are made with and without them.
double CostOfLevel(const std::filesystem::path& data, bool withEvents) {
  Game game({.data = data});
  Manor::PrepareStore();
  game.Prefs().Set("Level", kLevelOfAllEvents);
  Manor::EnterLevel(game, kLevelOfAllEvents);
  withEvents ? StartEveryEvent() : StopEveryEvent();
  const double cost = Cost([&] { AutoPlay::PlayLevel(game); });
  if ((HenryFortune::GetScore() > 0) != withEvents) throw DriverFailure("the events did not count as they were set");
  if (const auto faults = Fault::Take(); !faults.empty()) throw DriverFailure(faults.front());
  return cost;
}

// A process has room for one Game only. None when the level could not be played.
std::optional<double> CostOfLevelInChild(bool withEvents) {
  int ends[2];
  if (pipe(ends) != 0) return std::nullopt;
  const auto data = std::filesystem::temp_directory_path() / Concat("manor-bench-events-", getpid());
  std::filesystem::create_directories(data);
  double cost = 0;
  const pid_t child = fork();
  if (child == 0) {
    try {
      cost = CostOfLevel(data, withEvents);
      _exit(write(ends[1], &cost, sizeof cost) < 0);
    } catch (const DriverFailure& failure) {
      std::fprintf(stderr, "%s\n", failure.what());
      _exit(1);
    }
  }
  close(ends[1]);
  const bool hasAnswered = read(ends[0], &cost, sizeof cost) == ssize_t(sizeof cost);
  close(ends[0]);
  if (child > 0) waitpid(child, nullptr, 0);
  std::filesystem::remove_all(data);
  return hasAnswered ? std::optional(cost) : std::nullopt;
}

}  // namespace

Figures MeasureEvents() {
  Figure figure{.name = "a level with every event, against none", .limit = kMostCostOfEvents, .unit = "x"};
  double with = std::numeric_limits<double>::max();
  double without = with;
  for (int round = 0; round < kEventRounds; ++round) {
    const std::optional<double> busy = CostOfLevelInChild(true);
    const std::optional<double> bare = CostOfLevelInChild(false);
    if (!busy || !bare) {
      figure.note = "the level could not be played";
      return {figure};
    }
    with = std::min(with, *busy);
    without = std::min(without, *bare);
  }
  figure.value = with / without;
  figure.note = Concat(Rounded(with), " ms against ", Rounded(without), " ms, by the automatic player");
  return {figure};
}
