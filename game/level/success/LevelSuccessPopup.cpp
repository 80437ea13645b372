/*
 * Shows the won level, pays its reward and leads back to the main scene. Init() takes the rewards
 * and reports the win, and OnStart() settles the stored win and pays the wallet, while the
 * counters still show the old balance. The close button starts the flights of coins and stars,
 * whose first landings update the counters. Each counter resolves a promise, and
 * ReturnWhenCounted() waits for both before it leaves. An ad can pay the coins a second time until
 * the player starts to collect.
 */
#include "game/level/success/LevelSuccessPopup.h"

#include "engine/draw/Sorting.h"
#include "engine/motion/Animator.h"
#include "engine/motion/Tween.h"
#include "engine/objects/GameObject.h"
#include "engine/time/Clock.h"
#include "engine/ui/Control.h"
#include "engine/ui/Rect.h"
#include "engine/ui/Terms.h"
#include "engine/ui/Text.h"
#include "game/board/core/goals/Match3MyTargetItemManager.h"
#include "game/board/core/level/MyCandyLevelMaster.h"
#include "game/board/powerups/MyMatch3BoosterManager.h"
#include "game/core/helpers/GameUtilitiesAds.h"
#include "game/core/helpers/KovrinTextExtensions.h"
#include "game/core/items/RewardableItemEnum.h"
#include "game/core/items/WatchAdTypes.h"
#include "game/core/services/DebugClass.h"
#include "game/core/store/DBKeys.h"
#include "game/core/wallet/DataStoreManager.h"
#include "game/level/difficulty/LevelDifficultyLooks.h"
#include "game/level/events/EventProgressFetcher.h"
#include "game/level/events/Event_Collectable_Data.h"
#include "game/level/leave/LevelExit.h"
#include "game/level/progress/MyMockScoreManager.h"
#include "game/level/record/WonLevel.h"
#include "game/level/reports/LevelReports.h"
#include "game/level/success/CurrencyFlight.h"
#include "game/ports/AccountPort.h"
#include "game/ports/AdsPort.h"
#include "game/ports/EventScreensPort.h"
#include "game/ports/LevelEventsPort.h"
#include "game/ports/ShopPort.h"
#include "game/ports/UnlockPort.h"
#include "game/shell/audio/AudioManager.h"
#include "game/shell/helpers/EventsDisplayOnLevelComplete.h"
#include "game/shell/popups/PopupEffector.h"
#include "game/shell/screens/rating/RateUs.h"
#include "game/startup/loading/LoadingManager.h"

REGISTER(LevelSuccessPopup);

namespace {

constexpr float DelayTime = 1.5f;
constexpr float kStarCountSeconds = 1;
constexpr float kCountSeconds = 1;
constexpr float kFadeSeconds = 0.3f;
constexpr float kCharacterSeconds = 0.7f;
constexpr float kJumpPower = -5;
// The number of star icons in the flight, however many stars were won.
constexpr int kFlyingStars = 6;
constexpr int kCoinsOfAnAd = 50;
constexpr int kLevelThatPreloadsAd = 2;

// An absent reward counts as 0, so callers can add rewards without checking them.
int ValueOf(const LevelSuccessPopup::Reward& reward) { return reward ? reward->Value : 0; }

void ShowBalance(Text& counter, int amount) { counter.SetPlain(FormatLocal("{0:n0}", amount)); }

void ShowWon(Text& label, int amount) { label.SetPlain(Concat("+", KovrinExtensionsMethods::ToFormat(amount))); }

void Raise(GameObject& widget, float distance) {
  // A positive distance moves the widget up and a negative one moves it down.
  Rect& rect = *widget.Get<Rect>();
  rect.SetAnchoredPosition(rect.AnchoredPosition() + Vec2(0, distance));
}

}  // namespace

