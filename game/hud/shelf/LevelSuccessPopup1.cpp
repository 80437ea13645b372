/*
 * Runs the window from its opening to the way out. Init stores the rewards, OnStart fills the
 * counters with the balances before payment, and OpeningFinished lets taps through. The first
 * effective tap pays, triggers the Exit animations and starts Leave. Leave then waits for
 * coinTweenPromise and starTweenPromise, which StartCoinTween and StartStarTween resolve when
 * their pictures have landed. If a clip doesn't make those calls, the window stays open.
 */
#include "game/hud/shelf/LevelSuccessPopup1.h"

#include <algorithm>
#include "game/core/helpers/KovrinTextExtensions.h"
#include "game/shell/widgets/MansionAnimatedText.h"

#include "engine/motion/Animator.h"
#include "engine/objects/GameObject.h"
#include "engine/time/Routine.h"
#include "engine/ui/Text.h"
#include "game/board/core/level/MyCandyLevelMaster.h"
#include "game/board/powerups/MyMatch3BoosterManager.h"
#include "game/core/wallet/DataStoreManager.h"
#include "game/hud/shelf/MovementAnimation.h"
#include "game/hud/shelf/ScoreText.h"
#include "game/level/leave/LevelExit.h"
#include "game/level/shelf/LevelSuccessAnimationComponents.h"
#include "game/ports/DevToolsPort.h"
#include "game/ports/LevelEventsPort.h"
#include "game/ports/ShopPort.h"
#include "game/startup/loading/LoadingManager.h"

REGISTER(LevelSuccessPopup1);

namespace {

constexpr float kAutoTapGap = 0.25f;
constexpr float kGoldFadeSeconds = 0.3f;
constexpr float kPieceGap = 0.025f;

// An absent reward counts as 0, so 20 coins without an extra reward give WonCoins() = 20, and with
// 5 extra coins 25.
int ValueOf(const LevelSuccessPopup1::Reward& reward) { return reward ? reward->Value : 0; }

}  // namespace

void LevelSuccessPopup1::Describe(Description<LevelSuccessPopup1>& type) {
  using Self = LevelSuccessPopup1;
  type.Base<GamePopup>()
      .Field("Animator", &Self::Animator)
      .Field("GoodJobText", &Self::GoodJobText)
      .Field("GoldText", &Self::GoldText)
      .Field("starAnimationComponent", &Self::starAnimationComponent)
      .Field("coinAnimationComponent", &Self::coinAnimationComponent)
      .Field("coinAnimationComponents", &Self::coinAnimationComponents)
      .Field("hardLevelcoinAnimationComponents", &Self::hardLevelcoinAnimationComponents)
      .Field("randomLevelcoinAnimationComponents", &Self::randomLevelcoinAnimationComponents)
      .Field("starAddSoundComponent", &Self::starAddSoundComponent)
      .Field("coinsAnimator", &Self::coinsAnimator)
      .Field("randomCoinsAnimator", &Self::randomCoinsAnimator)
      .Field("starAnimator", &Self::starAnimator)
      .Field("StarScoreBar", &Self::StarScoreBar)
      .Field("coinText", &Self::coinText)
      .Field("starText", &Self::starText)
      .Field("WaitAfterAnimationFinish", &Self::WaitAfterAnimationFinish)
      .Call("OpeningFinished", &Self::OpeningFinished)
      .Call("StartCoinTween", &Self::StartCoinTween)
      .Call("StartStarTween", &Self::StartStarTween);
}

void LevelSuccessPopup1::Init(Reward star, Reward coin, Reward extraCoin, bool staysInLevel) {
  LevelExit::HideHud();
  _star = star;
  _coin = coin;
  _extraCoin = extraCoin;
  disableSceneChange = staysInLevel;
  GoldText->SetText(KovrinExtensionsMethods::ToFormat(WonCoins()));
}

int LevelSuccessPopup1::WonCoins() const { return ValueOf(_coin) + ValueOf(_extraCoin); }

// Needs the rewards from Init, because the star's animator and score bar are shown only if _star
// has a value.
void LevelSuccessPopup1::OnStart() {
  if (MyMatch3BoosterManager::Instance) MyMatch3BoosterManager::Instance->FadeOutPanel();
  if (MyCandyLevelMaster::Instance->currentLevelModel) MyCandyLevelMaster::Instance->HideGameBoardInSceen();
  // Both counters start from the stored balances. Payment comes later, in OnPointerClick, so the
  // tweens can count up from the old amounts.
  coinText->SetValue(DataStoreManager::GetAmount(ScoreTypeEnum::Coin));
  starText->SetValue(DataStoreManager::GetAmount(ScoreTypeEnum::Star));
  starAnimator->Object().SetActive(_star.has_value());
  StarScoreBar->SetActive(_star.has_value());
  ChooseCoinPieces();
  RestartHeadline();
  // Taps every 0.25 seconds. The first one after the opening pays, and later ones merely restart
  // the headline, because _started is set by then.
  if (DevToolsPort::Get().IsAutoPlaying() || DevToolsPort::Get().IsStoryPlayingLevels())
    Tween::Every(this, kAutoTapGap, &LevelSuccessPopup1::OnPointerClick);
}

