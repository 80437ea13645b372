#include "game/liveops/endless/EndlessTreasureDataHandler.h"

#include <algorithm>

#include "engine/objects/Description.h"
#include "game/core/helpers/GameUtilitiesAds.h"
#include "game/core/helpers/KovrinTextExtensions.h"
#include "game/core/items/WatchAdTypes.h"
#include "game/core/services/GameDelegates.h"
#include "game/core/store/MyDB.h"
#include "game/core/time/GlobalTimerScript.h"
#include "game/hud/rewards/sidepanel/SidePanelPopUp.h"
#include "game/liveops/endless/EndlessTreasureController.h"
#include "game/liveops/endless/StaticEndlessTreasureEventTimer.h"
#include "game/liveops/endless/TreasurePanelController.h"
#include "game/liveops/framework/register/EventEntries.h"
#include "game/liveops/framework/register/LiveEvents.h"
#include "game/services/accounts/cloudsave/BoughtItems.h"
#include "game/services/analytics/playdata/WatchAdsDataCollect.h"
#include "game/services/monetisation/purchases/Deliveries.h"
#include "game/shell/helpers/UnusedPayment.h"
#include "game/shell/payouts/Payouts.h"

REGISTER(EndlessTreasureDataHandler);

namespace {

namespace Cycle = StaticEndlessTreasureEventTimer;

// Returns the start of the round to which a record belongs. A run and the pause after it are one round. Earlier
// versions of the game did not store the start. For their records, it is the stored end minus the usual length.
LiveEvent::Standing RunOfTreasure(const EventEntries& stored) {
  const auto start = KovrinExtensionsMethods::TryParseLong(stored.Text(Cycle::RunStartKey));
  if (start) return {DateTime::FromTicks(*start)};
  const auto end = KovrinExtensionsMethods::TryParseLong(stored.Text(Cycle::ChefEndlessTreasureEventTimerKey));
  const bool isRun = stored.Text(Cycle::ChefEndlessTreasureEventStatus) == "Running";
  const int minutes = Cycle::eventTimeInMinutes + (isRun ? 0 : Cycle::eventHoldInMinutes);
  return {end ? DateTime::FromTicks(*end).AddMinutes(-minutes) : DateTime::Min()};
}

// Returns how far the event is in its round. The pause comes after the run. Of two pauses, the one that ends earlier is
// further.
int64_t PhaseOfTreasure(const EventEntries& stored) {
  const auto end = KovrinExtensionsMethods::TryParseLong(stored.Text(Cycle::ChefEndlessTreasureEventTimerKey));
  const bool isPause = stored.Text(Cycle::ChefEndlessTreasureEventStatus) == "Finished";
  return isPause && end ? DateTime::Max().Ticks() - *end : 0;
}

// The store has only the end of the present phase. Returns when that phase can have begun at the earliest: no phase is
// longer than the pause.
std::optional<DateTime> EarliestPhaseStart(const std::string& end) {
  const auto ticks = KovrinExtensionsMethods::TryParseLong(end);
  return ticks ? std::optional(DateTime::FromTicks(*ticks).AddMinutes(-Cycle::eventHoldInMinutes)) : std::nullopt;
}

// These two lists are indexed by SidePanels.
constexpr const char* kChainCounterKeys[] = {DBKeys::totalSaleOfferCollectedRewardCount,
                                             DBKeys::totalBoosterTreasureCollectedRewardCount,
                                             DBKeys::totalSpoonTreasureCollectedRewardCount};
constexpr const char* kChainTitles[] = {"Endless Treasure Rewards!", "Booster Treasure Rewards!",
                                        "Coin Treasure Rewards!"};

// Notes that a card was paid. If two devices pay the same card before they sync, one of the payments is taken back.
// After the last card the chain starts again. If this device already knows that the card was paid, the player has come
// round to it again. The card is then a new gift, with a name such as "Treasure 0 3 lap 2".
void NoteCard(SidePanels panel, int count, const std::vector<ItemAmountPair>& rewards) {
  const LiveEvent& event = *LiveEvents::Find(AllEvents::Endless_Treasure);
  const auto end = GlobalTimerScript::StoredMoment(Cycle::ChefEndlessTreasureEventTimerKey);
  if (!end) return;
  const Payouts::Round run{RunOfTreasure(EventEntries::Of(event)).round, *end};
  const std::string card = Concat("Treasure ", int(panel), " ", count);
  std::string gift = card;
  for (int lap = 2; Payouts::IsPaid(gift, run); ++lap) gift = Concat(card, " lap ", lap);
  Payouts::NoteClaimed(gift, run, rewards);
}

}  // namespace