void LevelSuccessPopup::Describe(Description<LevelSuccessPopup>& type) {
  using Self = LevelSuccessPopup;
  type.Base<GamePopup>()
      .Field("coinText", &Self::coinText)
      .Field("starText", &Self::starText)
      .Field("m_coinWonText", &Self::m_coinWonText)
      .Field("m_StarWonText", &Self::m_StarWonText)
      .Field("levelText", &Self::levelText)
      .Field("starPanelObject", &Self::starPanelObject)
      .Field("m_starAnimation", &Self::m_starAnimation)
      .Field("coinAnimation", &Self::coinAnimation)
      .Field("m_wellDoneAnim", &Self::m_wellDoneAnim)
      .Field("EnWellDone", &Self::EnWellDone)
      .Field("OtherWellDone", &Self::OtherWellDone)
      .Field("_watchAdButtonGO", &Self::_watchAdButtonGO)
      .Field("_buttonsToDisableOnComplteClick", &Self::_buttonsToDisableOnComplteClick)
      .Field("m_canvas", &Self::m_canvas)
      .Field("myEventSidePanelManager", &Self::myEventSidePanelManager)
      .Field("EventsDisplayScript", &Self::EventsDisplayScript)
      .Field("levelCompleteRewardHolder", &Self::levelCompleteRewardHolder)
      .Field("levelCompleteStar", &Self::levelCompleteStar)
      .Field("moveDownDistance", &Self::moveDownDistance)
      .Field("starMoveDownDistance", &Self::starMoveDownDistance)
      .Field("characterMoveParent", &Self::characterMoveParent)
      .Field("characterSpine", &Self::characterSpine)
      .Field("characterTargetDestination", &Self::characterTargetDestination)
      .Field("moveDistance", &Self::moveDistance)
      .Field("coinFlight", &Self::coinFlight)
      .Field("starFlight", &Self::starFlight)
      .Field("WaitAfterAnimationFinish", &Self::WaitAfterAnimationFinish)
      .Call("OnClosePanelClicked", &Self::OnClosePanelClicked)
      .Call("OnWatchAdButtonClick", &Self::OnWatchAdButtonClick)
      .Call("StartCharacterMoveFromSide", &Self::StartCharacterMoveFromSide)
      .Call("AfterCompleteAdUpdateRewardText", &Self::AfterCompleteAdUpdateRewardText);
}

void LevelSuccessPopup::Init(Reward star, Reward coin, Reward extraCoin, bool staysInScene) {
  LevelExit::HideHud();
  disableSceneChange = staysInScene;
  starData = star;
  coinData = coin;
  extraCoinData = extraCoin;
  const Ref<Match3MyTargetItemManager> goals = Match3MyTargetItemManager::Instance;
  // A bonus level that comes without a star reward gets kBonusLevelStars here. This must happen
  // before starData is used below and in OnStart().
  if (!star && goals && goals->IsCurrentLevelBonusLevel())
    starData.emplace(ExchangeTypeEnum::Score, int(ScoreTypeEnum::Star), kBonusLevelStars);

  ShowWon(*m_StarWonText, 0);
  // The label counts from 0 to the won stars within a second. Rounding keeps whole numbers on it:
  // 1.6 shows as 2.
  Tween::Value(this, 0.f, float(ValueOf(starData)), kStarCountSeconds,
               [this](float stars) { ShowWon(*m_StarWonText, int(std::lround(stars))); });
  ShowHide2XWatchAdButton();
  ShowWon(*m_coinWonText, WonCoins());
  EventScreensPort::Get().ManageEventSidePanels(*myEventSidePanelManager, false);
  // Hide the gardener, because the duel's panel would cover his face.
  if (EventScreensPort::Get().IsDuelRunning()) characterSpine->SetActive(false);
  // This passes the `star` argument and not starData, so stars that were filled in for a bonus
  // level aren't reported as the level's own. WonCoins() needs the coin fields that are set above.
  LevelReports::Won(WonCoins(), star ? std::optional(star->Value) : std::nullopt);
}

