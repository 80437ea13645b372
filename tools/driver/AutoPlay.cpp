/*
 * Plays or ends the running level for the script verbs "auto" and "win". Both paths first pass
 * UntilPlayable; only then are the unchecked singletons behind State and Moves used. PlayLevel
 * starts an automatic player and follows it move by move, while Win fills the goals and completes
 * the level itself.
 */
#include "tools/driver/AutoPlay.h"

#include "game/board/core/goals/Match3MyTargetItemManager.h"
#include "game/board/core/moves/Match3LimitsDataManager.h"
#include "game/devtools/autoplay/Match3AIAutoPlayer.h"
#include "game/level/course/Match3GameplayStateManager.h"
#include "tools/driver/BoardSight.h"
#include "tools/driver/Game.h"
#include "tools/driver/Script.h"

namespace {

// In seconds of game time. If there is no move left, the automatic player shuffles the board only after 42 s, so this
// must be longer.
constexpr double kMoveLimit = 60;

Match3GameplayStateManager& State() { return *Match3GameplayStateManager::Instance; }
Match3LimitsDataManager& Moves() { return *Match3LimitsDataManager::Instance; }

// A missing board fails at once, whereas a locked one is waited for.
void UntilPlayable(Game& game) {
  if (!BoardSight::HasBoard()) throw DriverFailure("there is no board");
  game.Until("the board takes input", [] { return State().BoardState() != BoardStateEnum::Lock; });
}

Script::Answer Auto(Game& game, Words& words) {
  words.End();
  const bool won = AutoPlay::PlayLevel(game);
  return {won ? Concat("won, moves left ", Moves().GetRemainingMoves()) : "lost"};
}

Script::Answer WinAtOnce(Game& game, Words& words) {
  words.End();
  AutoPlay::Win(game);
  return {};
}

[[maybe_unused]] const bool kAdded[] = {Script::AddVerb("auto", Auto), Script::AddVerb("win", WinAtOnce)};

}  // namespace

bool AutoPlay::PlayLevel(Game& game, Skill skill, const std::function<bool()>& enough) {
  UntilPlayable(game);
  Match3AIAutoPlayer& player = *Match3AIAutoPlayer::Instance;
  skill == Skill::Beginner ? player.StartSimpleAIAgentAutoPlay() : player.StartSemiProAutoPlayModule();
  do {
    // Taken anew in each round, so that every move gets the full kMoveLimit. The end of the level
    // also releases the wait, as no further move may come then.
    const int made = Moves().GetMadeMoves();
    game.Until("a move is made", [&] { return State().HasEnded() || Moves().GetMadeMoves() != made; }, kMoveLimit);
  } while (!State().HasEnded() && !enough());
  // Reached both when the level has ended and when `enough` stopped the loop, so the player
  // doesn't go on by itself in a level that is still running.
  player.TernminateAIAutoPlayModule();
  return State().IsComplete();
}

void AutoPlay::Win(Game& game) {
  UntilPlayable(game);
  Match3MyTargetItemManager& goals = *Match3MyTargetItemManager::Instance;
  // The goals are filled before CompleteLevel, so that the level doesn't end with open ones.
  for (const GoalModelPtr& goal : goals.GetUnfinishedTargets())
    goals.AddToTargetItem(goal->match3targetItemType, goal->Remaining());
  State().CompleteLevel();
}
