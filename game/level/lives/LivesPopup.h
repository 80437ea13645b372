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

// The lives, the wait for the next one, and the ways to get more: coins, an ad, a pack.
class LivesPopup final : public GamePopup, public VideoGiver {
 public:
  static void Describe(Description<LivesPopup>& type);

  // Preloads the ad.
  LivesPopup& InidAd();
  // The popup that has opened this one is shown again when it closes.
  void Init(bool openedByGetMoreStarPoup) { _openedByGetMoreStarPoup = openedByGetMoreStarPoup; }
  void InitLevelEnterPopup(bool openedByLevelEnterPopup) { _openedByLevelEnterPopup = openedByLevelEnterPopup; }

  void RefillLives();
  // A toast, for who presses a button that is grey.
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
  int m_fiveLifePrice = 900;
  std::vector<ItemAmountPair> m_packData;
  // One for each of them.
  std::vector<Ref<Text>> packAmounts;

  Running countdown;
  bool _openedByGetMoreStarPoup = false;
  bool _openedByLevelEnterPopup = false;
};
