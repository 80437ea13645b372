#include "game/liveops/framework/register/EventReset.h"

#include <algorithm>

#include "game/core/helpers/GameUtilities.h"
#include "game/core/services/GameDelegates.h"
#include "game/core/store/SPrefs.h"
#include "game/liveops/framework/bridge/BridgeSignals.h"
#include "game/liveops/framework/register/RoundBook.h"
#include "game/liveops/framework/schedule/CheckEventActivateDeActivate.h"
#include "game/services/analytics/playdata/GameEventsDataCollect.h"
#include "game/shell/payouts/Payouts.h"

namespace {

// Pays last. Otherwise code that listens to the balances could ask the event before it is reset.
void PayAndRestartEvent(const LiveEvent& event, const std::function<void()>& begin) {
  const LiveEvent::Rewards paid = event.claimReached.call();
  const bool isWon = !paid.empty() && event.isWon && event.isWon();
  begin();
  if (!paid.empty()) {
    const Payouts::Receipt receipt = Payouts::Pay(paid, LiveEvents::NameOf(event.id));
    if (event.showPayment) event.showPayment(receipt);
    GameEventsDataCollect::AddEventRewardData(EnumName(event.id), paid,
                                              Concat("Reset_date_", GameUtilities::GetDataEntryDateString(), " "));
  }
  if (isWon) GameDelegates::Raise_OnGameEventWonFinish();
  BridgeSignals::OnClaimChanged.Raise(event.id);
}

void ForgetEvent(const LiveEvent& event, const std::vector<const char*>& kept) {
  if (event.schedule) CheckEventActivateDeActivate::DeleteEventKeys(event.schedule, true);
  for (const char* const key : event.keys) {
    if (std::ranges::count(kept, std::string_view(key)) == 0) SPrefs::DeleteKey(key);
  }
  RoundBook::Forget(event);
}

}  // namespace

void EventReset::PayAndRestart(AllEvents event, const std::function<void()>& begin) {
  PayAndRestartEvent(*LiveEvents::Find(event), begin);
}

void EventReset::Add(Rewards& sum, const Rewards& rewards) {
  for (const ItemAmountPair& reward : rewards) {
    const auto known = std::ranges::find(sum, reward.itemType, &ItemAmountPair::itemType);
    if (known == sum.end()) {
      sum.push_back(reward);
    } else {
      known->amount += reward.amount;
    }
  }
}

void EventReset::PayBeforeLeaving() {
  for (const LiveEvent& event : LiveEvents::All()) {
    if (!event.keys.empty()) PayAndRestartEvent(event, [] {});
  }
}

void EventReset::ForgetAllEvents() {
  for (const LiveEvent& event : LiveEvents::All()) ForgetEvent(event, {});
}

void EventReset::ResetTeamEvents() {
  for (const LiveEvent& event : LiveEvents::All()) {
    if (event.isOfTeam) ResetTeamEvent(event);
  }
}

void EventReset::ResetTeamEvent(const LiveEvent& event) {
  // An earlier version of the game did not store the team's name. Points without it would count for the player's next
  // team, so they are deleted.
  const bool hasTeam = !event.teamPointKeys.empty() && SPrefs::HasKey(event.teamPointKeys.front());
  PayAndRestartEvent(event, [&] { ForgetEvent(event, hasTeam ? event.teamPointKeys : std::vector<const char*>()); });
}
