/*
 * Adds moves to the running level, logs the purchase, and clears the hints and the selection at
 * once, while `arrived` waits for the moves to land. Without a limits manager nothing happens, and
 * `arrived` doesn't run.
 */
#include "game/level/extramoves/ExtraMoves.h"

#include "game/board/core/hints/GameplayCandyHintsManager.h"
#include "game/board/core/input/Match3UserControls.h"
#include "game/board/core/log/Match3LogManager.h"
#include "game/board/core/moves/Match3LimiViewMove.h"
#include "game/board/core/moves/Match3LimitsDataManager.h"
#include "game/shell/helpers/UnusedPayment.h"

void ExtraMoves::Grant(int moves, bool isDivided, std::optional<int> offerIndex, Callback<> arrived) {
  const Ref<Match3LimitsDataManager> limits = Match3LimitsDataManager::Instance;
  if (!limits) return;
  Match3LimiViewMove::ShowFiveMove = false;
  const auto land = [arrived = std::move(arrived)] {
    // The payment is forgotten only when the moves have landed, not when they are requested.
    UnusedPayment::Forget();
    arrived();
  };
  limits->AddMoveWithAction(moves, {limits, land}, isDivided);
  Match3LogManager::Instance->SaveExtraMovePurchase();
  if (offerIndex) Match3LogManager::Instance->SaveOfferIndex(*offerIndex);
  limits->moveItemLimitView->Shake();
  GameplayCandyHintsManager::Instance->Reset();
  Match3UserControls::Instance->TerminateSelection();
  Match3UserControls::Instance->StopSelectedTimeout();
}
