/*
 * Deals a chain's cards into slots, pays the front card's rewards, and then moves the row on.
 * PayFrontCard only counts the moves that are due, and a single MoveOn routine works them off one
 * by one. `currentOffer` says which card is in front, and the deque holds the cards in slot order,
 * so both must change together.
 */
#include "game/liveops/endless/TreasurePanelController.h"

#include "engine/audio/Audio.h"
#include "engine/objects/Description.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Strings.h"
#include "engine/objects/Template.h"
#include "engine/ui/Rect.h"
#include "game/liveops/endless/EndlessTreasureDataHandler.h"
#include "game/liveops/endless/SaleOfferCardHandler.h"

REGISTER(TreasurePanelController);

namespace {

constexpr float kSecondsBetweenCards = 0.05f;
constexpr float kNewCardDelay = 0.2f;

}  // namespace

void TreasurePanelController::Describe(Description<TreasurePanelController>& type) {
  using Self = TreasurePanelController;
  type.Field("panel", &Self::panel)
      .Field("allInitialPosition", &Self::allInitialPosition)
      .Field("cardsSprite", &Self::cardsSprite)
      .Field("saleOfferCardTemplate", &Self::saleOfferCardTemplate);
}

bool TreasurePanelController::IsOutOfDate() const {
  return !IsMoving() && !EndlessTreasureDataHandler::Instance->IsCardEarned() &&
         currentOffer != EndlessTreasureDataHandler::GetCurrenyOfferCount(panel);
}

void TreasurePanelController::Open() {
  // A running MoveOn still works with the cards in the deque, so they must not be dealt again
  // under it.
  if (IsMoving()) return;
  if (treasureOfferCardHandlers.empty() || IsOutOfDate()) {
    currentOffer = EndlessTreasureDataHandler::GetCurrenyOfferCount(panel);
    Deal();
  }
  // The cards appear one after another, at 0.05, 0.1, 0.15 seconds and so on.
  float delay = 0;
  for (const Ref<SaleOfferCardHandler>& card : treasureOfferCardHandlers) {
    card->PlayCardSpawnAnimation(delay += kSecondsBetweenCards);
  }
}

void TreasurePanelController::Deal() {
  // The exchange empties the deque first, so that the new cards begin at index 0.
  for (const Ref<SaleOfferCardHandler>& card : std::exchange(treasureOfferCardHandlers, {})) card->Object().Destroy();
  for (int slot = 0; slot < std::ssize(allInitialPosition); ++slot) CreateOfferCard(slot);
}

SaleOfferCardHandler* TreasurePanelController::CreateOfferCard(int slot) {
  const SaleOfferDataByIndexClass* const offer =
      EndlessTreasureDataHandler::Instance->CardAt(panel, currentOffer + slot);
  // Without an offer, the slot stays empty and the deque gets shorter than the list of positions.
  if (!offer) return nullptr;
  SaleOfferCardHandler* const card = saleOfferCardTemplate->Spawn<SaleOfferCardHandler>(&Object());
  card->Object().SetName(Concat("CardOffer_", currentOffer + slot));
  card->Object().Get<Rect>()->SetAnchoredPosition(allInitialPosition[slot]);
  card->SetUpOffer(*offer, *this, slot > 0 ? SaleOfferCardStatus::Locked : SaleOfferCardStatus::Unlocked,
                   cardsSprite[slot]);
  treasureOfferCardHandlers.push_back(card);
  return card;
}

void TreasurePanelController::PayFrontCard(const std::vector<ItemAmountPair>& rewards, Callback<> shown) {
  if (treasureOfferCardHandlers.empty())
    return EndlessTreasureDataHandler::PayOnScreen(panel, rewards, std::move(shown));
  // While cards move, the front card belongs to an earlier payment, so these rewards must not fly
  // from it. They get a reward screen instead.
  if (!IsMoving() && IsRunning() && treasureOfferCardHandlers.front()->FlyRewards(rewards)) {
    shown();
  } else {
    ++openRewardScreens;
    // The count goes down before `shown` runs, so that `shown` already finds this screen closed.
    const auto end = [own = Callback<>(this, [this] { --openRewardScreens; }), shown] {
      own();
      shown();
    };
    EndlessTreasureDataHandler::PayOnScreen(panel, rewards, {Forever(), end});
  }
  // Only the step from 0 to 1 starts the routine. A second payment during a move raises the count
  // to 2, and the running loop makes one more round.
  if (++totalAnimationPlaying == 1) RunAlways(MoveOn());
}

Routine TreasurePanelController::MoveOn() {
  // The count goes down after a round is complete, so IsMoving stays true until the last card has
  // arrived.
  for (; totalAnimationPlaying > 0; --totalAnimationPlaying) {
    isRewardCollecting = true;
    treasureOfferCardHandlers.front()->AllowPurchase(false);
    co_await Until([this] { return openRewardScreens == 0; });
    co_await treasureOfferCardHandlers.front()->PlayTickMarkAnim();
    Audio::Play("reward/unlock");
    // The next card unlocks while it is still in the second slot, so at least two cards must be
    // there.
    co_await treasureOfferCardHandlers.at(1)->PlayUnlockOfferAnim();
    isRewardCollecting = false;
    co_await AfterCardAnimation();
  }
  treasureOfferCardHandlers.front()->AllowPurchase(true);
}

Routine TreasurePanelController::AfterCardAnimation() {
  // Nobody waits for the shrinking, so it goes on while the others move up. The card leaves the
  // deque at once, which makes each remaining index the card's new slot and keeps Deal from
  // destroying it.
  treasureOfferCardHandlers.front()->PlayCardShrinkAnimation();
  treasureOfferCardHandlers.pop_front();
  currentOffer = EndlessTreasureDataHandler::Instance->CountAfter(panel, currentOffer);
  // The counter has started again at 0, so the first card comes a second time. The cards that wait on the screen are
  // not the next ones then. Deal new ones.
  if (currentOffer == 0) {
    Deal();
    // Deal has just unlocked this card, but it is still appearing. MoveOn allows the purchase
    // after its last round.
    treasureOfferCardHandlers.front()->AllowPurchase(false);
    Tween last;
    for (const Ref<SaleOfferCardHandler>& card : treasureOfferCardHandlers)
      last = card->PlayCardSpawnAnimation(kNewCardDelay);
    co_await last;
    co_return;
  }
  Audio::Play("reward/gift-fly");
  const int waiting = int(treasureOfferCardHandlers.size());
  for (int slot = 0; slot < waiting; ++slot)
    treasureOfferCardHandlers[slot]->OfferConsumed(allInitialPosition[slot], cardsSprite[slot]);
  // With three slots, two cards wait, so the new one gets slot 2. If the counter went from 4 to 5,
  // cards 5 and 6 wait and this is card 7.
  co_await CreateOfferCard(waiting)->PlayCardSpawnAnimation(kNewCardDelay);
}
