/*
 * Clears up at home after the last game, if any of four notes shows that something is left to
 * settle. Settle waits for the main scene without the preloader, then settles the level, returns
 * payments that weren't used and drops the notes, all without another wait. Only the toast at the
 * end takes time, and it waits for its turn.
 */
#include "game/level/record/LastLevel.h"

#include "engine/objects/Scenes.h"
#include "game/core/app/SceneNames.h"
#include "game/core/items/RewardableItemEnum.h"
#include "game/level/lives/LifeManager.h"
#include "game/level/record/OpenLevel.h"
#include "game/shell/helpers/ClosedByPhone.h"
#include "game/shell/helpers/SpentTileBoosters.h"
#include "game/shell/helpers/UnusedPayment.h"
#include "game/shell/popups/ToastMessageController.h"
#include "game/shell/purse/Purse.h"
#include "game/shell/turns/Turns.h"

namespace {

constexpr double kToastSeconds = 2;

// True if anything was.
bool GiveBack(UnusedPayment::By by, const char* reason = nullptr) {
  const std::optional<UnusedPayment::Payment> payment = UnusedPayment::Take(by);
  if (!payment) return false;
  Purse::Pay(payment->items, reason ? reason : payment->name);
  for (const ItemAmountPair& item : payment->items) {
    // The wallet leaves lives to their manager.
    if (item.itemType == RewardableItemEnum::Life) LifeManager::Instance->GainLife(item.amount);
  }
  return true;
}

void TellOfWin(OpenLevel::Reward paid) {
  Purse::Items items;
  if (paid.stars > 0) items.emplace_back(RewardableItemEnum::Star, paid.stars);
  if (paid.coins > 0) items.emplace_back(RewardableItemEnum::Coin, paid.coins);
  if (!items.empty()) Purse::Tell(items, "GoalsMet");
}

// The lives that came back with it: one that has grown again meanwhile does not.
int SettleLevel(bool isByPhone) {
  OpenLevel::GiveBackLifeOfWonLevel();
  // The win is only told here, as PayWon has credited it. This must come before Settle, which
  // clears the stage that Paid looks for.
  TellOfWin(OpenLevel::Paid());
  // Read after GiveBackLifeOfWonLevel, so that a life from there isn't counted as one that came
  // back with this level.
  const int lives = LifeManager::Instance->GetLife();
  OpenLevel::Settle(OpenLevel::HowItEnded(isByPhone));
  return LifeManager::Instance->GetLife() - lives;
}

}  // namespace

void LastLevel::OnStart() {
  if (OpenLevel::IsNoted() || ClosedByPhone::IsNoted() || UnusedPayment::IsAnyNoted() || SpentTileBoosters::IsNoted())
    RunAlways(Settle());
}

// All up to the first wait is one write.
Routine LastLevel::Settle() {
  co_await Until([] { return Scenes::Active().Name() == SceneNames::kMain && !Scenes::Get(SceneNames::kPreloader); });
  const bool isByPhone = ClosedByPhone::Take();
  // Asked before SettleLevel clears the record; afterwards the answer would be None.
  const bool wasOpen = OpenLevel::HowItEnded(isByPhone) == OpenLevel::End::NeverBegun;
  const int livesBack = SettleLevel(isByPhone);
  // Home says so, with what comes back or else in a line of its own.
  bool isToBeTold = false;
  if (isByPhone) {
    // Restore stands first so that it runs whatever wasOpen is.
    isToBeTold = SpentTileBoosters::Restore() || wasOpen;
    if (livesBack > 0) Purse::Tell({{RewardableItemEnum::Life, livesBack}}, kInterrupted);
    UnusedPayment::Restore();
    // GiveBack stands first for the same reason: a life that came back must not keep the payment
    // from being returned under this term. Either of them already tells the player, so the toast
    // is dropped.
    if (GiveBack(UnusedPayment::By::Coins, kInterrupted) || livesBack > 0) isToBeTold = false;
  }
  // No reason is given here, so each payment goes by its own name.
  for (const UnusedPayment::By by : {UnusedPayment::By::Coins, UnusedPayment::By::Video}) GiveBack(by);
  UnusedPayment::Forget();
  SpentTileBoosters::Forget();
  if (!isToBeTold) co_return;
  const Turn turn = Turns::Join(TurnOf::Kept);
  if (!co_await turn.Comes()) co_return;
  ToastMessageController::Show(kInterrupted);
  // Keeps the routine, and with it the turn, alive while the toast is shown.
  co_await RealSeconds(kToastSeconds);
}