// Shows the coin pieces that suit the level and gathers the ones that StarTweenRoutine will let
// fly. The gathered list is appended to and not cleared, so this is meant to run once per popup.
void LevelSuccessPopup1::ChooseCoinPieces() {
  const MyCandyLevelMaster& levels = *MyCandyLevelMaster::Instance;
  const bool isHard = levels.IsHardLevel(levels.currentLevelNo);
  // A loaded level without targets counts as random too. The model is checked first, so the
  // targets aren't looked up when no level is loaded.
  const bool isRandom =
      levels.IsLevelRandom() || (levels.currentLevelModel && levels.GetTargetsFor(levels.currentLevelNo).empty());
  const auto use = [this](const CoinPieces& pieces, bool isShown, bool flies) {
    for (const auto& piece : pieces) {
      piece->Object().SetActive(isShown);
      if (flies) activeCoinAnimationComponents.push_back(piece);
    }
  };
  use(coinAnimationComponents, true, true);
  use(randomLevelcoinAnimationComponents, isRandom, isRandom);
  use(hardLevelcoinAnimationComponents, isHard, isRandom || isHard);
}

void LevelSuccessPopup1::RestartHeadline() { GoodJobText->ResetAnimation(); }

void LevelSuccessPopup1::OpeningFinished() {
  // Must be cleared before the waiting tap is replayed, or OnPointerClick would just store that
  // tap again.
  _opening = false;
  if (std::exchange(isClickWaiting, false)) OnPointerClick();
}

void LevelSuccessPopup1::OnPointerClick() {
  if (_opening) {
    // Several early taps collapse into this one flag, so they are replayed as a single tap.
    isClickWaiting = true;
    return;
  }
  RestartHeadline();
  // Lets the payment and the exit happen once, however often the player taps or presses Escape.
  if (std::exchange(_started, true)) return;
  ShopPort::Get().IncreasePotAmount();
  for (const auto& part : {Animator, coinsAnimator, randomCoinsAnimator, starAnimator}) part->Trigger("Exit");
  Run(Leave());
  if (_coin || _extraCoin) DataStoreManager::SetAmount(ScoreTypeEnum::Coin, WonCoins());
  // Without a star, neither the star balance nor the superstar progress is touched.
  if (!_star) return;
  DataStoreManager::SetAmount(ScoreTypeEnum::Star, _star->Value);
  LevelEventsPort::Get().IncreaseSuperstarProgress(_star->Value);
}

Promise<> LevelSuccessPopup1::StartCoinTween() {
  Tween::Fade(GoldText, 0, kGoldFadeSeconds);
  // The counter goes up when the picture has landed, and resolving the promise after that lets
  // Leave go on.
  coinAnimationComponent->StartTween({this, [this] {
                                        coinText->AddValue(WonCoins(), true);
                                        coinTweenPromise.Resolve();
                                      }});
  return coinTweenPromise;
}

Promise<> LevelSuccessPopup1::StartStarTween() {
  if (!_star) {
    // There is nothing to fly, but Leave still waits for this promise, so it is resolved at once.
    starTweenPromise.Resolve();
    return starTweenPromise;
  }
  _star->Value = 1;
  starAnimationComponent->StartTween({this, [this] {
                                        starAddSoundComponent->SetActive(true);
                                        starText->AddValue(_star->Value, true);
                                        starTweenPromise.Resolve();
                                      }});
  return starTweenPromise;
}

Routine LevelSuccessPopup1::StarTweenRoutine(Promise<> done) {
  // Sorts a copy, so the member keeps its order.
  CoinPieces pieces = activeCoinAnimationComponents;
  // Orders by y minus x, largest first, so the flight begins with the pieces furthest up and to
  // the left. A piece at x 1, y 5 scores 4 and starts before one at x 3, y 4, which scores 1.
  std::ranges::stable_sort(pieces, std::greater(), [](const auto& piece) {
    return piece->Object().Position().y - piece->Object().Position().x;
  });
  // With no pieces there is no last landing to resolve the promise, so it is done here.
  if (pieces.empty()) done.Resolve();
  for (size_t i = 0; i < pieces.size(); ++i) {
    pieces[i]->StartTween({this, [this, done, isFirst = i == 0, isLast = i + 1 == pieces.size()]() mutable {
                             // The first landing adds the whole sum. Adding it for every piece
                             // would multiply the amount shown.
                             if (isFirst) coinText->AddValue(WonCoins(), true);
                             if (isLast) done.Resolve();
                           }});
    // Starts are 0.025 seconds apart, so the fifth piece starts about 0.1 seconds after the first.
    co_await Seconds(kPieceGap);
  }
}

Routine LevelSuccessPopup1::Leave() {
  // The order of these two waits doesn't matter, since a promise that is already resolved doesn't
  // hold up the routine. The pause starts after the later of the two.
  co_await coinTweenPromise;
  co_await starTweenPromise;
  co_await Seconds(WaitAfterAnimationFinish);
  // When the player stays in the level, the popup just closes. Otherwise the main scene is loaded,
  // unless ReturnToEditor reports that it has taken over.
  if (disableSceneChange) co_return Close();
  if (!LevelExit::ReturnToEditor()) LoadingManager::Instance->LoadMainScene();
}