void LevelSuccessPopup::PlayShowAnimation(Callback<> callback) {
  if (!DontPlayOpenCloseSound) AudioManager::Play(UIAudioClipEnum::OpeningPopUp);
  OpenCloseEffector->PlayPopOpenEffect(std::move(callback));
  ShowDimming(0);
  OnPopupOpen();
}

void LevelSuccessPopup::OnEnabled() {
  // OnClosePanelClicked() ignores clicks before this time, so the popup stays for at least 1.5
  // seconds.
  StartTime = Clock::Now() + DelayTime;
  const bool isEnglish = Terms::Language() == "en";
  EnWellDone->SetActive(isEnglish);
  OtherWellDone->SetActive(!isEnglish);
}

void LevelSuccessPopup::OnStart() {
  for (const Ref<GameObject>& canvas : m_canvas) {
    // Read the order first and set it again with the new layer, so that the canvases keep their
    // order among each other.
    const int order = Sorting::OrderOf(*canvas);
    Sorting::Of(*canvas).SetLayer("Match3.UI").SetOrder(order);
  }
  if (MyMatch3BoosterManager::Instance) MyMatch3BoosterManager::Instance->FadeOutPanel();
  MyCandyLevelMaster::Instance->HideGameBoardInSceen();
  // The day's extra level (a tip level) has a number of its own. Don't show it, or players would take it for their
  // level.
  const bool isTip = UnlockPort::Get().IsCurrentLevelTip();
  isTip ? levelText->SetTerm("tip.title")
        : levelText->SetTerm("Level {0} complete", MyCandyLevelMaster::Instance->currentLevelNo);
  // Remember the balance before GiveCoinRewards() raises it. CountCoins() starts from this number:
  // with 200 coins and 50 won, the counter shows 200 now and climbs to 250 after the click.
  shownCoins = DataStoreManager::GetAmount(ScoreTypeEnum::Coin);
  ShowBalance(*coinText, shownCoins);
  // The stars are also read before they are paid. CountStars() shows the new balance later.
  ShowBalance(*starText, DataStoreManager::GetAmount(ScoreTypeEnum::Star));
  starPanelObject->SetActive(starData.has_value());
  RateUs::IsLevelCompleted = true;
  // Delete the stored win in the same call that pays the wallet below. If the record stayed,
  // WonLevel::Pay() would pay the same reward again at the next start.
  WonLevel::Settle();
  ShowEventItems();
  GiveCoinRewards();
  GiveStarRewards();
  ShopPort::Get().IncreasePotAmount();
  // Write after the rewards are in the wallet, so that the new balances are already there.
  AccountPort::Get().WriteAllLocalDataToServer();
}

int LevelSuccessPopup::WonCoins() const { return ValueOf(coinData) + ValueOf(extraCoinData); }

void LevelSuccessPopup::ShowEventItems() {
  const std::vector<LossableEventData> earned = EventProgressFetcher::GetEventProgressData(false);
  Event_Collectable_Data::instance->EventDataAfterLevelWin(earned);
  LevelEventsPort::Get().EventCollectCalled();
  std::vector<CollectedEventItem> items;
  for (const LossableEventData& entry : EventProgressFetcher::GetUniqueLossableData(earned)) {
    items.push_back({entry.eventIcon, entry.amount});
  }
  if (items.empty()) {
    // Without event items their display stays unused, so the reward and its stars are shifted by
    // the distances set in the template.
    Raise(*levelCompleteRewardHolder, moveDownDistance);
    for (const Ref<GameObject>& star : levelCompleteStar) Raise(*star, starMoveDownDistance);
    return;
  }
  EventsDisplayScript->SetAllCollectedReward(items);
  EventsDisplayScript->TurnOnOffByFade(true);
}

void LevelSuccessPopup::GiveCoinRewards() {
  // Both parts are paid on their own, and absent ones are skipped. GiveAdWatchReward() calls this
  // again to double the coins.
  for (const Reward& coins : {coinData, extraCoinData}) {
    if (coins) DataStoreManager::SetAmount(ScoreTypeEnum::Coin, coins->Value);
  }
}

