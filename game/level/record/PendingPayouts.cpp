/*
 * Finishes, after a restart, the payments that a closed game left open. At the start it looks for
 * a noted win or payment, waits for the main scene, shows a receipt for the win and then pays the
 * stored payments. The stars and coins of the win come from WonLevel::Pay(); here they are only
 * told and settled.
 */
#include "game/level/record/PendingPayouts.h"

#include "engine/objects/Scenes.h"
#include "game/core/app/SceneNames.h"
#include "game/core/items/RewardableItemEnum.h"
#include "game/level/lives/LifeManager.h"
#include "game/level/record/WonLevel.h"
#include "game/shell/payouts/Payouts.h"

namespace {

void TellOfWin(WonLevel::Reward paid) {
  Payouts::Items items;
  // A reward of 0 stars and 50 coins gives one coin entry. An empty reward gives no receipt.
  if (paid.stars > 0) items.emplace_back(RewardableItemEnum::Star, paid.stars);
  if (paid.coins > 0) items.emplace_back(RewardableItemEnum::Coin, paid.coins);
  if (!items.empty()) Payouts::AddReceipt(items, "GoalsMet");
}

}  // namespace

void PendingPayouts::Pay(UnusedPayment::By by) {
  const std::optional<UnusedPayment::Payment> payment = UnusedPayment::Take(by);
  if (!payment) return;
  Payouts::Pay(payment->items, payment->name);
  for (const ItemAmountPair& item : payment->items) {
    // Payouts::Pay doesn't add lives, because the wallet leaves them to LifeManager.
    if (item.itemType == RewardableItemEnum::Life) LifeManager::Instance->GainLife(item.amount);
  }
}

void PendingPayouts::OnStart() {
  if (WonLevel::IsNoted() || UnusedPayment::IsAnyNoted()) RunAlways(PayAll());
}

// Everything after the wait runs in one frame, so that it is stored together.
Routine PendingPayouts::PayAll() {
  co_await Until([] { return Scenes::Active().Name() == SceneNames::kMain && !Scenes::Get(SceneNames::kPreloader); });
  // Read the reward before Settle(), which deletes the record that Paid() loads.
  TellOfWin(WonLevel::Paid());
  WonLevel::Settle();
  for (const UnusedPayment::By by : {UnusedPayment::By::Coins, UnusedPayment::By::Video}) Pay(by);
}
