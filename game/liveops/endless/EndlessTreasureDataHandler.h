#pragma once

#include <optional>

#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"
#include "game/liveops/endless/SaleOfferDataByIndex.h"
#include "game/ports/IAdRewardProvider.h"

// The three chains and their stored counters. It lives as long as the process, so the card that was bought or watched
// for is the one that is paid, whatever the screen shows by then.
class EndlessTreasureDataHandler final : public Component, public IAdRewardProvider {
 public:
  static inline Ref<EndlessTreasureDataHandler> Instance;
  static void Describe(Description<EndlessTreasureDataHandler>& type);
  static int GetCurrenyOfferCount(SidePanels panel);
  static void ResetCounters();
  // On a device without an ad network a video card is free: it would stop its chain for good.
  static SaleOfferCardType CardTypeOf(const SaleOfferDataByIndexClass& card);
  // Grants them, and shows them under the chain's title.
  static void PayOnScreen(SidePanels panel, const std::vector<ItemAmountPair>& rewards, Callback<> shown);

  // The cards repeat. None in an empty chain.
  const SaleOfferDataByIndexClass* CardAt(SidePanels panel, int count) const;
  // A counter runs up to the number of cards, and then begins at 0.
  int CountAfter(SidePanels panel, int count) const;
  std::string ProductOf(SidePanels panel, SaleOfferInAppBundleName bundle) const;
  bool IsNextRewardFree(SidePanels panel) const;

  // Pays the front card and advances the counter, in one step.
  void PlayerConsumedOffer(SidePanels panel, Callback<> shown = {});
  // The counter is ahead of the cards: the video for the front one still covers the game.
  bool IsCardEarned() const { return earned.has_value(); }
  void WatchAdFor(SidePanels panel);
  void WatchAds() override;
  void NoteEarned() override;
  void GiveAdWatchReward() override;

  void OnCreated() override;

  // By SidePanels.
  std::vector<EndlessOfferDataInfo> AllDatas;

 private:
  struct Place {
    SidePanels panel;
    int count;
  };

  // TakeFrontCard and Pay are the two halves of paying the front card.
  std::vector<ItemAmountPair> TakeFrontCard(SidePanels panel, const SaleOfferDataByIndexClass& card);
  static void Pay(SidePanels panel, const std::vector<ItemAmountPair>& rewards, Callback<> shown);
  void TakeWatchedCard();
  void Deliver(SidePanels panel, SaleOfferInAppBundleName bundle, const Callback<>& shown);

  std::optional<Place> watchedCard;
  std::optional<std::pair<SidePanels, std::vector<ItemAmountPair>>> earned;
};
