#pragma once

#include <vector>

#include "engine/time/Routine.h"
#include "game/shell/helpers/ItemAmountPair.h"
#include "game/shell/helpers/VideoGiver.h"
#include "game/shell/popups/GamePopup.h"

class Button;
class LifeManager;
class Text;
class UI_TimeSpan;

// Shows the lives, the time until the next one, and ways to get more: for coins, for an ad, or in a pack for money.
class LivesPopup final : public GamePopup, public VideoGiver {
 public:
  // The price of a refill in coins.
  static constexpr int kRefillPrice = 900;

  static void Describe(Description<LivesPopup>& type);

  // Loads the ad in advance.
  LivesPopup& InidAd();
  // These two tell which popup has opened this one. That popup is shown again when this one closes.
  void Init(bool openedByGetMoreStarPoup) { _openedByGetMoreStarPoup = openedByGetMoreStarPoup; }
  void InitLevelEnterPopup(bool openedByLevelEnterPopup) { _openedByLevelEnterPopup = openedByLevelEnterPopup; }

  void RefillLives();
  // Tells players who press a grey button why it is grey.
  void ExplainGreyButton();
  void WatchAds() override;
  std::vector<ItemAmountPair> VideoGift() const override;
  void GiveAdWatchReward() override;
  void IAP_ButtonClicked();
  void PurchaseSuccessful();
  void PurchaseFailed();
  void SendLife() { Close(); }
  void AskForLives() { Close(); }
  void UpdateLivesProcess() { DisplayLifeGain(); }

  void OnPopupOpen() override;
  void OnClose() override;

 private:
  void DisplayLifeGain();
  void ShowButtons(bool isUnlimited);
  static void Allow(Button& button, bool allowed);
  Routine CountDown(bool isUnlimited);
  Routine AnimateHeart();

  Ref<LifeManager> _lifeManager;
  Ref<Button> RefillButton;
  Ref<Button> m_adsEnergy;
  Ref<GameObject> NextText;
  Ref<Text> Life;
  Ref<Text> RefillCost;
  Ref<Text> Refiletext;
  Ref<UI_TimeSpan> Time;
  Ref<GameObject> LivesFull;
  Ref<GameObject> descriptionInfo;
  Ref<GameObject> InfiniteImage;
  std::vector<Ref<GameObject>> HeartFrames;
  Ref<Image> m_heartLifeGauge;
  Ref<GameObject> packOffer;
  int m_fiveLifePrice = kRefillPrice;
  std::vector<ItemAmountPair> m_packData;
  // One text for each item in `m_packData`.
  std::vector<Ref<Text>> packAmounts;

  Running countdown;
  bool _openedByGetMoreStarPoup = false;
  bool _openedByLevelEnterPopup = false;
};
