#pragma once

#include "game/ports/IAdRewardProvider.h"
#include "game/shell/popups/GamePopup.h"

class CandyLevelOutOfMovesOfferMaster;
class LevelLeaveConfirmation;
class Text;
class WatchAdsForMoveController;
struct CandyLevelOutOfMovesOffersInfo;
struct OutOfMoveIAPDatas;

// Opens when the moves have run out. Offers more moves, at first for ads, and later for coins at a rising price. The
// close button shows what would be lost, and then gives the level up.
class OutOfMovePopUp final : public GamePopup, public IAdRewardProvider {
 public:
  // What the player has already used in this attempt. Call ResetOutOfMoveData wherever a level is started.
  struct OutOfMoveRewardData {
    static void ResetOutOfMoveData();

    // The index of the offer that is on sale now.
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
  // `state` tells whether the ad was shown. If not, shows an interstitial ad instead, which pays the same.
  void OnWatchAd(bool state);
  void GiveAdWatchReward() override;
  // Returns the moves that the watched ads have brought, or 0 if there are none to collect.
  int MovesOfAds() const;
  void CollectAdWatchReward();

  // Call this with true when the player pays. Until the moves are added, the popup ignores all buttons.
  void SetAwaitingMoves(bool isAwaiting);
  bool IsAwaitingMoves() const { return isAwaitingMoves; }
  // True while the popup waits for paid moves, shows the moves of the last ad, or closes. It then ignores all buttons.
  bool IsBusy() const;
  // Adds the moves of a bought pack, and also those of ads that the player hasn't collected yet.
  void InAppPurchaseReward(const OutOfMoveIAPDatas& inappData);

  void TryToCloseClicked();
  // Gives up the level.
  void OnCloseClicked();
  // Closes the popup after the player has given up. If the same level starts again, it offers moves for an ad.
  void ClosePopup();

  void OnEscapePressed() override {}
  void OnEnabled() override;
  void OnStart() override;

 private:
  static void ShowPage(GameObject& page);
  // Shows what the player would lose by giving up.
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
  // The moves of the offer, on the button that buys it. The page of the offer may not have been shown, because ads come
  // first.
  Ref<Text> playOnMoves;
  // The moves of all ads that were watched so far.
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
