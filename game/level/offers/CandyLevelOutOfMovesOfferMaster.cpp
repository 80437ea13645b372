/*
 * Loads the offers, finds one by number and level, and sells it for coins. A purchase has two
 * steps: the balance is checked at once, and a routine takes the coins and hands out the goods
 * after a short wait.
 */
#include "game/level/offers/CandyLevelOutOfMovesOfferMaster.h"

#include "engine/files/Assets.h"
#include "game/board/core/level/BoardRoles.h"
#include "game/board/powerups/MyMatch3BoosterManager.h"
#include "game/core/wallet/DataStoreManager.h"
#include "game/level/extramoves/ExtraMoves.h"
#include "game/level/offers/CoinOffers.h"
#include "game/level/progress/MyMockScoreManager.h"
#include "game/shell/helpers/UnusedPayment.h"

namespace {

constexpr float kBeforeCompletion = 0.6f;

}  // namespace

void CandyLevelOutOfMovesOfferMaster::Describe(Description<CandyLevelOutOfMovesOfferMaster>& type) {
  type.Inject(&CandyLevelOutOfMovesOfferMaster::m_scoreController);
}

// The offers are copied into the member. If the asset can't be loaded, the list stays empty and
// each lookup returns null.
void CandyLevelOutOfMovesOfferMaster::OnCreated() {
  if (const auto offers = Assets::Load<CandyLevelOutOfMovesOffers>(CandyLevelOutOfMovesOffers::kPath))
    m_SpecialOffers = *offers;
}

Routine CandyLevelOutOfMovesOfferMaster::InitializeManager() {
  SetManagerReady();
  co_return;
}

// If several offers share a number, the first in the list whose `minLevel` the player has reached
// wins. The pointer leads into the member list, so it is valid only as long as that list is
// unchanged.
const CandyLevelOutOfMovesOffersInfo* CandyLevelOutOfMovesOfferMaster::Get_SpecialOfferInfo(int specialOfferNo) const {
  for (const Offer& offer : Offers()) {
    if (offer.minLevel <= m_scoreController->GetLevel() && offer.m_order_Index == specialOfferNo) return &offer;
  }
  return nullptr;
}

bool CandyLevelOutOfMovesOfferMaster::Purchase_SpecialOffer(const Offer& offer) {
  if (DataStoreManager::GetAmount(ScoreTypeEnum::Coin) < offer.coinAmount) return false;
  Run(CompletePurchase(offer));
  return true;
}

// Takes the offer by value, because the routine goes on after the caller's reference may have
// ended.
Routine CandyLevelOutOfMovesOfferMaster::CompletePurchase(Offer offer) {
  co_await Seconds(kBeforeCompletion);
  // If the player has left the level meanwhile, take no coins.
  if (!PlayState()) co_return;
  DataStoreManager::SetAmount(ScoreTypeEnum::Coin, -offer.coinAmount);
  UnusedPayment::NoteCoins(offer.coinAmount, CoinOffers::kExtraMovesTerm);
  ExtraMoves::Grant(offer.moveCount, false, offer.m_order_Index);
  if (MyMatch3BoosterManager::Instance) MyMatch3BoosterManager::Instance->CreatePowerUps(offer.DrawPowerUps());
  // Comes last, so that the moves and power-ups are handed out before play resumes.
  PlayState()->ContinueLevel();
}
