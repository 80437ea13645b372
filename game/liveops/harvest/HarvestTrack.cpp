#include "game/liveops/harvest/HarvestTrack.h"

#include "engine/objects/Strings.h"
#include "game/core/helpers/GameUtilities.h"
#include "game/core/services/GameDelegates.h"
#include "game/core/store/MyDB.h"
#include "game/core/store/SPrefs.h"
#include "game/hud/rewards/sidepanel/SidePanelPopUp.h"
#include "game/level/progress/LevelCatalogue.h"
#include "game/liveops/common/EventReport.h"
#include "game/liveops/framework/bridge/BridgeSignals.h"
#include "game/liveops/framework/register/EventEntries.h"
#include "game/liveops/framework/register/EventReset.h"
#include "game/liveops/framework/register/RoundBook.h"
#include "game/liveops/framework/register/Rounds.h"
#include "game/liveops/harvest/HarvestController.h"
#include "game/services/accounts/cloudsave/BoughtItems.h"
#include "game/services/accounts/players/UserManager.h"
#include "game/services/analytics/events/ByteBrewGameEvents.h"
#include "game/services/analytics/playdata/GameEventsDataCollect.h"
#include "game/services/analytics/playdata/RewardsDataCollect.h"
#include "game/services/monetisation/purchases/Deliveries.h"
#include "game/shell/payouts/Payouts.h"

