#pragma once

#include <optional>
#include <vector>

#include "engine/time/Promise.h"
#include "game/core/items/ExchangeDataBase.h"
#include "game/shell/helpers/VideoGiver.h"
#include "game/shell/popups/GamePopup.h"

class Animator;
class CurrencyFlight;
class EventsDisplayOnLevelComplete;
class Text;

// The popup after a won level. Pays the reward when it opens, offers the coins once more for an ad, and leads to the
// main screen. It never closes, but disappears with the scene.
class LevelSuccessPopup final : public GamePopup, public VideoGiver {
 public:
  using Reward = std::optional<ExchangeDataBase>;

  enum class Currencies { coin, Star };

  // The stars for a bonus level, which has no star reward of its own.
  static constexpr int kBonusLevelStars = 1;

  static void Describe(Description<LevelSuccessPopup>& type);

  // Call this once, right after showing the popup.
  void Init(Reward star, Reward coin, Reward extraCoin, bool disableSceneChange);

  void OnClosePanelClicked();
  void OnWatchAdButtonClick() { WatchAds(); }
  void WatchAds() override;
  std::vector<ItemAmountPair> VideoGift() const override;
  void GiveAdWatchReward() override;
  void GiveCoinRewards();
  void GiveStarRewards();
  // Shows the button that doubles the coins for an ad, if there can be one. Returns whether the button is visible.
  bool ShowHide2XWatchAdButton();
  bool CheckAdLevelCondition() const;
  void AfterCompleteAdUpdateRewardText();
  void StartCharacterMoveFromSide();
  void CharacterHideOnCollectAnimation();

  void PlayShowAnimation(Callback<> callback) override;
  void OnEscapePressed() override {}
  void OnEnabled() override;
  void OnStart() override;

 private:
  int WonCoins() const;
  // Returns the coins that were paid so far, including those for an ad.
  int PaidCoins() const { return isDoubled ? 2 * WonCoins() : WonCoins(); }
  void ShowEventItems();
  void Collectable(Currencies currency, int amount, Callback<> action, float jumpPower);
  void CountCoins();
  void CountStars();
  Routine ReturnWhenCounted();

  Ref<Text> coinText;
  Ref<Text> starText;
  Ref<Text> m_coinWonText;
  Ref<Text> m_StarWonText;
  Ref<Text> levelText;
  Ref<GameObject> starPanelObject;
  Ref<Animator> m_starAnimation;
  Ref<Animator> coinAnimation;
  Ref<Animator> m_wellDoneAnim;
  Ref<GameObject> EnWellDone;
  Ref<GameObject> OtherWellDone;
  Ref<GameObject> _watchAdButtonGO;
  std::vector<Ref<GameObject>> _buttonsToDisableOnComplteClick;
  std::vector<Ref<GameObject>> m_canvas;
  Ref<GameObject> myEventSidePanelManager;
  Ref<EventsDisplayOnLevelComplete> EventsDisplayScript;
  Ref<GameObject> levelCompleteRewardHolder;
  std::vector<Ref<GameObject>> levelCompleteStar;
  float moveDownDistance = 0;
  float starMoveDownDistance = 0;
  Ref<GameObject> characterMoveParent;
  Ref<GameObject> characterSpine;
  Ref<GameObject> characterTargetDestination;
  float moveDistance = 10;
  Ref<CurrencyFlight> coinFlight;
  Ref<CurrencyFlight> starFlight;
  float WaitAfterAnimationFinish = 0;

  Reward starData;
  Reward coinData;
  Reward extraCoinData;
  Promise<> coinTweenPromise;
  Promise<> starTweenPromise;
  // The number in the coin counter before it starts to count up.
  int shownCoins = 0;
  double StartTime = 0;
  bool isStartedCollect = false;
  bool isDoubled = false;
  bool disableSceneChange = false;
};
