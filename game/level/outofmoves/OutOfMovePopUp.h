#pragma once

#include "game/ports/IAdRewardProvider.h"
#include "game/shell/popups/GamePopup.h"

class CandyLevelOutOfMovesOfferMaster;
class LevelLeaveConfirmation;
class Text;
class WatchAdsForMoveController;
struct CandyLevelOutOfMovesOffersInfo;
struct OutOfMoveIAPDatas;

// The moves have run out. It offers more for ads, once in an attempt, and for coins, dearer each time. Its cross leads
// through the warnings to giving up.
class OutOfMovePopUp final : public GamePopup, public IAdRewardProvider {
 public:
  // Of the running attempt; whoever starts a level resets it.
  struct OutOfMoveRewardData {
    static void ResetOutOfMoveData();

    // The place of the offer on sale in the list.
    static inline int CurrentRewardNumber = 0;
    static inline int CurrentAdNumber = 0;
    static inline bool IsAdWatched = false;
  };

  static void Describe(Description<OutOfMovePopUp>& type);

  const CandyLevelOutOfMovesOffersInfo& OfferInfo() const;
  void SetReward();
  void CoinValueUpdated();
  void PlayOnButtonClicked();

  void WatchAds() override;
  // Whether an ad has come on the screen; if not, an interstitial stands in for it.
  void OnWatchAd(bool state);
  void GiveAdWatchReward() override;
  // What the videos watched so far have brought and he has not collected yet.
  int MovesOfAds() const;
  void CollectAdWatchReward();

  // From a payment until its moves are added, nothing else can be done here.
  void SetAwaitingMoves(bool isAwaiting);
  bool IsAwaitingMoves() const { return isAwaitingMoves; }
  // Whether a payment's moves are awaited, or a video's moves are still being shown.
  bool IsBusy() const;
  // With the moves of ads that were not collected yet.
  void InAppPurchaseReward(const OutOfMoveIAPDatas& inappData);

  void TryToCloseClicked();
  // Gives the level up.
  void OnCloseClicked();
  // The level's next start may offer moves for an ad.
  void ClosePopup();

  void OnEscapePressed() override {}
  void OnEnabled() override;
  void OnStart() override;

 private:
  static void ShowPage(GameObject& page);
  // What giving up would cost.
  void ShowWarnings();
  void ShowLargeOffer(const CandyLevelOutOfMovesOffersInfo& offer);
  Routine CompletePurchase();
  void AfterCompleteIntertitialAd(bool result);
  void LetAutoPlayerDecide();

  Ref<CandyLevelOutOfMovesOfferMaster> m_offerInfo;
  Ref<GameObject> m_screenOne_WatchAd;
  Ref<GameObject> m_screenOne_RepeatWatchAd;
  Ref<GameObject> m_screenOne_CoinOnly;
  Ref<GameObject> m_screenTwo;
  Ref<GameObject> m_screenThree;
  Ref<GameObject> m_screenFour;
  Ref<Text> m_playOnAmountTxt;
  // The offer itself may never have shown: the videos come first.
  Ref<Text> playOnMoves;
  // What the videos watched so far give in all.
  Ref<Text> adMoves;
  Ref<GameObject> watchAgain;
  Ref<Text> m_moveCountTxt;
  Ref<Text> m_RocketCountTxt;
  Ref<Text> m_bombCountTxt;
  Ref<Text> m_MultiColorBoosterCountTxt;
  Ref<Text> m_descMoveCountTxt;
  Ref<Text> m_descRocketCountTxt;
  Ref<Text> m_descBombCountTxt;
  Ref<Text> m_descMultiColorBoosterCountTxt;
  Ref<Text> _coinNumber;
  Ref<GameObject> m_playOnButton;
  Ref<GameObject> firstPanel;
  Ref<GameObject> secondPanel;
  Ref<LevelLeaveConfirmation> levelLeaveConfirmation;
  Ref<WatchAdsForMoveController> watchAdPanelAnimationController;
  Ref<GameObject> sideScrollView;

  bool isFirstClick = true;
  bool isAwaitingMoves = false;
};
