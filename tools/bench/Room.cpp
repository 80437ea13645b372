#include <unistd.h>

#include <algorithm>

#include "engine/draw/Screen.h"
#include "engine/draw/SkeletonView.h"
#include "engine/draw/gpu/UploadedTextures.h"
#include "engine/objects/Strings.h"
#include "game/core/store/DBKeys.h"
#include "game/meta/makeover/characters/SpinesViewHandler.h"
#include "game/meta/makeover/episodes/MakeoverAllEpisodeManager.h"
#include "game/meta/makeover/episodes/MakeoverEpisodeController.h"
#include "game/meta/mansion/maptasks/MyMapTask.h"
#include "game/meta/mansion/maptasks/MyMapTaskController.h"
#include "tools/bench/Bench.h"
#include "tools/bench/Figures.h"
#include "tools/driver/Game.h"
#include "tools/driver/Rooms.h"
#include "tools/driver/Story.h"

namespace {

constexpr int kEpisodes = 5;
constexpr int kBeyondTheStory = 999;
constexpr int kLevelWithoutHints = 8;
constexpr int kRoomRounds = 5;
constexpr int kFramesARound = 60;
constexpr double kRoomSettles = 2;
// In seconds. After this time, atlas pages that are no longer drawn have left the graphics memory.
constexpr double kPagesExpire = 31;
constexpr int kMaxPreviewFrames = 60;
constexpr int kOtherChoices = 2;
constexpr double kUsedJustNow = 4;

// The highest value that any of the five rooms has reached.
struct RoomCosts {
  double update = 0;
  int drawCalls = 0;
  int previewFrames = 0;
  int hiddenAtRest = 0;
  int hiddenWhileChoosing = 0;
  size_t textureBytesAtRest = 0;
  size_t textureBytes = 0;
};

void Raise(auto& worst, auto value) { worst = std::max(worst, value); }

double Megabytes(size_t bytes) { return double(bytes) / (1 << 20); }

void Look(RoomCosts& costs) {
  Screen::Capture();
  Raise(costs.textureBytes, Screen::LastStatistics().textureBytes);
}

// Counts the states of the room's things that exist but don't show. Each one keeps its pictures in memory.
int HiddenStates() {
  int hidden = 0;
  for (const MyMapTask* const thing : MyMapTaskController::instance->GetTaskOfCurrentArea()) {
    for (const GameObject* const state : thing->MyTaskParent->Children()) hidden += !state->IsActive();
  }
  return hidden;
}

// Returns a text that changes as soon as another option shows in the room or on the guest.
std::string ShownLook() {
  std::string look;
  for (const MyMapTask* const thing : MyMapTaskController::instance->GetTaskOfCurrentArea()) {
    look += Concat(thing->GeneratedIndex);
  }
  SkeletonView& guest =
      *MakeoverEpisodeController::Instance->spinesViewHandler->MainSpineCharacter->Get<SkeletonView>();
  for (SkeletonSlot& slot : guest.Slots()) {
    if (slot.Name().starts_with("hair-")) look += Concat(slot.color.a);
  }
  return look;
}

// Tries three options. Ends with the first one in the list, which was chosen at the beginning.
void TryChoices(Game& game, const std::string& view, RoomCosts& costs) {
  game.Tap(view);
  for (const int option : {1, 2, 0}) {
    game.Advance(1);
    const std::string before = ShownLook();
    game.Tap(Concat("column-0/option-", option));
    int frames = 1;
    for (; ShownLook() == before && frames < kMaxPreviewFrames; ++frames) game.Step();
    Look(costs);
    Raise(costs.previewFrames, frames);
    Raise(costs.hiddenWhileChoosing, HiddenStates());
  }
  game.Tap("ChoicePanel/close");
  game.Advance(kRoomSettles);
}

void Enter(Game& game, int episode, double seconds) {
  MakeoverAllEpisodeManager::Instance->ChangeCurrentEpisode(episode);
  Rooms::Open(game, episode);
  game.Advance(seconds);
}

RoomCosts VisitTheRooms(Game& game, bool eachAlone) {
  RoomCosts costs;
  for (int episode = 1; episode <= kEpisodes; ++episode) {
    Enter(game, episode, eachAlone ? kPagesExpire : kRoomSettles);
    Look(costs);
    Raise(costs.textureBytesAtRest, Screen::LastStatistics().textureBytes);
    Raise(costs.drawCalls, Screen::LastStatistics().drawCalls);
    for (const char* const view : {"roomView", "salonView"}) TryChoices(game, view, costs);
    Raise(costs.hiddenAtRest, HiddenStates());
    Raise(costs.update, BestOf(kRoomRounds, [&] { return Cost([&] { game.Step(); }, kFramesARound); }));
  }
  return costs;
}

// Returns the memory of the textures in each room, and then in the first room again. The last value shows what the
// other rooms have left behind.
std::vector<double> MegabytesAtRest(Game& game) {
  std::vector<double> megabytes;
  for (int visit = 0; visit <= kEpisodes; ++visit) {
    Enter(game, visit % kEpisodes + 1, kRoomSettles);
    Screen::Capture();
    megabytes.push_back(Megabytes(Screen::LastStatistics().textureBytes));
  }
  return megabytes;
}

Figures WalkThroughTheRooms(const std::filesystem::path& data) {
  Game::Options options{.data = data};
  options.device.width = 640;
  options.device.height = 360;
  Game game(options);
  if (!Screen::Start()) throw DriverFailure(Screen::Problem());
  Story::StartAt(kBeyondTheStory);
  game.Prefs().Set(DBKeys::Level, kLevelWithoutHints);
  GameSteps::GoHome(game);

  const std::vector<double> atRest = MegabytesAtRest(game);
  const RoomCosts costs = VisitTheRooms(game, false);
  const RoomCosts alone = VisitTheRooms(game, true);
  return {{.name = "update of a room with its guest", .value = costs.update, .limit = 1, .unit = "ms"},
          {.name = "draw calls of a room with its guest", .value = costs.drawCalls, .limit = 60},
          {.name = "frames from a tap to its preview", .value = costs.previewFrames, .limit = 1},
          {.name = "hidden states of a room at rest", .value = costs.hiddenAtRest, .limit = 0},
          {.name = "hidden states while one chooses", .value = costs.hiddenWhileChoosing, .limit = kOtherChoices},
          {.name = "textures of the largest room",
           .value = Megabytes(alone.textureBytesAtRest),
           .limit = 160,
           .unit = "MB"},
          {.name = "textures left behind by the other rooms",
           .value = atRest.back() - atRest.front(),
           .limit = 4,
           .unit = "MB"},
          {.name = "textures on the way through five episodes",
           .value = Megabytes(costs.textureBytes),
           .limit = Megabytes(UploadedTextures::kRoomyBytes) + kUsedJustNow,
           .unit = "MB",
           .note = "what idle pages may fill, and what the last second has used"}};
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
