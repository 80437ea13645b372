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
#include "game/shell/helpers/CustomExtensionMethods.h"
#include "game/shell/helpers/GameExtensions.h"
#include "game/shell/payouts/Payouts.h"
#include "game/shell/turns/Turns.h"

REGISTER(UntoldPayments);

namespace {

constexpr float kPollSeconds = 0.25f;
constexpr float kSecondsOfArrival = 10;
constexpr float kSecondsToGather = 2;

// Two terms may read alike: an event's own, and that of what was bought in it.
std::string NamesOf(const std::vector<std::string>& sources) {
  std::vector<std::string> names;
  for (const std::string& source : sources) {
    if (source.empty()) continue;
    const std::string name(Terms::Get(source));
    if (std::ranges::count(names, name) == 0) names.push_back(name);
  }
  return Strings::Join(names, Terms::Get("list.comma"));
}

// Who is just leaving the device, or comes back to it, is not told here: his other one may have, or will.
bool IsPlayerSettled() {
  const bool isBusy = MyLoginManager::Instance && MyLoginManager::Instance->IsBusy();
  return !isBusy && !MyLoginManager::IsSignInAwaited() && !FirebaseDataSync::IsCatchingUp();
}

// It was paid when another player took the device, or an event ended: hours ago, and nobody has known of it.
void BeginTimedAnew(const Payouts::Items& paid) {
  for (const ItemAmountPair& reward : paid) {
    if (!CustomExtensionMethods::IsUnlimited(reward)) continue;
    const int minutesGone = reward.amount - DataStoreManager::GetAmount(reward.itemType);
    if (minutesGone > 0) GameExtensions::AddInInventory({reward.itemType, minutesGone});
  }
}

// The story may ask for the star before the chest can come, and nobody claims what he has spent.
Payouts::Untold Unspent() {
  Payouts::Untold left = Payouts::Left();
  for (ItemAmountPair& reward : left.items) {
    if (reward.itemType == RewardableItemEnum::Star || reward.itemType == RewardableItemEnum::Coin)
      reward.amount = std::min(reward.amount, DataStoreManager::GetAmount(reward.itemType));
  }
  std::erase_if(left.items, [](const ItemAmountPair& reward) { return reward.amount <= 0; });
  return left;
}

bool IsAnyUnspent() {
  const bool isAny = !Unspent().items.empty();
  // Or the next star that he earns would pass for it.
  if (!isAny && !Payouts::Left().items.empty()) Payouts::TellLeft();
  return isAny;
}

void Show() {
  const Payouts::Untold left = Unspent();
  Payouts::TellLeft();
  BeginTimedAnew(left.items);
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

// Before all that others have to say: a quick press sends them away, and whoever accepts an invitation to play would
// not come to it. Some events pay only when the player's record has come.
Routine UntoldPayments::CatchUp() {
  const double arrival = Clock::Unscaled();
  for (;;) {
    if (IsToBeShown()) {
      // On the return to a game that slept one event begins anew after the other; they are told together.
      if (Clock::Unscaled() > arrival + kSecondsOfArrival) co_await RealSeconds(kSecondsToGather);
      const Turn turn = Turns::Join(TurnOf::Kept);
      const bool comes = co_await turn.Comes();
      if (comes && !turn.IsOver() && IsToBeShown()) {
        Show();
        // The chest has the screen by then.
        co_await RealSeconds(1);
      }
    }
    co_await RealSeconds(kPollSeconds);
  }
}
