/*
 * Plays scripted moves on a 9 x 9 board and records what each frame costs while the board's
 * animations run. A Scenario supplies the level and the move. Measure plays it several times, each
 * time on a new Bench, merges the costs frame by frame, and plays it once more just to count draw
 * calls, so that pictures don't disturb the times. The merge compares frames by their index, so a
 * scenario has to make the same moves in each round.
 */
#include <algorithm>
#include <numeric>

#include "engine/audio/Audio.h"
#include "engine/draw/Screen.h"
#include "engine/objects/Scenes.h"
#include "engine/objects/Strings.h"
#include "game/app/Launch.h"
#include "game/board/core/animation/BoardAnimationTrackMaster.h"
#include "game/board/core/data/CandyLevelData.h"
#include "game/board/core/input/Match3UserControls.h"
#include "game/board/core/kinds/Match3TargetItemEnum.h"
#include "game/board/core/level/MyCandyLevelMaster.h"
#include "game/board/core/matching/Match3BoardTemplatesManager.h"
#include "game/board/core/shuffle/MyBoardRearrangeController.h"
#include "game/board/core/squares/MyBoardManager.h"
#include "game/core/app/SceneNames.h"
#include "game/core/cloud/FirebaseInit.h"
#include "tools/bench/Bench.h"
#include "tools/bench/Figures.h"

namespace {

constexpr int kSide = 9;
constexpr int kMoves = 30;
constexpr int kRounds = 3;
constexpr int kFramesToStart = 120;
// After this time the last effect has ended, and the hint shows.
constexpr int kFramesToRest = 300;
constexpr int kRestingFrames = 120;
// A minute at 60 frames a second. A move whose animations go on for longer is cut off here, so the
// benchmark ends.
constexpr int kMaxFramesAMove = 3600;
// Draw calls are only counted in every 40th frame, because drawing takes far longer than everything else. If the level
// has only one move, every 8th frame is drawn.
constexpr int kFramesBetweenPictures = 40;
constexpr int kFramesBetweenPicturesOfOneMove = 8;
constexpr double kFrameMilliseconds = 1000.0 / 60;
// With a frame of 16.67 ms on the phone, the mean cost may be at most 16.67 / 200, about 0.083 ms.
constexpr double kMinSpeedUp = 200;

// What one pass through a level yields. Measure merges only `frames` over the rounds and takes
// `mostDrawCalls` from the pass with pictures. The other two fields stay those of the first round.
struct Run {
  // The cost of each frame in milliseconds.
  std::vector<double> frames;
  int mostDrawCalls = 0;
  int mostMatches = 0;
  double restingAllocations = 0;
};

std::shared_ptr<CandyLevelData> FullBoard() {
  auto level = std::make_shared<CandyLevelData>();
  level->boardWidth = level->boardHeight = kSide;
  level->numberOfDrop = DropCandyItemSet::RandomSet();
  // Twice the moves that are made, and a high target below, so that the level doesn't end while it
  // is measured.
  level->totalMoves = 2 * kMoves;
  level->targetItems = {{Match3TargetItemEnum::BlueColor, 999}};
  // Squares are appended row by row, so the one at column x and row y has the index 9 * y + x.
  // BoardWithAPair relies on this. New pieces come in at the last row only.
  for (int row = 0; row < kSide; ++row) {
    for (int col = 0; col < kSide; ++col) {
      level->squaresItem.push_back({.x = col,
                                    .y = row,
                                    .squareType = SquareEnum::Base,
                                    .dropItemData = DropCandyItemData{DropItemType::RandomDropColor},
                                    .spawn = row == kSide - 1});
    }
  }
  return level;
}

// Swaps the two pieces for a moment, asks for a match at `to`, and swaps them back, so the board
// is unchanged afterwards. A match at `from` is not noticed here. MakeAMove finds it when it tries
// the same pair from the other square.
bool WouldMatch(MyBoardItemSquareModel& from, MyBoardItemSquareModel& to) {
  if (!to.IsPlayable()) return false;
  std::swap(from.container, to.container);
  const bool matches = Match3BoardTemplatesManager::Instance->FindFittedTemplate(to.pos).has_value();
  std::swap(from.container, to.container);
  return matches;
}

// Makes the lowest match on the board, because it moves the most pieces. Without a match, shuffles the board.
void MakeAMove() {
  // The first swap that fits is taken, without any choice by chance, so equal boards lead to equal
  // moves.
  for (MyBoardItemSquareModel& square : *MyBoardManager::Instance) {
    for (const SquarePos step : SquarePos::FourNeighbours) {
      if (!WouldMatch(square, *(square.pos + step).squareItemModel())) continue;
      Match3UserControls::Instance->OnSwap(square.pos, step);
      return;
    }
  }
  // A shuffle uses up one of the scenario's moves.
  MyBoardRearrangeController::Instance->ShuffleItem(true);
}

// Counts matches by their sounds. PlayAMove clears the record before each move, so the count
// covers one move with its whole cascade.
int MatchesHeard() {
  const auto isMatch = [](const Audio::Heard& sound) { return sound.name.starts_with("board/match"); };
  return int(std::ranges::count_if(Audio::Played(), isMatch)) + Audio::TimesPlayed("board/merge");
}

// What is measured: a level, and the moves that are made in it.
struct Scenario {
  // Called once for each pass, so no pass gets level data that an earlier one has changed.
  std::shared_ptr<CandyLevelData> (*level)();
  void (*move)();
  int moves;
  // Starts the cloud before the level, as the game's start-up does. Otherwise it would start during the first move that
  // needs the server's time.
  bool startsCloud = false;
};

std::shared_ptr<CandyLevelData> BoardWithAPair() {
  auto level = FullBoard();
  // 81 / 2 is 40, which is column 4 in row 4. The next index is its right neighbour in the same
  // row, and SwapThePair swaps exactly these two.
  constexpr int kMiddle = kSide * kSide / 2;
  level->squaresItem[kMiddle].dropItemData = DropCandyItemData{DropItemType::MultiColorBooster};
  level->squaresItem[kMiddle + 1].dropItemData = DropCandyItemData{DropItemType::Bomb};
  return level;
}

void SwapThePair() { Match3UserControls::Instance->OnSwap({kSide / 2, kSide / 2}, SquarePos::Right); }

void PlayAMove(Bench& bench, const Scenario& scenario, Run& run, bool takesPictures) {
  Audio::ForgetPlayed();
  scenario.move();
  const size_t pictureGap = scenario.moves > 1 ? kFramesBetweenPictures : kFramesBetweenPicturesOfOneMove;
  // The length of a move is not fixed: frames are recorded until no animation plays. If a move
  // starts none, it adds no frames.
  for (int frame = 0; frame < kMaxFramesAMove && BoardAnimationTrackMaster::Instance->IsAnyPlaying(); ++frame) {
    run.frames.push_back(Cost([&] { bench.Step(); }));
    // The gap is counted over the frames of the whole level, not of the move. Capture comes last
    // in the condition because it draws, and it has to run before the statistics are read. It is
    // outside Cost, so its time isn't recorded.
    if (!takesPictures || run.frames.size() % pictureGap != 0 || Screen::Capture().IsEmpty()) continue;
    run.mostDrawCalls = std::max(run.mostDrawCalls, Screen::LastStatistics().drawCalls);
  }
  run.mostMatches = std::max(run.mostMatches, MatchesHeard());
}

Run PlayALevel(const Scenario& scenario, bool takesPictures) {
  Bench bench(Setup::Drawing::Off, {}, Launch::GameSetup().installer);
  const auto wait = [&](int frames) {
    for (int frame = 0; frame < frames; ++frame) bench.Step();
  };
  if (scenario.startsCloud) FirebaseInit::InitFirebase();
  Scenes::LoadNow(SceneNames::kLevel);
  // The scene has to be loaded first, because the level master comes with it. The level is set
  // before the first step, so the board is built from it.
  MyCandyLevelMaster::Instance->editorLevel = scenario.level();
  wait(kFramesToStart);
  Run run;
  for (int move = 0; move < scenario.moves; ++move) PlayAMove(bench, scenario, run, takesPictures);
  wait(kFramesToRest);
  const int64_t before = Allocations();
  wait(kRestingFrames);
  // The mean over the resting frames: 60 allocations in 120 frames give 0.5, which already misses
  // a limit of 0.
  run.restingAllocations = double(Allocations() - before) / kRestingFrames;
  return run;
}

// Plays the level several times. All rounds are the same, so each frame counts with its lowest cost.
Run Measure(const Scenario& scenario) {
  Run run = PlayALevel(scenario, false);
  for (int round = 1; round < kRounds; ++round) {
    const Run again = PlayALevel(scenario, false);
    // If the rounds differ in length, the frames past the end of the shorter one keep the cost
    // they had.
    for (size_t i = 0; i < std::min(run.frames.size(), again.frames.size()); ++i) {
      // Costs of 3, 5 and 4 ms for the same frame count as 3, which drops delays that come from
      // the rest of the machine.
      run.frames[i] = std::min(run.frames[i], again.frames[i]);
    }
  }
  run.mostDrawCalls = PlayALevel(scenario, true).mostDrawCalls;
  return run;
}

// No draw calls means that no picture was taken. The figure then has no value, because a 0 would
// pass as a very good result.
Figure DrawCalls(std::string name, const Run& run, double limit) {
  return {.name = std::move(name),
          .value = run.mostDrawCalls > 0 ? std::optional<double>(run.mostDrawCalls) : std::nullopt,
          .limit = limit,
          .unit = "",
          .note = Screen::Problem()};
}

}  // namespace

