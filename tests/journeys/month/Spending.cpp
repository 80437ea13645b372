#include "tests/journeys/month/Spending.h"

#include <cstdlib>

#include "game/board/core/goals/Match3MyTargetItemManager.h"
#include "game/board/core/moves/Match3LimitsDataManager.h"
#include "game/board/core/squares/MyBoardManager.h"
#include "game/board/powerups/MyMatch3BoosterManager.h"
#include "game/core/items/Match3BoosterType.h"
#include "game/core/wallet/DataStoreManager.h"
#include "game/devtools/autoplay/Match3AIUtilityTools.h"
#include "game/level/course/Match3GameplayStateManager.h"
#include "game/level/offers/CandyLevelOutOfMovesOffers.h"
#include "game/level/outofmoves/OutOfMovePopUp.h"
#include "game/ports/UnlockPort.h"
#include "game/services/monetisation/boosters/BoosterInfoData.h"
#include "tools/driver/BoardSight.h"
#include "tools/driver/Game.h"

namespace {

using enum Match3BoosterType;

constexpr int kReserve = 900;
constexpr int kNearlyNothing = 3;
constexpr int kFewMoves = 2;
constexpr int kStreak = 3;

constexpr std::pair<Match3BoosterType, const char*> kTools[] = {
    {Mallet, "rack/mallet"}, {CrossBooster, "rack/cross"}, {BombBooster, "rack/cracker"}, {MagicWand, "rack/wand"}};

int Coins() { return DataStoreManager::GetAmount(ScoreTypeEnum::Coin); }

int Missing() {
  int pieces = 0;
  for (const GoalModelPtr& goal : Match3MyTargetItemManager::Instance->GetUnfinishedTargets())
    pieces += goal->Remaining();
  return pieces;
}

bool HasTool(Match3BoosterType tool) {
  return DataStoreManager::GetAmount(tool) > 0 && UnlockPort::Get().IsBoosterUnlocked(tool);
}

bool CanBuyMallets() {
  return UnlockPort::Get().IsBoosterUnlocked(Mallet) && Spending::CanSpare(BoosterInfoData::Get().BoosterPrice(Mallet));
}

void GetMallets(Game& game) {
  game.Tap("rack/mallet");
  // The player may have got a mallet for watching an ad.
  game.Advance(2);
  if (!HasTool(Mallet)) game.Tap("BoosterPurchasePopup/buy");
  game.Until("he has mallets", [] { return HasTool(Mallet); });
  game.Advance(2);
}

std::optional<SquarePos> BestSquareFor(Match3BoosterType tool) {
  std::optional<SquarePos> best;
  int most = 0;
  for (const MyBoardItemSquareModel& square : *MyBoardManager::Instance) {
    const int worth = Match3AIUtilityTools::GetBaseValue(TriggeredSourceType::PowerBoost, square.pos);
    if (worth <= most || !MyMatch3BoosterManager::Instance->CanUseOn(tool, square.pos)) continue;
    best = square.pos;
    most = worth;
  }
  return best;
}

}  // namespace

bool Spending::IsCareless() { return std::getenv("MANOR_MONTH_CARELESS") != nullptr; }

bool Spending::CanSpare(int price) { return Coins() >= price + (IsCareless() ? 0 : kReserve); }

bool Spending::IsWorthMoves(Game& game, int winsInARow) {
  const bool gladlyPays = IsCareless() || winsInARow >= kStreak;
  return Missing() <= kNearlyNothing * (gladlyPays ? 2 : 1) &&
         Coins() >= game.Get<OutOfMovePopUp>()->OfferInfo().coinAmount;
}

bool Spending::WantsTools() {
  if (Match3LimitsDataManager::Instance->GetRemainingMoves() > kFewMoves || Missing() > kNearlyNothing) return false;
  return CanBuyMallets() || std::ranges::any_of(kTools, [](const auto& tool) { return HasTool(tool.first); });
}

void Spending::StrikeWithTools(Game& game) {
  const Match3GameplayStateManager& state = *Match3GameplayStateManager::Instance;
  const auto isOver = [&, settled = BoardSight::Settled()] {
    game.Until("the board is calm", [&] { return state.HasEnded() || settled(); }, 60);
    return state.HasEnded() || Missing() == 0;
  };
  if (isOver()) return;
  if (std::ranges::none_of(kTools, [](const auto& tool) { return HasTool(tool.first); })) GetMallets(game);
  for (const auto& [tool, button] : kTools) {
    while (HasTool(tool)) {
      if (isOver()) return;
      const std::optional<SquarePos> square = BestSquareFor(tool);
      if (!square) break;
      game.Tap(button);
      game.TapAt(game.PointOf(Square{square->SquareCol, square->SquareRow}));
      game.Advance(1);
    }
  }
}
