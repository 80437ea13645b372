/*
 * Lists the possible moves in four sorts, draws one sort by weight and leaves the choice within it
 * to PerformBestMove. Play repeats this until the game ends or WarnBeforeLastMove stops it, and
 * lets the board come to rest between moves. The square values are calculated afresh for each
 * move, before the lists that read them. While all four lists are empty, the player counts its
 * calls and at last tries a shuffle.
 */
#include "game/devtools/autoplay/MySemiProfessAI_Player.h"

#include "engine/motion/Tween.h"
#include "engine/time/Random.h"
#include "game/board/core/animation/BoardAnimationTrackMaster.h"
#include "game/board/core/animation/BoardRest.h"
#include "game/board/powerups/MyPowerBoostHandler.h"
#include "game/devtools/autoplay/Match3AIUtilityTools.h"

REGISTER(MySemiProfessAI_Player);

namespace {

using Tools = Match3AIUtilityTools;
using Moves = std::vector<CandySwapInfo>;

constexpr char kShuffleKey[] = "AutoPlayShuffleKeyShuffle";
constexpr float kShuffleKeySeconds = 0.5f;

Moves Combos() {
  Moves moves;
  for (const ComboHint& pair : GameplayCandyHintsManager::Instance->SearchAllComboHints()) {
    if (!MyPowerBoostHandler::IsPowerBoost(pair.primary) || !MyPowerBoostHandler::IsPowerBoost(pair.secondary))
      continue;
    moves.push_back({.score = float(AutoPlayerBase::GetComboScoreValue(pair)),
                     .subScore = Tools::GetValue(pair.primary),
                     .comboHint = pair});
  }
  return moves;
}

Moves PowerUps() {
  Moves moves;
  for (const SquarePos square : GameplayCandyHintsManager::Instance->CheckAllPowerUpHints()) {
    for (CandySwapInfo move : Tools::PowerUpHintToMoveTupleItem(square)) {
      // Replaces the score that came with the move. subScore is read at the square to which the
      // swap takes the power-up.
      move.score = float(AutoPlayerBase::GetPowerupScoreValue(square));
      move.subScore = Tools::GetValue(square + move.powerUpSwapDiff);
      moves.push_back(move);
    }
  }
  return moves;
}

}  // namespace

void MySemiProfessAI_Player::Describe(Description<MySemiProfessAI_Player>& type) {
  type.Base<AutoPlayerBase>()
      .Field("comboPriority", &MySemiProfessAI_Player::comboPriority)
      .Field("powerupPriority", &MySemiProfessAI_Player::powerupPriority)
      .Field("matchPriority", &MySemiProfessAI_Player::matchPriority)
      .Field("mergePriority", &MySemiProfessAI_Player::mergePriority);
}

Routine MySemiProfessAI_Player::Play() {
  while (!HasEnded()) {
    PerformMove();
    // Waits before the first test, so the move has a second to set the board going.
    do {
      co_await Seconds(Wait1);
    } while (BoardRest::IsBusy());
    if (WarnBeforeLastMove()) break;
  }
  co_await FinishAfter(Wait2);
}

void MySemiProfessAI_Player::PerformMove() {
  OnAboutToMove.Raise();
  FollowTutorial();
  Tools::CalculateSquarePositionFeatures();
  if (TryLastMoves(false)) return;

  const std::vector<FittedHintTemplate> swaps = GameplayCandyHintsManager::Instance->CheckAllSwapHints();
  const Moves sorts[] = {Combos(), PowerUps(), Tools::PlainMatchesOf(swaps), MergesOf(swaps)};
  if (std::ranges::all_of(sorts, &Moves::empty)) return WaitOrShuffle();
  float weights[] = {comboPriority, powerupPriority, matchPriority, mergePriority};
  for (size_t i = 0; i < std::size(sorts); ++i) {
    // An empty sort must not be drawn. With only matches and merges left, the default weights
    // become 0, 0, 4 and 25.
    if (sorts[i].empty()) weights[i] = 0;
  }
  const int drawn = Random::Weighted(weights);
  Tools::PerformBestMove(drawn < 0 ? *std::rbegin(sorts) : sorts[drawn]);
}

void MySemiProfessAI_Player::WaitOrShuffle() {
  // With a limit of 3 and a counter at 0, four calls only wait and the fifth tries the shuffle.
  if (ShuffleCounter <= MaxShufflePoint) return void(++ShuffleCounter);
  if (!TryForcedShuffle()) return;
  BoardAnimationTrackMaster::Instance->AsignAnimation(kShuffleKey, this);
  Tween::After(this, kShuffleKeySeconds, [] { BoardAnimationTrackMaster::Instance->UnAssignAnimation(kShuffleKey); });
}
