/*
 * Plays a level by itself in the running game and reports how it went. Play loads the level, lets
 * PlayToTheEnd run frames until the goals are met, the moves run out or nothing happens for too
 * long, and then collects the counts. One LevelPlayer can play many levels in turn, so Play and
 * PlayToTheEnd first reset what the last run left in `trouble` and `isOutOfMoves`.
 */
#include "tools/leveltool/LevelPlayer.h"

#include <limits>

#include "engine/draw/Swarm.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Log.h"
#include "engine/time/Clock.h"
#include "engine/time/RandomRestart.h"
#include "game/board/core/data/CandyLevelData.h"
#include "game/board/core/goals/Match3MyTargetItemManager.h"
#include "game/board/core/hints/GameplayCandyHintsManager.h"
#include "game/board/core/level/MyCandyLevelMaster.h"
#include "game/board/core/log/Match3LogManager.h"
#include "game/board/core/moves/Match3LimitsDataManager.h"
#include "game/board/core/squares/MyBoardManager.h"
#include "game/core/app/SceneNames.h"
#include "game/core/store/Switches.h"
#include "game/devtools/autoplay/Match3AIAutoPlayer.h"
#include "game/devtools/autoplay/MySemiProfessAI_Player.h"
#include "game/level/course/Match3GameplayStateManager.h"
#include "tools/driver/BoardSight.h"

namespace {

// After this game time without a move, the play counts as hanging. If there is no move left, the automatic player
// shuffles the board after 42 s.
constexpr double kHangSeconds = 60;
// As on a slow phone. This takes half the work of the driver's usual 60 frames a second, and the player wins as often.
constexpr double kFrameSeconds = 1.0 / 30;

// This and State read through the level scene's instances, so they may be called only once that
// scene is open.
Match3LimitsDataManager& Moves() { return *Match3LimitsDataManager::Instance; }
Match3GameplayStateManager& State() { return *Match3GameplayStateManager::Instance; }

// The result has a fixed number of places. Further goals are left out, and unused places keep
// their initial values.
void NoteOpenGoals(PlayResult& result) {
  const std::vector<GoalModelPtr> open = Match3MyTargetItemManager::Instance->GetUnfinishedTargets();
  for (size_t i = 0; i < std::min(open.size(), result.openGoals.size()); ++i)
    result.openGoals[i] = {open[i]->match3targetItemType, open[i]->Remaining()};
}

}  // namespace

LevelPlayer::LevelPlayer(const std::filesystem::path& dataFolder)
    : game({.data = dataFolder, .open = SceneNames::kLevel}) {
  // The other methods use objects of the level scene, so the constructor waits until its board
  // exists.
  game.Until("the board is built", BoardSight::HasBoard);
  StandIn(this);
  Swarm::createsParticles = false;
  DBKeys::HintsOnOffKey.Set(false);
  Log::OnLine.Add(this, [this](LogKind kind, const std::string& line) {
    // Keeps only the first error, since later ones are often its consequences.
    if (kind >= LogKind::Error && trouble.empty()) trouble = line;
  });
}

PlayResult LevelPlayer::Play(const PlayOrder& order) {
  trouble.clear();
  // Taken before Load, so the frames for building and settling the board count too.
  const int64_t firstFrame = Clock::Frame();
  Load(order);
  PlayResult result{.end = PlayToTheEnd(order.secondsPerMove)};
  if (result.end == PlayResult::End::OutOfMoves) {
    // Must come before the play goes on, which would change what remains of the goals.
    NoteOpenGoals(result);
    // `ampleMoves` is a total, not an addition: with 100 ample moves and 25 made, the play goes on
    // with 75. If the total is already used up, the result stays OutOfMoves.
    if (const int more = order.ampleMoves - Moves().GetMadeMoves(); more > 0) {
      Moves().SetMovesLeft(more);
      State().ContinueLevel();
      GameplayCandyHintsManager::Instance->Reset();
      result.end = PlayToTheEnd(order.secondsPerMove);
    }
  }
  if (result.end == PlayResult::End::Hang) trouble = Concat("hangs; ", trouble, "\n", BoardSight::Describe());
  result.movesMade = Moves().GetMadeMoves();
  result.shuffles = Match3LogManager::Instance->m_shuffleAmount;
  result.frames = int(Clock::Frame() - firstFrame);
  // `copy` writes no zero at the end. One character less than the size is copied, so the last one
  // keeps its initial zero. A longer text is cut.
  trouble.copy(result.trouble.data(), result.trouble.size() - 1);
  return result;
}

void LevelPlayer::Load(const PlayOrder& order) {
  MyCandyLevelMaster& master = *MyCandyLevelMaster::Instance;
  // A copy, because the next line removes the tutorial, and the caller's level must keep it.
  master.editorLevel = std::make_shared<CandyLevelData>(*order.level);
  master.editorLevel->tutorialBaseData.clear();
  // Must come before the level is loaded, so that the random choices made while building the board
  // follow from the seed, too.
  RestartRandom(order.seed);
  master.LoadLevelFromEditor();
  if (MyBoardManager::Instance->IsMultipleBoard()) MyBoardManager::Instance->StartMultipleBoardAnimation({});
  const auto settled = BoardSight::Settled();
  // Waits for at most 60 s of game time, which is 1800 frames of 1/30 s. If the board is still
  // moving then, the play starts all the same.
  for (const double end = Clock::Now() + kHangSeconds; Clock::Now() < end && !settled();) game.LongFrame(kFrameSeconds);
}

// With 0 seconds per move, the game's automatic player chooses when to move. Otherwise MoveHastily
// is called at this interval, whether or not the board is at rest.
PlayResult::End LevelPlayer::PlayToTheEnd(float secondsPerMove) {
  isOutOfMoves = false;
  if (secondsPerMove == 0) Match3AIAutoPlayer::Instance->StartSemiProAutoPlayModule();
  int made = Moves().GetMadeMoves();
  double nextMove = Clock::Unscaled();
  for (double lastMove = Clock::Unscaled(); Clock::Unscaled() < lastMove + kHangSeconds;
       game.LongFrame(kFrameSeconds)) {
    // Tested before the moves, so a level that is won with the last move counts as won.
    if (State().IsComplete()) return PlayResult::End::GoalsMet;
    if (isOutOfMoves) return PlayResult::End::OutOfMoves;
    // Stores the new count of moves and compares it with the old one. Each change starts the 60 s
    // anew.
    if (std::exchange(made, Moves().GetMadeMoves()) != Moves().GetMadeMoves()) lastMove = Clock::Unscaled();
    if (secondsPerMove == 0 || Clock::Unscaled() < nextMove) continue;
    // Set before the attempt, so an attempt that makes no move also uses up the interval. With 2 s
    // per move, an attempt at 10 s is followed by the next at 12 s or later.
    nextMove = Clock::Unscaled() + secondsPerMove;
    MoveHastily();
  }
  return PlayResult::End::Hang;
}

void LevelPlayer::MoveHastily() {
  // Does nothing while input is locked or all remaining moves are reserved. The loop simply tries
  // again after the next interval.
  if (State().IsUserInterActionLocked() || !Moves().HasUnreservedMove()) return;
  // `front` needs at least one such player below the automatic player's object.
  MySemiProfessAI_Player& player = *Match3AIAutoPlayer::Instance->Object().GetBelow<MySemiProfessAI_Player>().front();
  // Don't let this player shuffle the board. It counts the calls without a move, but here the pieces may still be
  // falling.
  player.MaxShufflePoint = std::numeric_limits<int>::max();
  player.PerformMove();
}
