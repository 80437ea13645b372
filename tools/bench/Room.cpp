#include <unistd.h>

#include <algorithm>

#include "engine/draw/Screen.h"
#include "engine/objects/Strings.h"
#include "game/meta/makeover/episodes/MakeoverAllEpisodeManager.h"
#include "tools/bench/Bench.h"
#include "tools/bench/Figures.h"
#include "tools/driver/Game.h"
#include "tools/driver/Rooms.h"

namespace {

constexpr int kEpisodes = 5;
constexpr int kThingsInARoom = 7;
constexpr int kRoomRounds = 5;
constexpr int kFramesARound = 60;
constexpr double kRoomSettles = 2;

// The worst of the five finished rooms.
Figures WalkThroughTheRooms(const std::filesystem::path& data) {
  Game::Options options{.data = data};
  options.device.width = 640;
  options.device.height = 360;
  Game game(options);
  if (!Screen::Start()) throw DriverFailure(Screen::Problem());
  Manor::GoHome(game);

  double update = 0;
  int drawCalls = 0;
  std::vector<double> megabytes;
  // Ends in the first room again, which shows what the others have left behind.
  for (int visit = 0; visit <= kEpisodes; ++visit) {
    const int episode = visit % kEpisodes + 1;
    MakeoverAllEpisodeManager::Instance->ChangeCurrentEpisode(episode);
    Rooms::Open(game, episode);
    Rooms::Furnish(game, kThingsInARoom, 1);
    game.Advance(kRoomSettles);
    update = std::max(update, BestOf(kRoomRounds, [&] { return Cost([&] { game.Step(); }, kFramesARound); }));
    Screen::Capture();
    drawCalls = std::max(drawCalls, Screen::LastStatistics().drawCalls);
    megabytes.push_back(double(Screen::LastStatistics().textureBytes) / (1 << 20));
  }
  return {{.name = "update of a room with its guest", .value = update, .limit = 1, .unit = "ms"},
          {.name = "draw calls of a room with its guest", .value = drawCalls, .limit = 40},
          {.name = "textures of the largest room", .value = std::ranges::max(megabytes), .limit = 128, .unit = "MB"},
          {.name = "textures left behind by the other rooms",
           .value = megabytes.back() - megabytes.front(),
           .limit = 4,
           .unit = "MB"}};
}

}  // namespace

Figures MeasureRoom() {
  const auto data = std::filesystem::temp_directory_path() / Concat("manor-bench-room-", getpid());
  std::filesystem::create_directories(data);
  Figures figures;
  try {
    figures = WalkThroughTheRooms(data);
  } catch (const DriverFailure& failure) {
    figures = {{.name = "the rooms", .note = failure.what()}};
  }
  std::filesystem::remove_all(data);
  return figures;
}
