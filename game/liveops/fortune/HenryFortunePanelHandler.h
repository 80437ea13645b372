#pragma once

#include "engine/objects/Component.h"
#include "game/liveops/framework/bridge/HenryFortune.h"

class HenryFortuneMainPopUp;
class Image;
class Text;

// The tabs of the fortune's window. When the player changes the tab, this changes the window's looks, and shows the
// progress bar or the track's price.
class HenryFortunePanelHandler final : public Component {
 public:
  static void Describe(Description<HenryFortunePanelHandler>& type);

  void SetCurrentFortune(FortuneType fortuneType);
  // Shows what the track offers, and its price if it is for sale. After the end of the event, a track is for sale only
  // if the player has opened a chest.
  void ShowOffer(FortuneType track);
  void HenryButtonClicked() { Choose(FortuneType::HenryFortune); }
  void CoinButtonClicked() { Choose(FortuneType::CoinFortune); }
  void BoosterButtonClicked() { Choose(FortuneType::BoosterFortune); }
  void iNotificationOnCoin(bool isTurnOn);
  void iNotificationOnBooster(bool isTurnOn);
  // Replaces the progress bar by the finish button. The bar doesn't come back while the window is open.
  void ShowFinished();

 private:
  void Choose(FortuneType track);
  void SetMsg(FortuneType fortuneType);

  Ref<HenryFortuneMainPopUp> popup;
  Ref<GameObject> CoinPurchaseNotificationObj;
  Ref<GameObject> BoosterPurchaseNotificationObj;
  Ref<Text> m_headerText;
  Ref<Image> m_headerImage;
  Ref<Image> m_mainBGImage;
  Ref<GameObject> m_henryGlow;
  Ref<GameObject> m_coinGlow;
  Ref<GameObject> m_boosterGlow;
  Ref<GameObject> coinLock;
  Ref<GameObject> boosterLock;
  Ref<GameObject> m_rewardClaimParent;
  Ref<GameObject> m_progressBar;
  Ref<GameObject> m_finishButton;
  Ref<GameObject> m_purchaseCoinFortune;
  Ref<GameObject> m_purchaseBoosterFortune;
  Ref<Text> msgToDiaplay;
  Ref<Text> caption;
};
