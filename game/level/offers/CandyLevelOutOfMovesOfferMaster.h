#pragma once

#include "game/core/services/InjectedBaseManager.h"
#include "game/level/offers/CandyLevelOutOfMovesOffers.h"

class MyMockScoreManager;

// Knows the coin offers for a level whose moves have run out, and sells them.
class CandyLevelOutOfMovesOfferMaster final : public InjectedBaseManager<CandyLevelOutOfMovesOfferMaster> {
 public:
  using Offer = CandyLevelOutOfMovesOffersInfo;

  static void Describe(Description<CandyLevelOutOfMovesOfferMaster>& type);

  const std::vector<Offer>& Offers() const { return m_SpecialOffers.m_OutOfMovesSpecialOffers; }
  // By its order number; none when there is none for the player's level.
  const Offer* Get_SpecialOfferInfo(int specialOfferNo) const;
  // False when the coins do not suffice. Else they are taken a moment later, and the level goes on.
  bool Purchase_SpecialOffer(const Offer& offer);

  void OnCreated() override;
  Routine InitializeManager() override;

 private:
  Routine CompletePurchase(Offer offer);

  Ref<MyMockScoreManager> m_scoreController;
  CandyLevelOutOfMovesOffers m_SpecialOffers;
};
