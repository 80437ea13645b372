#pragma once

#include <optional>

#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"
#include "game/liveops/endless/SaleOfferDataByIndex.h"
#include "game/ports/IAdRewardProvider.h"

// Holds the three chains of cards and pays the cards. It lives as long as the process. So a purchase or a video always
// pays the card for which it was made, whatever the screen shows by then.
class EndlessTreasureDataHandler final : public Component, public IAdRewardProvider {
 public:
  static inline Ref<EndlessTreasureDataHandler> Instance;
  static void Describe(Description<EndlessTreasureDataHandler>& type);
  static int GetCurrenyOfferCount(SidePanels panel);
  static void ResetCounters();
  // Returns how the player gets this card: free, for a video or for money. Without an ad network, a card for a video is
  // free. Otherwise nobody could get past it.
  static SaleOfferCardType CardTypeOf(const SaleOfferDataByIndexClass& card);
  // Pays the rewards, and shows them under the chain's title.
  static void PayOnScreen(SidePanels panel, const std::vector<ItemAmountPair>& rewards, Callback<> shown);

  // Returns the card for this value of the counter, or null if the chain is empty. After the last card the first one
  // follows again.
  const SaleOfferDataByIndexClass* CardAt(SidePanels panel, int count) const;
  // Returns the next value of the counter. With 20 cards it counts from 0 to 20, and then starts again at 0. So the
  // first card comes twice in a row: at 20 and at 0.
  int CountAfter(SidePanels panel, int count) const;
  std::string ProductOf(SidePanels panel, SaleOfferInAppBundleName bundle) const;
  bool IsNextRewardFree(SidePanels panel) const;

  // Pays the front card, and moves the counter to the next card in the same frame.
  void PlayerConsumedOffer(SidePanels panel, Callback<> shown = {});
  // True if the player has just earned the front card by a video, which may still cover the game. The counter has moved
  // on then, but the cards on the screen have not.
  bool IsCardEarned() const { return earned.has_value(); }
  void WatchAdFor(SidePanels panel);
  void WatchAds() override;
  void NoteEarned() override;
  void GiveAdWatchReward() override;

  void OnCreated() override;

  // Indexed by SidePanels.
  std::vector<EndlessOfferDataInfo> AllDatas;

 private:
  struct Place {
    SidePanels panel;
    int count;
  };

  // These two are the halves of PlayerConsumedOffer. TakeFrontCard moves the counter and returns the card's rewards.
  // Pay pays and shows them.
  std::vector<ItemAmountPair> TakeFrontCard(SidePanels panel, const SaleOfferDataByIndexClass& card);
  static void Pay(SidePanels panel, const std::vector<ItemAmountPair>& rewards, Callback<> shown);
  void TakeWatchedCard();
  void Deliver(SidePanels panel, SaleOfferInAppBundleName bundle, const Callback<>& shown);

  std::optional<Place> watchedCard;
  std::optional<std::pair<SidePanels, std::vector<ItemAmountPair>>> earned;
};
