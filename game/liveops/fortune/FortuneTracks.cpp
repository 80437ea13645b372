#include "game/liveops/fortune/FortuneTracks.h"

#include "engine/draw/Sprite.h"
#include "engine/objects/Description.h"
#include "game/core/helpers/GameUtilities.h"
#include "game/core/items/AllEvents.h"
#include "game/core/services/GameDelegates.h"
#include "game/hud/rewards/sidepanel/SidePanelPopUp.h"
#include "game/liveops/common/EventReport.h"
#include "game/liveops/eventdata/ABTestingEventsHelper.h"
#include "game/liveops/fortune/FortuneSave.h"
#include "game/liveops/framework/bridge/BridgeSignals.h"
#include "game/liveops/framework/register/LiveEvents.h"
#include "game/services/accounts/cloudsave/BoughtItems.h"
#include "game/services/accounts/players/UserManager.h"
#include "game/services/analytics/events/ByteBrewGameEvents.h"
#include "game/services/analytics/playdata/GameEventsDataCollect.h"
#include "game/services/analytics/playdata/RewardsDataCollect.h"
#include "game/services/monetisation/purchases/Deliveries.h"

REGISTER(FortuneTracks);

const LiveEvents::Row kHenrysFortune({.id = AllEvents::Henerys_Fortune,
                                      .claimReached = &LiveEvents::OwesNothing,
                                      .hasClaim = [] {
                                        return HenryFortune::CanCollectAnyReward(FortuneTracks::CurrentTarget());
                                      }});

namespace {

FortuneType TrackOf(SidePanels panel) {
  if (panel == SidePanels::MainPanel) return FortuneType::HenryFortune;
  return panel == SidePanels::Coin ? FortuneType::CoinFortune : FortuneType::BoosterFortune;
}

// Notes that a chest was paid. If two devices open the same chest before they sync, one of the payments is taken back.
void NoteChest(const HenryFortuneData& track, int level) {
  Payouts::NoteClaimed(Concat(EnumName(track.fortuneType), " ", level), Payouts::Round::ForGood(),
                       track.Rewards(level));
  if (track.fortuneType != FortuneType::HenryFortune) BoughtItems::Note(track.Rewards(level));
}

// Sends the state of the fortune to the player's other devices. Otherwise they would not know of a purchase, offer an
// opened chest again, or show the start popup again.
void SendFortune() {
  FortuneSave::Save();
  UserManager::UpdatedUserIfRequire();
}

}  // namespace

void FortuneTracks::Describe(Description<FortuneTracks>& type) {
  type.Field("tracks", &FortuneTracks::tracks).Field("icon", &FortuneTracks::icon);
}

void FortuneTracks::OnCreated() {
  Instance = this;
  for (const FortuneType track : {FortuneType::CoinFortune, FortuneType::BoosterFortune}) {
    const auto deliver = [this, track](const DeliveryWishes& wishes) {
      if (HenryFortune::IsFortunePurchased(track)) return DeliverInCoins(Of(track).product, wishes.shown);
      NoteSold(Of(track).product, wishes.transaction, Payouts::Round::ForAYear());
      SetABTestingData();
      if (HenryFortune::GetLastClaimedLevel(track) >= HenryFortune::GetLevel()) ThankForPurchase();
      ClaimAllPendingReward(track, wishes.shown);
      GameDelegates::Raise_OnAnyPurchaseSuccess();
    };
    RegisterDelivery(Of(track).product, {this, deliver});
    RegisterSoldOnce(Of(track).product, [track] { return HenryFortune::IsFortunePurchased(track); });
  }
  BridgeSignals::OnStoreProgress.Add(this, &FortuneSave::Save);
  BridgeSignals::OnLevelLost.Add(this, &FortuneSave::Save);
  GameDelegates::onUserDataChaged.Add(this, [] {
    if (FortuneSave::Merge()) OnSyncedProgress.Raise();
    UpdateExclamationIcon();
  });
}

void FortuneTracks::OnStart() { InGameEventsHandler::Instance->AddEarningsSource(AllEvents::Henerys_Fortune, this); }

void FortuneTracks::SetABTestingData() {
  if (IsABTestingDataLoaded) return;
  const auto* const sheet =
      ABTestingEventsHelper::GetEventData<ChefFortuneEvent_GoogleSheet>(EventCalenderName::ChefFortune);
  IsABTestingDataLoaded = sheet && !sheet->list.empty();
  if (!IsABTestingDataLoaded) return;
  for (const ChefFortuneType& row : sheet->list) tracks[int(TrackOf(row.type))]->Apply(row.list);
}