// Nothing is owed, because each card is paid as soon as the player takes or buys it. Two devices go through the same
// cards. So their counters are not added up: the larger one holds.
const LiveEvents::Row kEndlessTreasure(
    {.id = AllEvents::Endless_Treasure,
     .claimReached = &LiveEvents::OwesNothing,
     .service = "endless/chains",
     .keys = {Cycle::ChefEndlessTreasureEventStatus, Cycle::ChefEndlessTreasureEventTimerKey, Cycle::RunStartKey},
     .calendar = {.start = Cycle::ChefEndlessTreasureEventTimerKey, .read = &EarliestPhaseStart},
     .counts = {{kChainCounterKeys[0], LiveEvent::Count::MergeRule::Larger},
                {kChainCounterKeys[1], LiveEvent::Count::MergeRule::Larger},
                {kChainCounterKeys[2], LiveEvent::Count::MergeRule::Larger}},
     .standing = &RunOfTreasure,
     .minutesOfRun = Cycle::eventTimeInMinutes + Cycle::eventHoldInMinutes,
     .phase = &PhaseOfTreasure});

void EndlessTreasureDataHandler::Describe(Description<EndlessTreasureDataHandler>& type) {
  type.Field("AllDatas", &EndlessTreasureDataHandler::AllDatas);
}

void EndlessTreasureDataHandler::OnCreated() {
  Instance = this;
  for (const EndlessOfferDataInfo& chain : AllDatas) {
    for (int bundle = 0; bundle < std::ssize(chain.products); ++bundle) {
      const auto deliver = [this, panel = chain.endlessOfferType, bundle](const DeliveryWishes& wishes) {
        Deliver(panel, SaleOfferInAppBundleName(bundle), wishes.shown);
      };
      RegisterDelivery(chain.products[bundle], {this, deliver});
    }
  }
}

int EndlessTreasureDataHandler::GetCurrenyOfferCount(SidePanels panel) {
  return std::max(MyDB::GetIntData(kChainCounterKeys[int(panel)]), 0);
}

void EndlessTreasureDataHandler::ResetCounters() {
  for (const char* const key : kChainCounterKeys) MyDB::SETDATA(key, 0);
}

SaleOfferCardType EndlessTreasureDataHandler::CardTypeOf(const SaleOfferDataByIndexClass& card) {
  const bool lacksVideo = card.offerType == SaleOfferCardType::watchAd && !GameUtilities::HasAdProvider();
  return lacksVideo ? SaleOfferCardType::free : card.offerType;
}

void EndlessTreasureDataHandler::PayOnScreen(SidePanels panel, const std::vector<ItemAmountPair>& rewards,
                                             Callback<> shown) {
  SidePanelPopUp::MoveItemInScreen(rewards, std::move(shown), kChainTitles[int(panel)]);
}

const SaleOfferDataByIndexClass* EndlessTreasureDataHandler::CardAt(SidePanels panel, int count) const {
  const std::vector<SaleOfferDataByIndex>& cards = AllDatas[int(panel)].AllSaleOfferData;
  return cards.empty() ? nullptr : &cards[count % cards.size()].In(panel);
}

int EndlessTreasureDataHandler::CountAfter(SidePanels panel, int count) const {
  return count < std::ssize(AllDatas[int(panel)].AllSaleOfferData) ? count + 1 : 0;
}

std::string EndlessTreasureDataHandler::ProductOf(SidePanels panel, SaleOfferInAppBundleName bundle) const {
  return AllDatas[int(panel)].products.at(int(bundle));
}

bool EndlessTreasureDataHandler::IsNextRewardFree(SidePanels panel) const {
  const SaleOfferDataByIndexClass* const card = CardAt(panel, GetCurrenyOfferCount(panel));
  return card && CardTypeOf(*card) == SaleOfferCardType::free;
}

