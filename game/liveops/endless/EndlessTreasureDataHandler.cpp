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
#include "game/shell/popups/ToastMessageController.h"

REGISTER(EndlessTreasureDataHandler);

namespace {

namespace Cycle = StaticEndlessTreasureEventTimer;

// A run and the pause after it are one round. Copies without its start stand for the usual course.
LiveEvent::Standing RunOfTreasure(const EventEntries& stored) {
  const auto start = KovrinExtensionsMethods::TryParseLong(stored.Text(Cycle::RunStartKey));
  if (start) return {DateTime::FromTicks(*start)};
  const auto end = KovrinExtensionsMethods::TryParseLong(stored.Text(Cycle::ChefEndlessTreasureEventTimerKey));
  const bool isRun = stored.Text(Cycle::ChefEndlessTreasureEventStatus) == "Running";
  const int minutes = Cycle::eventTimeInMinutes + (isRun ? 0 : Cycle::eventHoldInMinutes);
  return {end ? DateTime::FromTicks(*end).AddMinutes(-minutes) : DateTime::Min()};
}

// No phase is longer than the pause.
std::optional<DateTime> StartOfPhase(const std::string& end) {
  const auto ticks = KovrinExtensionsMethods::TryParseLong(end);
  return ticks ? std::optional(DateTime::FromTicks(*ticks).AddMinutes(-Cycle::eventHoldInMinutes)) : std::nullopt;
}

// Both by SidePanels.
constexpr const char* kChainCounterKeys[] = {DBKeys::totalSaleOfferCollectedRewardCount,
                                             DBKeys::totalBoosterTreasureCollectedRewardCount,
                                             DBKeys::totalSpoonTreasureCollectedRewardCount};
constexpr const char* kChainTitles[] = {"Endless Treasure Rewards!", "Booster Treasure Rewards!",
                                        "Coin Treasure Rewards!"};

// Two devices that stand at the same card may both pay it before they hear of each other. Who knows of it, and comes to
// it all the same, has been through the whole chain: there it is another gift.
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

// Its cards are taken or bought, and paid at once; each can be taken once, so nobody adds them up.
const LiveEvents::Row kEndlessTreasure(
    {.id = AllEvents::Endless_Treasure,
     .claimReached = &LiveEvents::OwesNothing,
     .service = "endless/chains",
     .keys = {Cycle::ChefEndlessTreasureEventStatus, Cycle::ChefEndlessTreasureEventTimerKey, Cycle::RunStartKey},
     .calendar = {.start = Cycle::ChefEndlessTreasureEventTimerKey, .read = &StartOfPhase},
     .counts = {{kChainCounterKeys[0], LiveEvent::Count::MergeRule::Larger},
                {kChainCounterKeys[1], LiveEvent::Count::MergeRule::Larger},
                {kChainCounterKeys[2], LiveEvent::Count::MergeRule::Larger}},
     .standing = &RunOfTreasure,
     .minutesOfRun = Cycle::eventTimeInMinutes + Cycle::eventHoldInMinutes});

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
  // Nobody comes past a card for money without paying.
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

// A purchase that arrives after its chain has begun anew pays the next such card, and leaves the chain alone.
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
  if (!GameUtilities::IsRewardedVideoAdReady()) {
    ToastMessageController::Show("Ads not Available Please try again..!");
    return GameUtilities::LoadRewardedAd(WatchAdTypes::EndlessTreasure);
  }
  watchedCard = {panel, GetCurrenyOfferCount(panel)};
  WatchAds();
}

void EndlessTreasureDataHandler::WatchAds() { GameUtilities::WatchAdToGetReward(this, WatchAdTypes::EndlessTreasure); }

void EndlessTreasureDataHandler::TakeWatchedCard() {
  const std::optional<Place> place = std::exchange(watchedCard, {});
  const auto* const card = place ? CardAt(place->panel, place->count) : nullptr;
  if (!card) return;
  const int front = GetCurrenyOfferCount(place->panel);
  // Another device has taken it.
  if (place->count < front) return;
  // During the video the chain may have begun anew.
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