namespace {

struct TrackFacts {
  const char* name;
  const char* cellKey;
  const char* purchaseKey = nullptr;
  const char* product = nullptr;
};

// Indexed by BoosterHarvestType.
constexpr TrackFacts kTrackFacts[] = {
    {"Booster_Harvest", DBKeys::HarvestActiveCellID},
    {"Coin_Harvest", DBKeys::CoinHarvestActiveCellID, DBKeys::CoinDishHarvestPurchaseDate, "harvest.coin"},
    {"Premium_Harvest", DBKeys::PremiumHarvestActiveCellID, DBKeys::PremiumDishHarvestPurchaseDate, "harvest.premium"}};
constexpr BoosterHarvestType kSoldTracks[] = {BoosterHarvestType::PremiumHarvest, BoosterHarvestType::CoinHarvest};

const TrackFacts& FactsOf(BoosterHarvestType track) { return kTrackFacts[int(track)]; }

void PayHarvest(BoosterHarvestType track, int cellId, const HarvestDataFile::Rewards& rewards, Callback<> shown) {
  GameEventsDataCollect::AddEventRewardData(RewardsDataCollect::EventNameBoosterHarvest, rewards,
                                            Concat("HarvestType : ", EnumName(track), "_ CellId_", cellId, "_date",
                                                   GameUtilities::GetDataEntryDateString(), " "));
  BridgeSignals::OnClaimChanged.Raise(AllEvents::Booster_Harvest);
  SidePanelPopUp::MoveItemInScreen(rewards, std::move(shown), FactsOf(track).name);
  // Writes the player's public record now. Otherwise another device would not know of the purchase, or would pay the
  // cell again.
  UserManager::UpdatedUserIfRequire();
}

HarvestDataFile::Rewards SumOfCells(BoosterHarvestType track, int first, int end) {
  const auto data = HarvestDataFile::Load();
  HarvestDataFile::Rewards sum;
  for (int id = first; id < end && data->Cell(id); ++id) EventReset::Add(sum, data->Cell(id)->RewardsOf(track));
  return sum;
}

std::string GiftOfCell(BoosterHarvestType track, int id) { return Concat(FactsOf(track).name, " ", id); }

// Returns the rewards of the track's active cell, and moves the track on to the next cell.
HarvestDataFile::Rewards TakeCell(BoosterHarvestType track) {
  const auto data = HarvestDataFile::Load();
  const int id = HarvestTrack::ActiveCell(track);
  const HarvestDataFile::Rewards rewards = data->Cell(id)->RewardsOf(track);
  MyDB::SETDATA(FactsOf(track).cellKey, id + 1);
  if (track != HarvestTrack::kMain) return rewards;
  const bool isGrandPrizeNext = id + 1 == data->CellCount();
  const int surplus = HarvestTrack::Progress() - data->Cell(id)->_RewardCellTarget();
  MyDB::SETDATA(DBKeys::HarvestCurrentProgress, isGrandPrizeNext ? data->Cell(id + 1)->_RewardCellTarget() : surplus);
  EventReport::Target(ByteBrewEventsHeader::DishHarvest, Concat("MainPanel_Target_", id), rewards);
  return rewards;
}

// Like TakeCell, but notes the cell as paid, and returns nothing if another device has paid it. Two devices may still
// both pay a cell before they sync. Payouts takes one of the payments back then.
HarvestDataFile::Rewards TakeAndNoteCell(BoosterHarvestType track) {
  const int id = HarvestTrack::ActiveCell(track);
  const bool isGiven = Rounds::IsPaid(AllEvents::Booster_Harvest, GiftOfCell(track, id));
  HarvestDataFile::Rewards rewards = TakeCell(track);
  if (isGiven) return {};
  Rounds::NoteClaimed(AllEvents::Booster_Harvest, GiftOfCell(track, id), rewards);
  if (track != HarvestTrack::kMain) BoughtItems::Note(rewards);
  return rewards;
}

// Returns the main track's active cell at the end of the week in which the player went to pay. Returns 1, as if no cell
// was claimed, if that week isn't over or if no cell was claimed when the player went to pay.
int ReachedInEndedWeek(const std::optional<PendingOrder>& order) {
  const bool isOver = order && order->placed < Rounds::Stored(AllEvents::Booster_Harvest).from;
  if (!isOver || order->reached <= 1) return 1;
  // The payment may have been approved days later, and the player has gone on with the week until its end.
  const EventEntries week = RoundBook::EndedRoundAt(*LiveEvents::Find(AllEvents::Booster_Harvest), order->placed);
  return std::max(order->reached, week.Number(DBKeys::HarvestActiveCellID));
}

// Delivers a bought track. It counts for the week in which the player went to pay. If that week is over and no cell was
// claimed in it, the track counts for the present week.
void DeliverTrack(BoosterHarvestType track, const DeliveryWishes& wishes) {
  // A new week may be due that has not begun yet, because it waits for the player's public record.
  Rounds::BeginIfOver(AllEvents::Booster_Harvest);
  if (const int reached = ReachedInEndedWeek(wishes.order); reached > 1) {
    PayHarvest(track, reached - 1, SumOfCells(track, 1, reached), wishes.shown);
    return GameDelegates::Raise_OnAnyPurchaseSuccess();
  }
  const TrackFacts& facts = FactsOf(track);
  if (HarvestTrack::IsBought(track)) return DeliverInCoins(facts.product, wishes.shown);
  const int reached = HarvestTrack::ActiveCell();
  SPrefs::SetString(facts.purchaseKey, MyDB::GetStringData(DBKeys::HarvestEndDate));
  MyDB::SETDATA(facts.cellKey, reached);
  NoteSold(facts.product, wishes.transaction, Rounds::Stored(AllEvents::Booster_Harvest));

  const Ref<HarvestController> panel = HarvestController::Instance;
  const Callback<> panelGoesOn = panel ? panel->OnPurchasePremium() : Callback<>();
  const auto end = [panelGoesOn, shown = wishes.shown] {
    panelGoesOn();
    shown();
  };
  if (reached == 1) ThankForPurchase();
  PayHarvest(track, reached - 1, SumOfCells(track, 1, reached), {Forever(), end});
  GameDelegates::Raise_OnAnyPurchaseSuccess();
}

}  // namespace

int HarvestTrack::ActiveCell(BoosterHarvestType track) { return std::max(MyDB::GetIntData(FactsOf(track).cellKey), 1); }

int HarvestTrack::Progress() { return MyDB::GetIntData(DBKeys::HarvestCurrentProgress); }

bool HarvestTrack::IsBought(BoosterHarvestType track) {
  if (track == kMain) return true;
  const std::optional<DateTime> week = DateTime::Parse(MyDB::GetStringData(DBKeys::HarvestEndDate));
  const std::optional<DateTime> weekOfPurchase = DateTime::Parse(MyDB::GetStringData(FactsOf(track).purchaseKey));
  if (!week || !weekOfPurchase) return false;
  // A clock that was ahead may have begun the next week too early. A track that was bought for the week before stays
  // open until that week really ends.
  const bool lastsStill = *weekOfPurchase < *week && GameUtilities::Now() < *weekOfPurchase;
  return week->Date() == weekOfPurchase->Date() || lastsStill;
}

