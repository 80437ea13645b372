#include "game/liveops/framework/register/ResetPayments.h"

#include <algorithm>

#include "engine/inject/Signals.h"
#include "engine/objects/Description.h"
#include "engine/objects/Scenes.h"
#include "engine/objects/Strings.h"
#include "engine/ui/Terms.h"
#include "game/core/app/SceneNames.h"
#include "game/core/app/StartupSignals.h"
#include "game/core/helpers/GameUtilities.h"
#include "game/core/wallet/DataStoreManager.h"
#include "game/hud/rewards/sidepanel/SidePanelPopUp.h"
#include "game/liveops/common/EventRecord.h"
#include "game/liveops/framework/register/EventReset.h"
#include "game/services/accounts/cloudsave/FirebaseDataSync.h"
#include "game/services/accounts/cloudsave/GivenOnce.h"
#include "game/shell/helpers/CustomExtensionMethods.h"
#include "game/shell/helpers/GameExtensions.h"
#include "game/shell/popups/ProcessInputBlocker.h"
#include "game/shell/turns/Turns.h"
#include "game/startup/home/PopUpAutoOpenManager.h"

REGISTER(ResetPayments);

namespace {

constexpr char kUnshownPaymentsKey[] = "EventPaymentsToShow";
constexpr char kSourcesKey[] = "EventPaymentsFrom";
constexpr char kSinceKey[] = "EventPaymentsSince";
constexpr float kPollSeconds = 0.25f;

using Sources = std::vector<std::string>;

LiveEvent::Rewards StoredPayments() {
  return EventRecord::Load<LiveEvent::Rewards>(kUnshownPaymentsKey).value_or(LiveEvent::Rewards());
}

Sources UnshownSources() { return EventRecord::Load<Sources>(kSourcesKey).value_or(Sources()); }

// Two terms may read alike: an event's own, and that of what was bought in it.
std::string NamesOf(const Sources& sources) {
  std::vector<std::string> names;
  for (const std::string& source : sources) {
    const std::string name(Terms::Get(source));
    if (std::ranges::count(names, name) == 0) names.push_back(name);
  }
  return Strings::Join(names, ", ");
}

void ForgetUnshown() {
  for (const char* const key : {kUnshownPaymentsKey, kSourcesKey, kSinceKey}) SPrefs::DeleteKey(key);
}

// The story may ask for the star before the chest can come, and nobody claims what he has spent.
void LeaveOutSpent(LiveEvent::Rewards& unshown) {
  for (ItemAmountPair& reward : unshown) {
    if (reward.itemType == RewardableItemEnum::Star || reward.itemType == RewardableItemEnum::Coin)
      reward.amount = std::min(reward.amount, DataStoreManager::GetAmount(reward.itemType));
  }
}

// Without those that the player has had, and seen, on another device.
void LeaveOutSeenElsewhere(LiveEvent::Rewards& unshown) {
  const int64_t since = std::strtoll(SPrefs::GetString(kSinceKey).c_str(), nullptr, 10);
  if (since == 0) return;
  for (const ItemAmountPair& reward : GivenOnce::TakenBackSince(since)) {
    const auto same = std::ranges::find(unshown, reward.itemType, &ItemAmountPair::itemType);
    if (same != unshown.end()) same->amount -= reward.amount;
  }
}

LiveEvent::Rewards UnshownPayments() {
  LiveEvent::Rewards unshown = StoredPayments();
  LeaveOutSeenElsewhere(unshown);
  LeaveOutSpent(unshown);
  std::erase_if(unshown, [](const ItemAmountPair& reward) { return reward.amount <= 0; });
  return unshown;
}

bool IsAnyUnshown() {
  if (!SPrefs::HasKey(kUnshownPaymentsKey) || FirebaseDataSync::IsCatchingUp()) return false;
  const bool isAny = !UnshownPayments().empty();
  if (!isAny) ForgetUnshown();
  return isAny;
}

// It was paid when another player took the device, or an event ended: hours ago, and nobody has known of it.
void BeginTimedAnew(const LiveEvent::Rewards& paid) {
  for (const ItemAmountPair& reward : paid) {
    if (!CustomExtensionMethods::IsUnlimited(reward)) continue;
    const int minutesGone = reward.amount - DataStoreManager::GetAmount(reward.itemType);
    if (minutesGone > 0) GameExtensions::AddInInventory({reward.itemType, minutesGone});
  }
}

void Show() {
  const LiveEvent::Rewards paid = UnshownPayments();
  const std::string names = NamesOf(UnshownSources());
  ForgetUnshown();
  BeginTimedAnew(paid);
  SidePanelPopUp::ShowGrantedInChest(paid, {}, "events.kept", ChestBoxColor::RedWood, names);
}

bool IsToBeShown() {
  return Scenes::Active().Name() == SceneNames::kMain && !PopUpAutoOpenManager::Instance->IsAutoOpenRunning() &&
         IsAnyUnshown();
}

}  // namespace

void ResetPayments::Note(const LiveEvent::Rewards& paid, const std::string& source) {
  // The event has noted its payment just before.
  if (!SPrefs::HasKey(kSinceKey)) SPrefs::SetString(kSinceKey, Concat(GameUtilities::Now().Unix() - 1));
  LiveEvent::Rewards all = StoredPayments();
  EventReset::Add(all, paid);
  EventRecord::Save(kUnshownPaymentsKey, all);
  Sources sources = UnshownSources();
  if (std::ranges::count(sources, source) > 0) return;
  sources.push_back(source);
  EventRecord::Save(kSourcesKey, sources);
}

void ResetPayments::OnCreated() {
  Signals::Process().Subscribe<MainSceneLoaderCompleteSignal>(this, [this] {
    catchingUp.Stop();
    catchingUp = Run(CatchUp());
  });
}

// Before all that others have to say: a quick press sends them away, and whoever accepts an invitation to play would
// not come to it. Some events pay only when the player's record has come.
Routine ResetPayments::CatchUp() {
  for (;;) {
    if (IsToBeShown()) {
      const Turn turn = Turns::Join(TurnOf::Kept);
      const bool comes = co_await turn.Comes();
      co_await Until([&] { return turn.IsOver() || ProcessInputBlocker::Instance->CanInteractWithUi(); });
      if (comes && !turn.IsOver() && IsToBeShown()) {
        Show();
        // The chest has the screen by then.
        co_await RealSeconds(1);
      }
    }
    co_await RealSeconds(kPollSeconds);
  }
}
