#pragma once

#include "engine/objects/Component.h"
#include "game/liveops/framework/bridge/HenryFortune.h"

class HenryFortuneMainPopUp;
class Image;
class Text;

// The tabs of the fortune's popup, and all that changes with them: the looks, and the bar or the price below.
class HenryFortunePanelHandler final : public Component {
 public:
  static void Describe(Description<HenryFortunePanelHandler>& type);

  void SetCurrentFortune(FortuneType fortuneType);
  // What the track promises, and its price. After the event's end it is sold for the chests that were reached.
  void ShowOffer(FortuneType track);
  void HenryButtonClicked() { Choose(FortuneType::HenryFortune); }
  void CoinButtonClicked() { Choose(FortuneType::CoinFortune); }
  void BoosterButtonClicked() { Choose(FortuneType::BoosterFortune); }
  void iNotificationOnCoin(bool isTurnOn);
  void iNotificationOnBooster(bool isTurnOn);
  // For good: the bar does not come back.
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