int FortuneTracks::CurrentTarget() {
  if (!Instance) return 0;
  Instance->SetABTestingData();
  return Instance->Of(FortuneType::HenryFortune).TargetAmount(HenryFortune::GetLevel());
}

float FortuneTracks::ShareOf(int score) {
  const int target = CurrentTarget();
  return score < target ? float(score) / float(target) : 1;
}

int FortuneTracks::PendingProgress() const {
  return CurrentTarget() > 0 ? InGameEventsHandler::Instance->HenryFortune.GetCurrentScore() : 0;
}

void FortuneTracks::ClaimReward(Callback<> shown) const {
  // The player may have opened the chest on another device while the balloon was flying to it.
  if (!HenryFortune::CanCollectAnyReward(CurrentTarget())) return shown();
  const HenryFortuneData& track = Of(FortuneType::HenryFortune);
  const int level = HenryFortune::GetLevel();
  const std::vector<ItemAmountPair>& rewards = track.Rewards(level);
  NoteChest(track, level);
  HenryFortune::IncreaseLevel();
  InGameEventsHandler::Instance->HenryFortune.lastStoredAmount = 0;
  CollectTargetEvent(track.fortuneType, level, rewards);
  AddFirebaseEntryInTestDoc(rewards, level);
  if (level + 1 == track.TotalLevels()) {
    CompletEvent(track.fortuneType);
    GameDelegates::Raise_OnGameEventWonFinish();
  }
  UpdateExclamationIcon();
  SidePanelPopUp::MoveItemInScreen(rewards, std::move(shown), track.displayName);
  SendFortune();
}

void FortuneTracks::ClaimAllPendingReward(FortuneType track, Callback<> shown) const {
  const int first = HenryFortune::GetLastClaimedLevel(track);
  const int end = std::min(HenryFortune::GetLevel(), Of(track).TotalLevels());
  const std::vector<ItemAmountPair> rewards = Of(track).SummedRewards(first, end);
  // Note single chests only if the track was bought before. Chests that are paid with the purchase belong to its own
  // note; see NoteSold.
  for (int level = first; level < end && HenryFortune::IsFortunePurchased(track); ++level) NoteChest(Of(track), level);
  HenryFortune::FortunePurchased(track);
  HenryFortune::SetLastClaimedLevel(track);
  SidePanelPopUp::MoveItemInScreen(rewards, std::move(shown), Of(track).displayName);
  SendFortune();
  OnTrackClaimed.Raise(track);
}

void FortuneTracks::StartEvent() {
  if (EventReport::Guard{EventStartKey, EventReport::Guard::Week}.MarkSentIfDue()) {
    EventReport::Start(ByteBrewEventsHeader::ChefFortune);
  }
  SendFortune();
}

void FortuneTracks::CompletEvent(FortuneType panel) {
  const std::string key = Concat(EventCompleteKey, EnumName(panel));
  if (panel != FortuneType::HenryFortune || !EventReport::Guard{key, EventReport::Guard::Week}.MarkSentIfDue()) return;
  EventReport::Complete(ByteBrewEventsHeader::ChefFortune, {}, Concat(EnumName(panel), "_Completed"));
}

bool FortuneTracks::IsStartEntryAlreadyAdded() {
  return EventReport::Guard{EventStartKey, EventReport::Guard::Week}.WasSent();
}

bool FortuneTracks::IsCompleteEntryAlreadyAdded(FortuneType panel) {
  return EventReport::Guard{Concat(EventCompleteKey, EnumName(panel)), EventReport::Guard::Week}.WasSent();
}

void FortuneTracks::CollectTargetEvent(FortuneType panel, int ChestMainCounter,
                                       const std::vector<ItemAmountPair>& rewards) {
  if (panel != FortuneType::HenryFortune) return;
  EventReport::Target(ByteBrewEventsHeader::ChefFortune, Concat(EnumName(panel), "_Target_", ChestMainCounter),
                      rewards);
}

void FortuneTracks::AddFirebaseEntryInTestDoc(const std::vector<ItemAmountPair>& data, int level) {
  GameEventsDataCollect::AddEventRewardData(
      RewardsDataCollect::EventNameHenryForture, data,
      Concat("HenryForture_Level", level, "_date_", GameUtilities::GetDataEntryDateString(), " : "));
}

void FortuneTracks::UpdateExclamationIcon() { BridgeSignals::OnClaimChanged.Raise(AllEvents::Henerys_Fortune); }
