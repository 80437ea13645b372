/*
 * Makes one move per call of PerformMove, chosen by a weighted draw among the hints that the board
 * offers at that moment. The squares are valued first, then the last-moves rule gets its chance,
 * and only then are the hints collected and the draw made. Count records whether the move was
 * accepted, which feeds the shuffle of the base class.
 */
#include "game/devtools/autoplay/HintFollowingPlayer.h"

#include "engine/time/Random.h"
#include "game/board/core/squares/MyBoardManager.h"
#include "game/devtools/autoplay/Match3AIUtilityTools.h"

using Tools = Match3AIUtilityTools;

void HintFollowingPlayer::Describe(Description<HintFollowingPlayer>& type) {
  type.Base<AutoPlayerBase>()
      .Field("comboPriority", &HintFollowingPlayer::comboPriority)
      .Field("powerupPriority", &HintFollowingPlayer::powerupPriority)
      .Field("swapPriority", &HintFollowingPlayer::swapPriority)
      .Field("mergePriority", &HintFollowingPlayer::mergePriority);
}

void HintFollowingPlayer::PerformMove() {
  OnAboutToMove.Raise();
  // Must come before TryLastMoves and MergesOf, because both rank moves by the square values
  // computed here.
  Tools::CalculateSquarePositionFeatures();
  FollowTutorial();
  if (TryLastMoves(false)) return;

  GameplayCandyHintsManager& hints = *GameplayCandyHintsManager::Instance;
  const std::optional<ComboHint> combo = hints.CheckComboHint();
  const SquarePos powerUp = hints.SearchPowerUpAvailableHint();
  const std::optional<HintPositions> swap = hints.CheckSwapHint();
  const std::vector<CandySwapInfo> merges = MergesOf(hints.CheckAllSwapHints());
  const bool hasPowerUp = MyBoardManager::Instance->ValidatePosition(powerUp);
  // A kind without a hint adds nothing to the range. With just a power-up and a swap, the range is
  // 50 + 100 = 150 and the power-up takes the draws below 25 + 50 = 75, which is half of them.
  const float draw = Random::Range(0.f, (combo ? comboPriority : 0) + (hasPowerUp ? powerupPriority : 0) +
                                            (swap ? swapPriority : 0) + (merges.empty() ? 0 : mergePriority));

  // `draw` is compared with the same limits even if there is no combo. The single power-up then also gets the combo's
  // share.
  if (combo && draw < comboPriority) return Count(Tools::Swap(combo->secondary, combo->primary));
  if (hasPowerUp && draw < comboPriority + powerupPriority) return Count(Tools::PerformMove({.powerUpHint = powerUp}));
  if (swap) return Count(Tools::Swap(swap->primaryPosition, swap->targetPosition));
  // Reached only without a swap hint. For an empty list PerformBestMove returns false, so Count
  // adds a failed attempt and brings the shuffle closer.
  Count(Tools::PerformBestMove(merges));
  if (!combo && !hasPowerUp) TryForcedShuffle();
}