Figures MeasurePowerUps() {
  const Run run = Measure({BoardWithAPair, SwapThePair, 1, true});
  return {{.name = "the slowest frame of multi-colour + bomb",
           .value = run.frames.empty() ? std::nullopt : std::optional(std::ranges::max(run.frames)),
           .limit = 4,
           .unit = "ms",
           .note = Concat("of ", run.frames.size(), " frames on 9 x 9")},
          DrawCalls("draw calls of multi-colour + bomb", run, 60)};
}

Figures MeasurePlay() {
  const Run run = Measure({FullBoard, MakeAMove, kMoves});
  // A mean of 0.05 ms, for example, is noted as about 333 times as fast as a phone's frame.
  const double mean = std::accumulate(run.frames.begin(), run.frames.end(), 0.0) / double(run.frames.size());
  return {{.name = "a frame of play without drawing",
           .value = mean,
           .limit = kFrameMilliseconds / kMinSpeedUp,
           .unit = "ms",
           .note = Concat(Rounded(kFrameMilliseconds / mean), " times as fast as on a phone, on one core")},
          {.name = "the slowest frame of play",
           .value = std::ranges::max(run.frames),
           .limit = 2,
           .unit = "ms",
           .note = Concat(kMoves, " swaps on 9 x 9, up to ", run.mostMatches, " matches in one cascade")},
          DrawCalls("draw calls in a frame of play", run, 40),
          {.name = "allocations in a frame of a resting board",
           .value = run.restingAllocations,
           .limit = 0,
           .unit = "",
           .note = ""}};
}
