/*
 * Plays a level by itself, move after move, until the level has ended. A turn begins once the
 * board is at rest, and gathers combo, power-up and swap hints into one list, from which the
 * shared tools pick the best move. If they make none, the board is shuffled.
 */
#include "game/devtools/shelf/MyProfessAI_Player.h"

#include "game/board/core/animation/BoardRest.h"
#include "game/board/core/shuffle/MyBoardRearrangeController.h"
#include "game/devtools/autoplay/Match3AIUtilityTools.h"

REGISTER(MyProfessAI_Player);

namespace {

using Tools = Match3AIUtilityTools;

}  // namespace

void MyProfessAI_Player::Describe(Description<MyProfessAI_Player>& type) { type.Base<AutoPlayerBase>(); }

Routine MyProfessAI_Player::Play() {
  while (!HasEnded()) {
    // The pause comes before the check, so at least half a second lies between two moves.
    do {
      co_await Seconds(Wait1);
    } while (BoardRest::IsBusy());
    // The last move may have won the level. No move is possible then, so PerformMove would shuffle the board.
    if (!HasEnded()) PerformMove();
  }
  co_await FinishAfter(Wait2);
}

void MyProfessAI_Player::PerformMove() {
  OnAboutToMove.Raise();
  Tools::CalculateSquarePositionFeatures();
  if (TryLastMoves(true)) return;

  GameplayCandyHintsManager& hints = *GameplayCandyHintsManager::Instance;
  std::vector<CandySwapInfo> moves;
  for (const ComboHint& pair : hints.SearchAllComboHints()) moves.push_back(Tools::ComboHintToMoveTupleItem(pair));
  // One power-up square can give several moves, so its whole list is added.
  for (const SquarePos square : hints.CheckAllPowerUpHints())
    std::ranges::copy(Tools::PowerUpHintToMoveTupleItem(square), std::back_inserter(moves));
  for (const FittedHintTemplate& swap : hints.CheckAllSwapHints()) moves.push_back(Tools::SwapHintToMoveTuple(swap));
  if (!Tools::PerformBestMove(std::move(moves))) MyBoardRearrangeController::Instance->ShuffleItem(true);
}
