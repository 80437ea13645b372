#pragma once

#include <optional>
#include <vector>

#include "engine/input/PointerTarget.h"
#include "engine/time/Promise.h"
#include "game/core/items/ExchangeDataBase.h"
#include "game/shell/popups/GamePopup.h"

class Animator;
class LevelSuccessCoinAnimationComponent;
class LevelSuccessStarAnimationComponent;
class MovementAnimation;
class ScoreText;
class MansionAnimatedText;
class Text;

// A simpler window for a won level than LevelSuccessPopup. A tap anywhere pays the coins and the star, counts them up,
// and leads back to the main screen.
class LevelSuccessPopup1 final : public GamePopup, public PointerTarget {
 public:
  using Reward = std::optional<ExchangeDataBase>;

  static void Describe(Description<LevelSuccessPopup1>& type);

  // Call this right after the popup is shown.
  void Init(Reward star, Reward coin, Reward extraCoin, bool staysInLevel);
  // Pays and leaves. A tap during the opening animation has its effect when the animation has ended.
  void OnPointerClick();

  // The popup's animation clips call these three.
  void OpeningFinished();
  Promise<> StartCoinTween();
  Promise<> StartStarTween();
  // Can replace StartCoinTween: the coins fly one by one instead of all together.
  Routine StarTweenRoutine(Promise<> done);

  void OnClicked(const Touch&) override { OnPointerClick(); }
  void OnEscapePressed() override { OnPointerClick(); }
  void PlayShowAnimation(Callback<> callback) override { callback(); }
  void PlayHideAnimation(Callback<> callback) override { callback(); }
  void OnStart() override;

 private:
  using CoinPieces = std::vector<Ref<LevelSuccessCoinAnimationComponent>>;

  int WonCoins() const;
  void ChooseCoinPieces();
  void RestartHeadline();
  Routine Leave();

  Ref<::Animator> Animator;
  Ref<MansionAnimatedText> GoodJobText;
  Ref<Text> GoldText;
  Ref<LevelSuccessStarAnimationComponent> starAnimationComponent;
  Ref<MovementAnimation> coinAnimationComponent;
  CoinPieces coinAnimationComponents;
  CoinPieces hardLevelcoinAnimationComponents;
  CoinPieces randomLevelcoinAnimationComponents;
  Ref<GameObject> starAddSoundComponent;
  Ref<::Animator> coinsAnimator;
  Ref<::Animator> randomCoinsAnimator;
  Ref<::Animator> starAnimator;
  Ref<GameObject> StarScoreBar;
  Ref<ScoreText> coinText;
  Ref<ScoreText> starText;
  float WaitAfterAnimationFinish = 0.5f;
  bool _started = false;
  bool _opening = true;
  bool isClickWaiting = false;
  Reward _star;
  Reward _coin;
  Reward _extraCoin;
  Promise<> coinTweenPromise;
  Promise<> starTweenPromise;
  CoinPieces activeCoinAnimationComponents;
  bool disableSceneChange = false;
};
