#pragma once

#include "game/core/services/InjectedBaseManager.h"
#include "game/level/offers/CandyLevelOutOfMovesOffers.h"

class MyMockScoreManager;

// Holds the offers of moves for coins, for a level that has run out of moves. LevelOutOfMovesPopup also buys them here;
// OutOfMovePopUp does that itself.
class CandyLevelOutOfMovesOfferMaster final : public InjectedBaseManager<CandyLevelOutOfMovesOfferMaster> {
 public:
  using Offer = CandyLevelOutOfMovesOffersInfo;

  static void Describe(Description<CandyLevelOutOfMovesOfferMaster>& type);

  const std::vector<Offer>& Offers() const { return m_SpecialOffers.m_OutOfMovesSpecialOffers; }
  // Returns the offer with this number (`m_order_Index`), or null if there is none at the player's level.
  const Offer* Get_SpecialOfferInfo(int specialOfferNo) const;
  // Returns false if the player has too few coins. Otherwise takes them a moment later, adds the moves and lets the
  // level go on.
  bool Purchase_SpecialOffer(const Offer& offer);

  void OnCreated() override;
  Routine InitializeManager() override;

 private:
  Routine CompletePurchase(Offer offer);

  Ref<MyMockScoreManager> m_scoreController;
  CandyLevelOutOfMovesOffers m_SpecialOffers;
};