void EndlessTreasureDataHandler::PlayerConsumedOffer(SidePanels panel, Callback<> shown) {
  const SaleOfferDataByIndexClass* const card = CardAt(panel, GetCurrenyOfferCount(panel));
  if (!card) return shown();
  Pay(panel, TakeFrontCard(panel, *card), std::move(shown));
}

std::vector<ItemAmountPair> EndlessTreasureDataHandler::TakeFrontCard(SidePanels panel,
                                                                      const SaleOfferDataByIndexClass& card) {
  const int count = GetCurrenyOfferCount(panel);
  const int next = CountAfter(panel, count);
  MyDB::SETDATA(kChainCounterKeys[int(panel)], next);
  if (CardTypeOf(card) != SaleOfferCardType::InAppPurchase) NoteCard(panel, count, card.giveRewards);
  // If there is a card for money before this one, the player has paid to get here. Then the rewards count as bought.
  const auto isSold = [panel](const SaleOfferDataByIndex& each) {
    return CardTypeOf(each.In(panel)) == SaleOfferCardType::InAppPurchase;
  };
  const std::vector<SaleOfferDataByIndex>& cards = AllDatas[int(panel)].AllSaleOfferData;
  if (std::any_of(cards.begin(), cards.begin() + std::min(count, int(cards.size())), isSold))
    BoughtItems::Note(card.giveRewards);
  EndlessTreasureController::CollectTargetEvent(panel, CardTypeOf(card), next, card.giveRewards);
  return card.giveRewards;
}

void EndlessTreasureDataHandler::Pay(SidePanels panel, const std::vector<ItemAmountPair>& rewards, Callback<> shown) {
  const Ref<EndlessTreasureController> popup = EndlessTreasureController::instance;
  if (!popup) return PayOnScreen(panel, rewards, std::move(shown));
  popup->ChainOf(panel).PayFrontCard(rewards, std::move(shown));
}

// Pays the card for which the player has paid money. Usually that is the front card. If the chain has started again in
// the meantime, pays the next card with the same product, and doesn't move the chain.
void EndlessTreasureDataHandler::Deliver(SidePanels panel, SaleOfferInAppBundleName bundle, const Callback<>& shown) {
  GameDelegates::Raise_OnAnyPurchaseSuccess();
  const int front = GetCurrenyOfferCount(panel);
  for (int ahead = 0; ahead < std::ssize(AllDatas[int(panel)].AllSaleOfferData); ++ahead) {
    const SaleOfferDataByIndexClass& card = *CardAt(panel, front + ahead);
    if (card.offerType != SaleOfferCardType::InAppPurchase || card.bundleName != bundle) continue;
    return ahead == 0 ? PlayerConsumedOffer(panel, shown) : PayOnScreen(panel, card.giveRewards, shown);
  }
  shown();
}

void EndlessTreasureDataHandler::WatchAdFor(SidePanels panel) {
  watchedCard = {panel, GetCurrenyOfferCount(panel)};
  WatchAds();
}

void EndlessTreasureDataHandler::WatchAds() { GameUtilities::WatchAdToGetReward(this, WatchAdTypes::EndlessTreasure); }

void EndlessTreasureDataHandler::TakeWatchedCard() {
  const std::optional<Place> place = std::exchange(watchedCard, {});
  const auto* const card = place ? CardAt(place->panel, place->count) : nullptr;
  if (!card) return;
  const int front = GetCurrenyOfferCount(place->panel);
  // The player has already taken this card on another device.
  if (place->count < front) return;
  // If the chain has started again during the video, pay the card, but don't move the chain.
  earned.emplace(place->panel, place->count == front ? TakeFrontCard(place->panel, *card) : card->giveRewards);
}

void EndlessTreasureDataHandler::NoteEarned() {
  TakeWatchedCard();
  if (earned) UnusedPayment::NoteVideo(earned->second);
}

void EndlessTreasureDataHandler::GiveAdWatchReward() {
  TakeWatchedCard();
  const auto card = std::exchange(earned, {});
  if (!card) return;
  Pay(card->first, card->second, {});
  TestDocEntryAdsDoc::AddRegistryOfWatchAdSucess(WatchAdTypes::EndlessTreasure, {});
}
