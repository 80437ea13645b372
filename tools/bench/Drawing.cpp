/*
 * Measures what the game costs to draw, by driving one off-screen session through the start
 * screen, the main scene, a run of large screens and a level. Each stop appends figures taken from
 * Screen::LastStatistics, which is read right after the step it belongs to. The order of the stops
 * matters, because each one is measured in the state that the one before has left. A DriverFailure
 * at any stop discards the figures collected so far and leaves a single one without a value.
 */
#include <unistd.h>

#include <algorithm>

#include "engine/draw/Screen.h"
#include "engine/objects/Strings.h"
#include "game/core/app/SceneNames.h"
#include "game/meta/makeover/episodes/MakeoverAllEpisodeManager.h"
#include "game/ports/LevelProgressPort.h"
#include "game/shell/popups/PopupManager.h"
#include "game/startup/loading/LoadingManager.h"
#include "tools/bench/Bench.h"
#include "tools/bench/Figures.h"
#include "tools/driver/BoardSight.h"
#include "tools/driver/Game.h"
#include "tools/driver/Rooms.h"

namespace {

// The size of the screen. It is small because every frame is drawn. The overdraw and the decoded atlas pages are the
// same as on a large screen.
constexpr int kDrawnWidth = 640;
constexpr int kDrawnHeight = 360;
constexpr int kDrawnLevel = 24;
// At this level the main screen has all its buttons.
constexpr int kHomeLevel = 66;
constexpr int kDrawnRooms = 5;
constexpr int kAllThings = 7;
constexpr double kSettlingSeconds = 2;
constexpr double kLoadingLimit = 40;
constexpr int kWatchedFrames = 60;
constexpr double kMaxOverdraw = 3;
constexpr double kMaxOverdrawWithPopup = 4;
constexpr double kMaxTextureMegabytes = 160;
// Turns bytes into MB of 1,048,576 bytes, so the limit of 160 MB stands for 167,772,160 bytes.
constexpr double kBytesInMegabyte = 1 << 20;

// Keeps the statistics of the worst frame as a whole, so the draw calls and triangles in the note
// come from the same frame as the overdraw.
Figure Overdraw(Game& game, const std::string& place, double limit) {
  game.Advance(kSettlingSeconds);
  Screen::Statistics worst;
  for (int frame = 0; frame < kWatchedFrames; ++frame) {
    game.Step();
    if (Screen::LastStatistics().overdraw > worst.overdraw) worst = Screen::LastStatistics();
  }
  return {.name = "overdraw of " + place,
          .value = worst.overdraw,
          .limit = limit,
          .note = Concat(worst.drawCalls, " draw calls, ", worst.triangles, " triangles")};
}

// Adds three figures. The textures are read before the popup opens, so they don't include its
// pictures. At the end the popup is closed and has time to go, so that the next stop starts
// without it.
void AddPlace(Figures& figures, Game& game, const std::string& place, const std::string& popup) {
  figures.push_back(Overdraw(game, place, kMaxOverdraw));
  figures.push_back({.name = "textures in " + place,
                     .value = double(Screen::LastStatistics().textureBytes) / kBytesInMegabyte,
                     .limit = kMaxTextureMegabytes,
                     .unit = "MB"});
  // While the preloader scene is there, a tap on a button opens the popup, and `popup` only says
  // what to wait for.
  if (Scenes::Get(SceneNames::kPreloader)) {
    game.Tap("settings");
  } else {
    GameSteps::OpenPopup(game, popup);
  }
  game.UntilPopup(popup);
  figures.push_back(Overdraw(game, place + " with a popup", kMaxOverdrawWithPopup));
  PopupManager::Instance->HideActivePopup();
  game.Advance(kSettlingSeconds);
}

// Closes the popups that open by themselves when a session starts.
void CloseGreetings(Game& game) {
  constexpr int kMaxGreetings = 8;
  // All eight rounds run, whether or not a popup is open. This also catches one that opens late or
  // after another has closed.
  for (int greeting = 0; greeting < kMaxGreetings; ++greeting) {
    game.Advance(kSettlingSeconds);
    PopupManager::Instance->HideActivePopup();
  }
}

// Opens large screens one after the other, as fast as a player would. Returns how much memory the textures have taken
// at most.
Figure OpenEverything(Game& game) {
  constexpr const char* kScreens[] = {
      "SeasonPassUIPanel",    "JackpotSpinerPopUp",   "CommunityPopupCotroller", "HenryFortuneMainPopUp",
      "Shop_PopUp",           "GranyMissionPopUp",    "BoosterHarvestPopUp",     "EndlessTreasureController",
      "CarRacePlayAreaPopup", "DailyRewardInitilizer"};
  Figure figure{.name = "textures, from one large screen to the next", .value = 0, .limit = 200, .unit = "MB"};
  for (const char* const screen : kScreens) {
    PopupManager::Instance->Show(screen);
    // Looks at each of the 120 frames and not just at the last one, because a peak may be over by
    // then.
    for (int frame = 0; frame < 2 * kWatchedFrames; ++frame) {
      game.Step();
      const double megabytes = double(Screen::LastStatistics().textureBytes) / kBytesInMegabyte;
      // Only a higher value replaces the peak, so the note names the first screen that reached it.
      if (megabytes <= figure.value) continue;
      figure.value = megabytes;
      figure.note = Concat("at ", screen);
    }
    // The number of popups is read once, before the first is closed. The loop therefore ends even
    // if a closing popup stays in the list for a while.
    for (size_t open = GameSteps::OpenPopups().size(); open > 0; --open) PopupManager::Instance->HideActivePopup();
    game.Advance(1);
  }
  return figure;
}

void ShowRoom(Game& game, int episode, int renewed) {
  MakeoverAllEpisodeManager::Instance->ChangeCurrentEpisode(episode);
  Rooms::Open(game, episode);
  Rooms::Furnish(game, renewed, 1);
}

// Tries all rooms, from wrecked to finished, and shows the one with the most overdraw.
void ShowCostliestRoom(Game& game) {
  std::tuple<float, int, int> costliest;
  for (int episode = 1; episode <= kDrawnRooms; ++episode) {
    // Half of seven is rounded down, so this tries 0, 1, 3 and 7. Five rooms make 20 views.
    for (const int renewed : {0, 1, kAllThings / 2, kAllThings}) {
      ShowRoom(game, episode, renewed);
      game.Advance(kSettlingSeconds);
      // Tuples compare the overdraw first, then the episode and `renewed`, so the later view wins
      // a tie. The start value of zeros loses to the first view even without overdraw, as episode
      // 1 is above 0.
      costliest = std::max(costliest, {Screen::LastStatistics().overdraw, episode, renewed});
    }
  }
  // The last view tried is still on the screen, so the costliest has to be opened again.
  ShowRoom(game, std::get<1>(costliest), std::get<2>(costliest));
}

// Counts the atlas pages that are decoded in the first seconds of a level, from the frame in which the curtain begins
// to open.
void AddFirstFrames(Figures& figures, Game& game) {
  LevelProgressPort::Get().JumpToLevel(kDrawnLevel);
  LoadingManager::Instance->LoadMatch3Scene();
  game.Until("the board stands", BoardSight::HasBoard, kLoadingLimit);
  std::vector<double> frames;
  int pages = 0;
  for (int frame = 0; frame < 4 * kWatchedFrames; ++frame) {
    frames.push_back(Cost([&] { game.Step(); }));
    pages += Screen::LastStatistics().decodedPages;
  }
  const double slowest = std::ranges::max(frames);
  std::ranges::sort(frames);
  // The middle of the sorted costs, here index 120 of 240. A few slow frames hardly move it,
  // unlike a mean.
  const double usual = frames[frames.size() / 2];
  figures.push_back({.name = "pages decoded in a level's first frames",
                     .value = pages,
                     .limit = 0,
                     .note = Concat("the slowest takes ", Rounded(slowest), " ms, the usual ", Rounded(usual), " ms")});
}

Figures WalkThroughTheGame(const std::filesystem::path& data) {
  Game::Options options{.data = data, .adjust = [](Setup& setup) { setup.drawing = Setup::Drawing::Offscreen; }};
  options.device.width = kDrawnWidth;
  options.device.height = kDrawnHeight;
  Game game(options);
  if (!Screen::Start()) throw DriverFailure(Screen::Problem());
  GameSteps::PrepareStore();
  game.Prefs().Set("LanguageSelect", 1);
  // The preferences are set before the session runs on to the start screen.
  game.Prefs().Set("Level", kHomeLevel);
  GameSteps::SkipEventDelays();
  game.Until("the start screen waits", [&] { return game.Find("start") || game.Find("startWithAd"); }, kLoadingLimit);
  Figures figures;
  AddPlace(figures, game, "the start screen", "SettingsPopup");
  GameSteps::GoHome(game);
  CloseGreetings(game);
  ShowCostliestRoom(game);
  AddPlace(figures, game, "the main scene", "SettingsPopup");
  figures.push_back(OpenEverything(game));
  // This leaves the level open, and the next call measures it.
  AddFirstFrames(figures, game);
  AddPlace(figures, game, "a level", "LevelQuitPopup");
  return figures;
}

}  // namespace

Figures MeasureDrawing() {
  // The process id in the name keeps benchmarks that run at the same time out of each other's
  // data.
  const auto data = std::filesystem::temp_directory_path() / Concat("manor-bench-drawing-", getpid());
  std::filesystem::create_directories(data);
  Figures figures;
  try {
    figures = WalkThroughTheGame(data);
  } catch (const DriverFailure& failure) {
    // Without a value the figure can't be met, so a failed walk doesn't pass as a good result.
    figures = {{.name = "overdraw", .limit = kMaxOverdraw, .note = failure.what()}};
  }
  // The Game was local to WalkThroughTheGame, so it is gone before its directory is removed, also
  // after a failure.
  std::filesystem::remove_all(data);
  return figures;
}
