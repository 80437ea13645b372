/*
 * Gives the player a way to go on after the last move: an ad for a few moves, or an offer for
 * coins. OnStart lists the goals and picks one of the two. A purchase runs through the offer
 * manager, which resumes the level itself, while the ad reward is granted and the level resumed
 * here. Closing without either gives up the level.
 */
#include "game/level/outofmoves/LevelOutOfMovesPopup.h"

#include "engine/motion/Tween.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Template.h"
#include "engine/ui/Text.h"
#include "game/board/core/goals/Match3MyTargetItemManager.h"
#include "game/board/core/level/BoardRoles.h"
#include "game/board/core/log/Match3LogManager.h"
#include "game/core/globals/GlobalVariable.h"
#include "game/core/helpers/GameUtilitiesAds.h"
#include "game/core/helpers/KovrinTextExtensions.h"
#include "game/core/items/WatchAdTypes.h"
#include "game/core/services/DebugClass.h"
#include "game/level/extramoves/ExtraMoves.h"
#include "game/level/leave/GoalProgressRows.h"
#include "game/level/leave/LevelExit.h"
#include "game/level/offers/CandyLevelOutOfMovesOfferMaster.h"
#include "game/level/offers/CoinOffers.h"
#include "game/level/offers/OutOfMovesOfferLayouts.h"
#include "game/ports/AdsPort.h"
#include "game/ports/DevToolsPort.h"
#include "game/ports/ShopPort.h"
#include "game/shell/popups/PopupManager.h"

REGISTER(LevelOutOfMovesPopup);

namespace {

constexpr int kMovesForAd = 5;
constexpr float kBeforeAutoPlay = 1;

}  // namespace

void LevelOutOfMovesPopup::Describe(Description<LevelOutOfMovesPopup>& type) {
  using Self = LevelOutOfMovesPopup;
  type.Base<GamePopup>()
      .Inject(&Self::_outOfMovesOfferManager)
      .Field("PlayOnButton", &Self::PlayOnButton)
      .Field("m_adButton", &Self::m_adButton)
      .Field("RemainPanel", &Self::RemainPanel)
      .Field("remainItemTemplate", &Self::remainItemTemplate)
      .Field("priceText", &Self::priceText)
      .Field("offerLayoutsController", &Self::offerLayoutsController)
      .Call("PlayButtonClicked", &Self::PlayButtonClicked)
      .Call("CloseButtonClicked", &Self::CloseButtonClicked)
      .Call("WatchAds", &Self::WatchAds);
}

void LevelOutOfMovesPopup::OnStart() {
  ShopPort::Get().ShowBoosterShopHud(*Object().Parent()->Parent());
  if (const Ref<Match3MyTargetItemManager> goals = Match3MyTargetItemManager::Instance) {
    for (const GoalModelPtr& goal : goals->currentItembaseTargetsItem) {
      remainItemTemplate->Spawn<LevelRemainItem>(RemainPanel)->Init(*goal);
    }
  }
  const bool offersAd = GlobalVariable::IsOutOfMoveAdAvailable && GameUtilities::HasAdProvider();
  m_adButton->SetActive(offersAd);
  if (offersAd) {
    // The offer has no power-ups, so the layout without slots is chosen. `offerInfo` stays null,
    // which hides the play button below.
    offerLayoutsController->SetOffer({.moveCount = kMovesForAd});
  } else {
    ChooseOffer();
  }
  PlayOnButton->SetActive(offerInfo != nullptr);
  if (DevToolsPort::Get().IsAutoPlaying()) Tween::After(this, kBeforeAutoPlay, &LevelOutOfMovesPopup::LetAutoPlayerBuy);
}

// Moves on by one offer after each purchase. After offer 2 the player sees offer 3, or offer 2
// again if there is no third at this level. With nothing bought yet, the search starts at 1.
void LevelOutOfMovesPopup::ChooseOffer() {
  const int last = Match3LogManager::Instance ? Match3LogManager::Instance->SpecialOfferIndex : 0;
  // Moves for an ad are logged under a number that no offer has. Start again with the first offer then.
  const int bought = last == Match3LogManager::kOfferOfAnAd ? 0 : last;
  offerInfo = _outOfMovesOfferManager->Get_SpecialOfferInfo(bought + 1);
  if (!offerInfo) offerInfo = _outOfMovesOfferManager->Get_SpecialOfferInfo(bought);
  // Without an offer the method leaves the layout and price untouched, and OnStart hides the play
  // button.
  if (!offerInfo) return;
  offerLayoutsController->SetOffer(*offerInfo);
  priceText->SetPlain(KovrinExtensionsMethods::ToFormat(offerInfo->coinAmount));
}

void LevelOutOfMovesPopup::PlayButtonClicked() {
  // After a successful purchase further clicks are ignored, since a second one would start another
  // payment before the first has taken its coins.
  if (playClicked || !offerInfo) return;
  // Stays false if the coins don't suffice, so the player can click again after a visit to the
  // shop.
  playClicked = _outOfMovesOfferManager->Purchase_SpecialOffer(*offerInfo);
  if (playClicked) return Close();
  AdsPort::Get().HideBannerAd();
  CoinOffers::OpenShop(*PopupManager);
}

void LevelOutOfMovesPopup::WatchAds() {
  AdsPort::Get().HideBannerAd();
  GameUtilities::WatchAdToGetReward(this, WatchAdTypes::OutOfMove);
}

// Unlike a purchase, this has no delay and takes no coins. The moves are granted before the level
// continues.
void LevelOutOfMovesPopup::GiveAdWatchReward() {
  AdsPort::Get().HideBannerAd();
  ExtraMoves::Grant(kMovesForAd, false, Match3LogManager::kOfferOfAnAd);
  if (PlayState()) PlayState()->ContinueLevel();
  // Close the popup. Otherwise its close button would give up the level that has just got more moves.
  Close();
}

void LevelOutOfMovesPopup::CompleteClose() {
  // Both the purchase and the ad reward close the popup, so a late call during that closing must
  // not give up the level that goes on.
  if (IsClosing()) return;
  if (Match3LogManager::Instance) Match3LogManager::Instance->SendLevelFailDebug();
  // In this case the method ends here, without closing the popup or giving up the level.
  if (LevelExit::ReturnToEditor()) return;
  Close();
  LevelExit::GiveUp();
}

// Takes back the shop display that OnStart has put up, however the popup was closed.
void LevelOutOfMovesPopup::OnClose() {
  GamePopup::OnClose();
  ShopPort::Get().HideBoosterShopHud();
  AdsPort::Get().HideBannerAd();
}

// Buys through the same method as the button, so the coin check applies here too. If an ad is
// offered instead, there is no offer and the click does nothing.
void LevelOutOfMovesPopup::LetAutoPlayerBuy() {
  DevToolsPort::Get().CountAutoPlayExtraChance();
  PlayButtonClicked();
  DevToolsPort::Get().AutoPlayNextStep();
  DebugClass::DebugErrorMessage("PlayButtonClickedCall");
}