void LevelSuccessPopup::GiveStarRewards() {
  // Stars are paid once, from OnStart(). Watching an ad doesn't double them.
  if (starData) DataStoreManager::SetAmount(ScoreTypeEnum::Star, starData->Value);
}

bool LevelSuccessPopup::CheckAdLevelCondition() const {
  // The limit itself doesn't count: if it is 5, the offer starts at level 6.
  return MyMockScoreManager::Instance->GetLevel() > DBKeys::adsVisibleAfterThisLevel;
}

// Turns the offer of an ad on if all conditions hold, and returns whether it can be seen. It never
// turns the button off, so a failed condition leaves it as the template has it.
bool LevelSuccessPopup::ShowHide2XWatchAdButton() {
  if (LevelDifficultyUtils::GetActiveLevelDifficulty() == CandyLevelDifficulty::Bonus) return false;
  if (!CheckAdLevelCondition() || !GameUtilities::HasAdProvider()) return false;
  // A video that isn't ready is requested, but the button is shown without waiting for it.
  if (!GameUtilities::IsRewardedVideoAdReady()) GameUtilities::LoadRewardedAd(WatchAdTypes::LevelComplete);
  _watchAdButtonGO->SetActive(true);
  // The button can still be hidden by an inactive parent, so ask for the state in the whole tree.
  return _watchAdButtonGO->IsActiveInTree();
}

void LevelSuccessPopup::WatchAds() {
  const auto hideOffer = [this](bool isShown) {
    // Keep the button if the ad wasn't shown, so that the player can try again.
    if (isShown) _watchAdButtonGO->SetActive(false);
  };
  // Once collecting has begun, no new ad starts, because the popup is about to leave.
  if (!isStartedCollect) GameUtilities::WatchAdToGetReward(this, WatchAdTypes::LevelComplete, {this, hideOffer});
}

std::vector<ItemAmountPair> LevelSuccessPopup::VideoGift() const {
  // After the coins are doubled there is nothing left to give for a video.
  if (isDoubled) return {};
  return {{RewardableItemEnum::Coin, WonCoins()}};
}

void LevelSuccessPopup::GiveAdWatchReward() {
  // The flag is set on the first call, so a repeated call can't pay the coins again.
  if (std::exchange(isDoubled, true)) return;
  ShowWon(*m_coinWonText, PaidCoins());
  coinAnimation->Play("Bump");
  AudioManager::Play(GameplayAudioClipEnum::CoinAdd);
  // Pays the same coins once more: a win of 40 and 10 extra coins adds another 50, which makes 100
  // in all.
  GiveCoinRewards();
}

void LevelSuccessPopup::AfterCompleteAdUpdateRewardText() { ShowWon(*m_coinWonText, WonCoins() + kCoinsOfAnAd); }

void LevelSuccessPopup::StartCharacterMoveFromSide() {
  characterMoveParent->SetActive(true);
  const float x = characterTargetDestination->Get<Rect>()->WorldCenter().x;
  // Start at moveDistance from the target on the x axis and slide in. With a target at 300 and a
  // distance of 500 the character starts at 800. Its height stays the same.
  characterSpine->SetPosition({x + moveDistance, characterSpine->Position().y, 0});
  // OutBack runs a little past the target and comes back. Unscaled time keeps the move going if
  // the game's time is slowed or stopped.
  Tween::MoveX(characterSpine, x, kCharacterSeconds).SetEase(Ease::OutBack).SetUnscaled();
}

void LevelSuccessPopup::CharacterHideOnCollectAnimation() { characterMoveParent->SetActive(false); }