bool HarvestTrack::IsWeekOver() {
  const std::optional<DateTime> end = DateTime::Parse(MyDB::GetStringData(DBKeys::HarvestEndDate));
  return end && GameUtilities::Now() >= *end;
}

int64_t HarvestTrack::GatheredIn(const EventEntries& week) {
  const auto data = HarvestDataFile::Load();
  int64_t passed = 0;
  int64_t all = 0;
  for (int id = 1; data && data->Cell(id); ++id) {
    const int target = data->Cell(id)->_RewardCellTarget();
    if (id < week.Number(DBKeys::HarvestActiveCellID)) passed += target;
    all += target;
  }
  return std::min(passed + week.Number(DBKeys::HarvestCurrentProgress), all);
}

void HarvestTrack::BringBackBought(EventEntries& weekToCome) {
  for (const BoosterHarvestType track : kSoldTracks) {
    const std::string key = FactsOf(track).purchaseKey;
    if (IsBought(track) || weekToCome.Text(key) != weekToCome.Text(DBKeys::HarvestEndDate)) continue;
    weekToCome.texts.erase(key);
    SPrefs::SetString(key, MyDB::GetStringData(DBKeys::HarvestEndDate));
  }
}

bool HarvestTrack::IsWorthBuying() { return LevelCatalogue::HasLevelsLeft() || (ActiveCell() > 1 && !IsWeekOver()); }

const char* HarvestTrack::NameOf(BoosterHarvestType track) { return FactsOf(track).name; }

bool HarvestTrack::CanClaim(BoosterHarvestType track) {
  const auto data = HarvestDataFile::Load();
  const HarvestDataFile::HarvestData* const cell = data ? data->Cell(ActiveCell(track)) : nullptr;
  if (!cell) return false;
  if (track == kMain) return Progress() >= cell->_RewardCellTarget();
  return IsBought(track) && ActiveCell(track) < ActiveCell();
}

std::optional<BoosterHarvestType> HarvestTrack::BoughtTrackToClaim() {
  const auto found = std::ranges::find_if(kSoldTracks, CanClaim);
  return found == std::end(kSoldTracks) ? std::nullopt : std::optional(*found);
}

void HarvestTrack::Claim(BoosterHarvestType track, Callback<> shown) {
  if (!CanClaim(track)) return shown();
  const int grandPrize = HarvestDataFile::Load()->CellCount();
  HarvestDataFile::Rewards sum = TakeAndNoteCell(track);
  while (CanClaim(track) && ActiveCell(track) != grandPrize) EventReset::Add(sum, TakeAndNoteCell(track));
  if (!sum.empty()) return PayHarvest(track, ActiveCell(track) - 1, sum, std::move(shown));
  BridgeSignals::OnClaimChanged.Raise(AllEvents::Booster_Harvest);
  shown();
}

bool HarvestTrack::IsGrandPrizeReached(BoosterHarvestType track) {
  return ActiveCell(track) >= HarvestDataFile::Load()->CellCount();
}

HarvestDataFile::Rewards HarvestTrack::TakeReached() {
  HarvestDataFile::Rewards sum;
  // Without a stored week nobody can tell which cells were claimed.
  if (MyDB::GetStringData(DBKeys::HarvestEndDate).empty()) return sum;
  for (const BoosterHarvestType track : {kMain, BoosterHarvestType::PremiumHarvest, BoosterHarvestType::CoinHarvest}) {
    while (CanClaim(track)) EventReset::Add(sum, TakeAndNoteCell(track));
  }
  return sum;
}

void HarvestTrack::RegisterProducts(Ref<Tracked> service) {
  for (const BoosterHarvestType track : kSoldTracks) {
    RegisterDelivery(FactsOf(track).product,
                     {service, [track](const DeliveryWishes& wishes) { DeliverTrack(track, wishes); }});
    RegisterSoldOnce(
        FactsOf(track).product, [track] { return IsBought(track); }, [] { return IsWeekOver() ? 1 : ActiveCell(); });
  }
}

void HarvestTrack::Reset() {
  for (const TrackFacts& facts : kTrackFacts) SPrefs::DeleteKey(facts.cellKey);
  for (const BoosterHarvestType track : kSoldTracks) SPrefs::DeleteKey(FactsOf(track).purchaseKey);
  SPrefs::DeleteKey(DBKeys::HarvestCurrentProgress);
}
