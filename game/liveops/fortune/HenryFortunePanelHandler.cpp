/*
 * Switches the window between the three tracks. Both the tabs and the window itself go through
 * SetCurrentFortune, which sets glows, locks, offer and pictures from the track's data and then
 * hands over to the window's ShowTrack for chests, balloon and bar. The tabs come in through
 * Choose, which asks the window for its current track, so a track must have been shown before a
 * tab is clicked.
 */
#include "game/liveops/fortune/HenryFortunePanelHandler.h"

#include "engine/motion/Tween.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/Image.h"
#include "engine/ui/Terms.h"
#include "engine/ui/Text.h"
#include "game/liveops/fortune/FortuneTracks.h"
#include "game/liveops/fortune/HenryFortuneMainPopUp.h"
#include "game/shell/popups/PopupEffector.h"

REGISTER(HenryFortunePanelHandler);

void HenryFortunePanelHandler::Describe(Description<HenryFortunePanelHandler>& type) {
  using Self = HenryFortunePanelHandler;
  type.Field("popup", &Self::popup)
      .Field("CoinPurchaseNotificationObj", &Self::CoinPurchaseNotificationObj)
      .Field("BoosterPurchaseNotificationObj", &Self::BoosterPurchaseNotificationObj)
      .Field("m_headerText", &Self::m_headerText)
      .Field("m_headerImage", &Self::m_headerImage)
      .Field("m_mainBGImage", &Self::m_mainBGImage)
      .Field("m_henryGlow", &Self::m_henryGlow)
      .Field("m_coinGlow", &Self::m_coinGlow)
      .Field("m_boosterGlow", &Self::m_boosterGlow)
      .Field("coinLock", &Self::coinLock)
      .Field("boosterLock", &Self::boosterLock)
      .Field("m_rewardClaimParent", &Self::m_rewardClaimParent)
      .Field("m_progressBar", &Self::m_progressBar)
      .Field("m_finishButton", &Self::m_finishButton)
      .Field("m_purchaseCoinFortune", &Self::m_purchaseCoinFortune)
      .Field("m_purchaseBoosterFortune", &Self::m_purchaseBoosterFortune)
      .Field("msgToDiaplay", &Self::msgToDiaplay)
      .Field("caption", &Self::caption)
      .Call("HenryButtonClicked", &Self::HenryButtonClicked)
      .Call("CoinButtonClicked", &Self::CoinButtonClicked)
      .Call("BoosterButtonClicked", &Self::BoosterButtonClicked);
}

void HenryFortunePanelHandler::SetCurrentFortune(FortuneType fortuneType) {
  const HenryFortuneData& track = FortuneTracks::Instance->Of(fortuneType);
  const bool isCoin = fortuneType == FortuneType::CoinFortune;
  const bool isBooster = fortuneType == FortuneType::BoosterFortune;
  const bool isBought = HenryFortune::IsFortunePurchased(fortuneType);
  m_henryGlow->SetActive(!isCoin && !isBooster);
  m_coinGlow->SetActive(isCoin);
  m_boosterGlow->SetActive(isBooster);
  coinLock->SetActive(!HenryFortune::IsFortunePurchased(FortuneType::CoinFortune));
  boosterLock->SetActive(!HenryFortune::IsFortunePurchased(FortuneType::BoosterFortune));
  m_rewardClaimParent->SetActive(isBought);
  ShowOffer(fortuneType);

  m_headerImage->SetSprite(track.headerBG);
  m_mainBGImage->SetSprite(track.mainBG);
  m_headerText->SetTerm(track.displayName);
  m_headerText->SetOutlineColor(track.titleOutline);

  // A track that isn't bought shows all its chests closed, whatever the player has reached: at
  // level 4 it starts at chest 0, but a bought one starts at chest 4.
  const int chest = isBought ? HenryFortune::GetLevel() : 0;
  // Must come before SetMsg, which checks whether the progress bar is still there.
  if (chest >= track.TotalLevels()) ShowFinished();
  SetMsg(fortuneType);
  popup->ShowTrack(track, chest);
}

void HenryFortunePanelHandler::ShowOffer(FortuneType track) {
  const bool isBought = HenryFortune::IsFortunePurchased(track);
  // While the event runs, every track that isn't bought counts as for sale. After the end, level 0
  // leaves nothing to sell, and the caption says that the event has ended.
  const bool isForSale = !isBought && (!popup->IsEventOver() || HenryFortune::GetLevel() > 0);
  m_purchaseCoinFortune->SetActive(track == FortuneType::CoinFortune && isForSale);
  m_purchaseBoosterFortune->SetActive(track == FortuneType::BoosterFortune && isForSale);
  caption->SetTerm(isForSale ? "fortune.activate" : popup->IsEventOver() ? "event.ended" : "fortune.collect");
}

void HenryFortunePanelHandler::ShowFinished() {
  constexpr float kGrowSeconds = 0.5f;
  // Without this, the finish button would grow again each time a finished track is shown.
  if (!m_progressBar->IsActiveInTree()) return;
  m_progressBar->SetActive(false);
  m_finishButton->SetActive(true);
  Tween::Scale(m_finishButton, 1, kGrowSeconds).From(0).SetUnscaled();
}

void HenryFortunePanelHandler::SetMsg(FortuneType fortuneType) {
  // The message appears only when the bar is gone and this track isn't bought, for example when
  // the player has opened all free chests and then looks at a paid track.
  msgToDiaplay->Object().SetActive(!m_progressBar->IsActiveInTree() && !HenryFortune::IsFortunePurchased(fortuneType));
  msgToDiaplay->SetTerm("fortune.ready", Terms::Get(FortuneTracks::Instance->Of(fortuneType).displayName));
}

void HenryFortunePanelHandler::Choose(FortuneType track) {
  // Showing the same track again would stop a running count and start it over.
  if (popup->ShownTrack() == track) return;
  // Must come before ClaimAllPendingReward, which pays the track that the window shows at that
  // moment.
  SetCurrentFortune(track);
  Object().GetFirstBelow<PopupEffector>()->PlayPopOpenEffect();
  // Looking at a tab is enough to clear its mark, even if the track isn't bought.
  if (track == FortuneType::CoinFortune) iNotificationOnCoin(false);
  if (track == FortuneType::BoosterFortune) iNotificationOnBooster(false);
  popup->ClaimAllPendingReward();
}

void HenryFortunePanelHandler::iNotificationOnCoin(bool isTurnOn) { CoinPurchaseNotificationObj->SetActive(isTurnOn); }

void HenryFortunePanelHandler::iNotificationOnBooster(bool isTurnOn) {
  BoosterPurchaseNotificationObj->SetActive(isTurnOn);
}