void LevelSuccessPopup::OnClosePanelClicked() {
  // The order of the two tests matters. A click that comes too early returns before the exchange,
  // so it doesn't set isStartedCollect, and a later click still works. The exchange then lets only
  // one click through.
  if (Clock::Now() < StartTime || std::exchange(isStartedCollect, true)) return;
  if (MyMockScoreManager::Instance->GetLevel() == kLevelThatPreloadsAd)
    GameUtilities::LoadRewardedAd(WatchAdTypes::LevelComplete);
  AdsPort::Get().OnLevelChange();
  for (const Ref<GameObject>& button : _buttonsToDisableOnComplteClick) button->SetActive(false);
  EventsDisplayScript->TurnOnOffByFade(false);
  m_wellDoneAnim->Trigger("Exit");
  // The routine may start before the flights, because it waits for promises that the flights'
  // callbacks resolve.
  Run(ReturnWhenCounted());
  if (AccountPort::Get().CanWriteToServer()) {
    const auto log = [](bool isWritten) {
      if (isWritten) DebugClass::DebugMessageWithColor("GlobalWriteSuccess", "green");
    };
    AccountPort::Get().WriteGlobalDataToServer({this, log});
  }
  // Only coinData sets the number of icons. If it is 0 but there are extra coins, Fly() shows no
  // icons and calls CountCoins() at once, which still counts the extra coins.
  Collectable(Currencies::coin, ValueOf(coinData), {this, &LevelSuccessPopup::CountCoins}, kJumpPower);
  // The icons fly even without a star reward. CountStars() then just resolves its promise when the
  // first one lands.
  Collectable(Currencies::Star, kFlyingStars, {this, &LevelSuccessPopup::CountStars}, kJumpPower);
}

void LevelSuccessPopup::Collectable(Currencies currency, int amount, Callback<> action, float jumpPower) {
  (currency == Currencies::coin ? coinFlight : starFlight)->Fly(amount, std::move(action), jumpPower);
}

// Counts the number up while the coins land. The balance is read in every frame, because an ad may pay more coins
// meanwhile.
void LevelSuccessPopup::CountCoins() {
  // Resolve even with nothing to count, or ReturnWhenCounted() would wait forever. The same holds
  // for CountStars().
  if (WonCoins() == 0) return coinTweenPromise.Resolve();
  Tween::Fade(m_coinWonText, 0, kFadeSeconds);
  const auto show = [this](float share) {
    const int coins = DataStoreManager::GetAmount(ScoreTypeEnum::Coin);
    // Shows the old balance plus a share of the difference. From 200 to 300 coins, a share of 0.5
    // shows 250. If an ad raises the balance to 350 meanwhile, the count ends at 350.
    ShowBalance(*coinText, shownCoins + int(std::lround(float(coins - shownCoins) * share)));
  };
  Tween::Value(this, 0.f, 1.f, kCountSeconds, show).SetEase(Ease::Linear).OnComplete([this] {
    coinTweenPromise.Resolve();
  });
}

void LevelSuccessPopup::CountStars() {
  if (!starData) return starTweenPromise.Resolve();
  m_starAnimation->Play("Bump");
  Tween::Fade(m_StarWonText, 0, kFadeSeconds);
  // The stars jump to the new balance in one step. The promise waits another second, so that the
  // player can see it.
  ShowBalance(*starText, DataStoreManager::GetAmount(ScoreTypeEnum::Star));
  Tween::After(this, kCountSeconds, [this] { starTweenPromise.Resolve(); });
}

Routine LevelSuccessPopup::ReturnWhenCounted() {
  // Coins and stars may finish in either order. Each path through CountCoins() and CountStars()
  // has to resolve its promise, because there is no time limit here.
  co_await Until([&] { return coinTweenPromise.IsResolved() && starTweenPromise.IsResolved(); });
  AudioManager::Play(GameplayAudioClipEnum::CoinAdd);
  AudioManager::Play(GameplayAudioClipEnum::StarAdd);
  CharacterHideOnCollectAnimation();
  co_await Seconds(WaitAfterAnimationFinish);
  // If the popup stays in its scene, ReturnToEditor() isn't called at all. Otherwise the main
  // scene loads only if the editor didn't take over.
  if (!disableSceneChange && !LevelExit::ReturnToEditor()) LoadingManager::Instance->LoadMainScene();
}
