#include "game/liveops/framework/register/UntoldPayments.h"

#include <algorithm>

#include "engine/inject/Signals.h"
#include "engine/objects/Description.h"
#include "engine/objects/Scenes.h"
#include "engine/objects/Strings.h"
#include "engine/time/Clock.h"
#include "engine/ui/Terms.h"
#include "game/core/app/SceneNames.h"
#include "game/core/app/StartupSignals.h"
#include "game/core/items/RewardableItemEnum.h"
#include "game/core/wallet/DataStoreManager.h"
#include "game/hud/rewards/sidepanel/SidePanelPopUp.h"
#include "game/services/accounts/cloudsave/FirebaseDataSync.h"
#include "game/services/accounts/signin/MyLoginManager.h"
#include "game/shell/helpers/GameExtensions.h"
#include "game/shell/payouts/Payouts.h"
#include "game/shell/turns/Turns.h"

REGISTER(UntoldPayments);

namespace {

constexpr float kPollSeconds = 0.25f;
constexpr float kSecondsOfArrival = 10;
constexpr float kSecondsToGather = 2;

// Names each source once. Two text keys can have the same text, for example an event's and that of a purchase in it.
std::string NamesOf(const std::vector<std::string>& sources) {
  std::vector<std::string> names;
  for (const std::string& source : sources) {
    if (source.empty()) continue;
    const std::string name(Terms::Get(source));
    if (std::ranges::count(names, name) == 0) names.push_back(name);
  }
  return Strings::Join(names, Terms::Get("list.comma"));
}

// False while the player signs in or out, or while the game syncs. Another device may already have shown the payment.
bool IsPlayerSettled() {
  const bool isBusy = MyLoginManager::Instance && MyLoginManager::Instance->IsBusy();
  return !isBusy && !MyLoginManager::IsSignInAwaited() && !FirebaseDataSync::IsCatchingUp();
}

// Returns what the player still has of the payments. The story may have used up a star before the chest could open, and
// the chest must not show what is already spent.
Payouts::Untold Unspent() {
  Payouts::Untold left = Payouts::GetUntold();
  for (ItemAmountPair& reward : left.items) {
    if (reward.itemType == RewardableItemEnum::Star || reward.itemType == RewardableItemEnum::Coin)
      reward.amount = std::min(reward.amount, DataStoreManager::GetAmount(reward.itemType));
  }
  std::erase_if(left.items, [](const ItemAmountPair& reward) { return reward.amount <= 0; });
  return left;
}

bool IsAnyUnspent() {
  const bool isAny = !Unspent().items.empty();
  // Everything is spent. Mark it as shown, or the next star that the player earns would be taken for this payment.
  if (!isAny && !Payouts::GetUntold().items.empty()) Payouts::MarkAllTold();
  return isAny;
}

void Show() {
  const Payouts::Untold left = Unspent();
  Payouts::MarkAllTold();
  // Unlimited lives and boosters have run since the payment, but the player didn't know of them. Give that time back.
  GameExtensions::BeginTimedAnew(left.items);
  SidePanelPopUp::ShowGrantedInChest(left.items, {}, "events.kept", ChestBoxColor::RedWood, NamesOf(left.sources));
}

bool IsToBeShown() { return Scenes::Active().Name() == SceneNames::kMain && IsPlayerSettled() && IsAnyUnspent(); }

}  // namespace

void UntoldPayments::OnCreated() {
  Signals::Process().Subscribe<MainSceneLoaderCompleteSignal>(this, [this] {
    catchingUp.Stop();
    catchingUp = Run(CatchUp());
  });
}

// Shows the chest before other windows open by themselves. A player who accepts an invitation to play would miss it.
// Keeps looking, because some events pay only after the player's record has loaded.
Routine UntoldPayments::CatchUp() {
  const double arrival = Clock::Unscaled();
  for (;;) {
    if (IsToBeShown()) {
      // When the game wakes up, the events reset one after the other. Wait a moment, and show their payments together.
      if (Clock::Unscaled() > arrival + kSecondsOfArrival) co_await UnscaledSeconds(kSecondsToGather);
      const Turn turn = Turns::Join(TurnOf::Kept);
      const bool comes = co_await turn.Comes();
      if (comes && !turn.IsOver() && IsToBeShown()) {
        Show();
        // Wait until the chest is open.
        co_await UnscaledSeconds(1);
      }
    }
    co_await UnscaledSeconds(kPollSeconds);
  }
}
