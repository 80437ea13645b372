/*
 * Trades more moves for ads, coins or money, or lets the player give the level up. SetReward picks
 * the page from two static counters, which outlive the popup and so carry the price step and the
 * watched ads from one opening to the next. Each way of paying ends in ExtraMoves::Grant followed
 * by Close, and the moves of ads pile up first to be granted together. The button handlers ask
 * IsBusy before they act, so that a second payment can't start while one is under way.
 */
#include "game/level/outofmoves/OutOfMovePopUp.h"

#include "engine/motion/Animator.h"
#include "engine/motion/Tween.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/Group.h"
#include "engine/ui/Text.h"
#include "game/board/core/log/Match3LogManager.h"
#include "game/board/powerups/MyMatch3BoosterManager.h"
#include "game/core/guards/ImmidiateClickDetect.h"
#include "game/core/helpers/GameUtilitiesAds.h"
#include "game/core/helpers/KovrinTextExtensions.h"
#include "game/core/items/RewardableItemEnum.h"
#include "game/core/items/WatchAdTypes.h"
#include "game/core/services/DebugClass.h"
#include "game/core/services/InternetChecker.h"
#include "game/core/wallet/DataStoreManager.h"
#include "game/level/extramoves/ExtraMoves.h"
#include "game/level/extramoves/LevelScreenExtraMoveHandler.h"
#include "game/level/leave/LevelExit.h"
#include "game/level/leave/LevelLeaveConfirmation.h"
#include "game/level/offers/CandyLevelOutOfMovesOfferMaster.h"
#include "game/level/offers/CoinOffers.h"
#include "game/level/offers/OutOfMoveIAPHandler.h"
#include "game/level/offers/OutOfMovesOfferLayouts.h"
#include "game/level/outofmoves/MissingGoals.h"
#include "game/level/outofmoves/WatchAdsForMoveController.h"
#include "game/level/reports/LevelReports.h"
#include "game/ports/AdsPort.h"
#include "game/ports/DevToolsPort.h"
#include "game/ports/LevelReportPort.h"
#include "game/ports/RewardPort.h"
#include "game/shell/audio/AudioManager.h"
#include "game/shell/helpers/UnusedPayment.h"
#include "game/shell/popups/PopupManager.h"
#include "game/startup/home/PopUpAutoOpenManager.h"
#include "game/startup/screen/ScreenHelperGameplay.h"

REGISTER(OutOfMovePopUp);

namespace {

using Attempt = OutOfMovePopUp::OutOfMoveRewardData;

constexpr char Multiplier[] = "x";
constexpr char kFallbackPlacement[] = "OutOfMove";
// These are totals, not moves per ad: the first ad brings 1, the second raises that to 3 and the
// third to 6. WatchAdsForMoveController counts the same three steps with its own constant, so
// change both together.
constexpr int kMovesForAds[] = {1, 3, 6};
constexpr int kMaxAutoPlayChances = 9;
constexpr float kPressGap = 2;
constexpr float kBeforeCompletion = 0.6f;
constexpr float kAfterInterstitial = 0.1f;
constexpr float kSideScaleOnTablets = 0.8f;

bool IsAutoPlaying() { return DevToolsPort::Get().IsAutoPlaying(); }

}  // namespace

// Closing the popup doesn't clear these static counters. Without this call, a new level would
// start at the last price reached and without the offer of an ad.
void OutOfMovePopUp::OutOfMoveRewardData::ResetOutOfMoveData() {
  CurrentRewardNumber = 0;
  CurrentAdNumber = 0;
  IsAdWatched = false;
}

void OutOfMovePopUp::Describe(Description<OutOfMovePopUp>& type) {
  using Self = OutOfMovePopUp;
  type.Base<GamePopup>()
      .Inject(&Self::m_offerInfo)
      .Field("m_screenOne_WatchAd", &Self::m_screenOne_WatchAd)
      .Field("m_screenOne_RepeatWatchAd", &Self::m_screenOne_RepeatWatchAd)
      .Field("m_screenOne_CoinOnly", &Self::m_screenOne_CoinOnly)
      .Field("m_screenTwo", &Self::m_screenTwo)
      .Field("m_screenThree", &Self::m_screenThree)
      .Field("m_screenFour", &Self::m_screenFour)
      .Field("m_playOnAmountTxt", &Self::m_playOnAmountTxt)
      .Field("playOnMoves", &Self::playOnMoves)
      .Field("adMoves", &Self::adMoves)
      .Field("watchAgain", &Self::watchAgain)
      .Field("m_moveCountTxt", &Self::m_moveCountTxt)
      .Field("m_RocketCountTxt", &Self::m_RocketCountTxt)
      .Field("m_bombCountTxt", &Self::m_bombCountTxt)
      .Field("m_MultiColorBoosterCountTxt", &Self::m_MultiColorBoosterCountTxt)
      .Field("m_descMoveCountTxt", &Self::m_descMoveCountTxt)
      .Field("m_descRocketCountTxt", &Self::m_descRocketCountTxt)
      .Field("m_descBombCountTxt", &Self::m_descBombCountTxt)
      .Field("m_descMultiColorBoosterCountTxt", &Self::m_descMultiColorBoosterCountTxt)
      .Field("_coinNumber", &Self::_coinNumber)
      .Field("m_playOnButton", &Self::m_playOnButton)
      .Field("firstPanel", &Self::firstPanel)
      .Field("secondPanel", &Self::secondPanel)
      .Field("levelLeaveConfirmationPanel", &Self::levelLeaveConfirmation)
      .Field("watchAdPanelAnimationController", &Self::watchAdPanelAnimationController)
      .Field("sideScrollView", &Self::sideScrollView)
      .Call("PlayOnButtonClicked", &Self::PlayOnButtonClicked)
      .Call("WatchAds", &Self::WatchAds)
      .Call("CollectAdWatchReward", &Self::CollectAdWatchReward)
      .Call("TryToCloseClicked", &Self::TryToCloseClicked);
}

void OutOfMovePopUp::OnEnabled() {
  DataStoreManager::ScoreTypeAmountChange.AddWhileEnabled(this, &OutOfMovePopUp::CoinValueUpdated);
}

void OutOfMovePopUp::OnStart() {
  sideScrollView->SetActive(GameUtilities::IsIAPInitialized());
  if (ScreenHelperGameplay::IsIpadOrTab()) {
    DebugClass::DebugNormalMessage("Is Ipad so changing out of move scroll size");
    sideScrollView->SetLocalScale(kSideScaleOnTablets);
  }
  SetReward();
  // The auto player may buy from inside this call, so the offer must already be set.
  if (IsAutoPlaying()) LetAutoPlayerDecide();
  AudioManager::Play(GameplayAudioClipEnum::OutOfMoveSpk);
  // The event reports only later changes, so the first amount is written here.
  CoinValueUpdated();
}

// CompletePurchase never raises the counter past the last offer, which keeps this lookup in range
// as long as there is at least one offer.
const CandyLevelOutOfMovesOffersInfo& OutOfMovePopUp::OfferInfo() const {
  return m_offerInfo->Offers().at(size_t(Attempt::CurrentRewardNumber));
}

void OutOfMovePopUp::CoinValueUpdated() {
  _coinNumber->SetPlain(FormatLocal("{0:n0}", DataStoreManager::GetAmount(ScoreTypeEnum::Coin)));
}

void OutOfMovePopUp::SetReward() {
  const CandyLevelOutOfMovesOffersInfo& offer = OfferInfo();
  m_playOnAmountTxt->SetPlain(KovrinExtensionsMethods::ToFormat(offer.coinAmount));
  playOnMoves->SetPlain(Concat("+", offer.moveCount));
  LevelReports::OutOfMoves();

  // An ad is offered only while the first price stands and no ad was watched in this attempt.
  // Otherwise the popup goes straight to coins.
  const bool offersAd =
      Attempt::CurrentRewardNumber == 0 && Attempt::CurrentAdNumber == 0 && GameUtilities::HasAdProvider();
  if (offersAd) {
    // The button's texts are set above even though it is hidden here, because ShowWarnings can
    // bring it back without another SetReward.
    m_playOnButton->SetActive(false);
    return ShowPage(*m_screenOne_WatchAd);
  }
  m_playOnButton->SetActive(true);
  const Ref<GameObject> screens[] = {m_screenOne_CoinOnly, m_screenTwo, m_screenThree};
  // Counter values 0, 1 and 2 pick from the list. From 3 on, the large page shows the offer,
  // however many more there are.
  if (Attempt::CurrentRewardNumber >= std::ssize(screens)) return ShowLargeOffer(offer);
  GameObject& screen = *screens[Attempt::CurrentRewardNumber];
  // Fill in the offer before showing the page, because MissingGoals measures the line with the
  // offer in it and scales it to fit.
  screen.GetFirstBelow<OutOfMovesOfferLayoutsController>()->SetOffer(offer);
  ShowPage(screen);
}

// Each page that is passed here needs a MissingGoals component. Call this once per page, because
// Show spawns its goals anew each time.
void OutOfMovePopUp::ShowPage(GameObject& page) {
  page.SetActive(true);
  page.Get<MissingGoals>()->Show();
}

void OutOfMovePopUp::ShowLargeOffer(const CandyLevelOutOfMovesOffersInfo& offer) {
  ShowPage(*m_screenFour);
  m_moveCountTxt->SetPlain(Concat("+", offer.moveCount));
  m_RocketCountTxt->SetPlain(Concat(Multiplier, offer.RocketCount));
  m_bombCountTxt->SetPlain(Concat(Multiplier, offer.bombCount));
  m_MultiColorBoosterCountTxt->SetPlain(Concat(Multiplier, offer.MultiColorBoosterCount));
  m_descMoveCountTxt->SetTerm("offer.moves", offer.moveCount);
  m_descRocketCountTxt->SetTerm("{0}Rocket", offer.RocketCount);
  m_descBombCountTxt->SetTerm("{0}Bomb", offer.bombCount);
  m_descMultiColorBoosterCountTxt->SetTerm("{0}MultiColorBooster", offer.MultiColorBoosterCount);
}

void OutOfMovePopUp::SetAwaitingMoves(bool isAwaiting) {
  isAwaitingMoves = isAwaiting;
  // Lock the packs for money too. Otherwise the player could buy one now, and its moves would arrive when this popup is
  // gone.
  sideScrollView->Get<Group>()->SetInteractable(!isAwaiting);
}

bool OutOfMovePopUp::IsBusy() const {
  return IsClosing() || isAwaitingMoves || watchAdPanelAnimationController->isWaitingForAnimation;
}

void OutOfMovePopUp::PlayOnButtonClicked() {
  // The auto player skips the check for quick repeats, since it presses without a human's pauses.
  if (IsBusy() || (!IsAutoPlaying() && ImmidiateClickDetect::IsImmidiateClick(kPressGap))) return;
  const int price = OfferInfo().coinAmount;
  // With too few coins the press opens the shop and leaves the popup unlocked, so the player can
  // press again afterwards. The auto player goes on regardless of its coins.
  if (DataStoreManager::GetAmount(ScoreTypeEnum::Coin) < price && !IsAutoPlaying())
    return CoinOffers::OpenShop(*PopupManager);
  // Lock before the coins start to move, because the purchase completes only in the callback and a
  // second press until then would pay twice. The lock stays on, as the popup closes once the moves
  // are granted.
  SetAwaitingMoves(true);
  UnusedPayment::NoteCoins(price, CoinOffers::kExtraMovesTerm);
  RewardPort::Get().MoveItemOut({RewardableItemEnum::Coin, price}, m_playOnAmountTxt->Object(),
                                {this, [this] { Run(CompletePurchase()); }});
}

Routine OutOfMovePopUp::CompletePurchase() {
  Object().Get<Animator>()->Play("Paid");
  if (!IsAutoPlaying()) co_await Seconds(kBeforeCompletion);
  // Take the offer before the counter goes up below. Afterwards OfferInfo would return the next,
  // dearer one.
  const CandyLevelOutOfMovesOffersInfo& offer = OfferInfo();
  // Place the power-ups after the moves have arrived. Otherwise the arriving moves would unlock the board while the
  // power-ups are still flying.
  const auto place = [powerUps = offer.DrawPowerUps()] {
    MyMatch3BoosterManager::Instance->CreatePowerUpsForOOM(powerUps);
  };
  // The callback belongs to the booster manager and holds its own copy of the power-ups, because
  // this popup closes before the moves have arrived.
  ExtraMoves::Grant(offer.moveCount, false, offer.m_order_Index, {MyMatch3BoosterManager::Instance, place});
  LevelReportPort::Get().TakenExtraChance(ExtraChanceKind::Coin);
  // The last offer repeats: with four offers the counter goes 0, 1, 2, 3 and then stays at 3.
  if (Attempt::CurrentRewardNumber + 1 < std::ssize(m_offerInfo->Offers())) ++Attempt::CurrentRewardNumber;
  CoinOffers::SaveToCloud();
  Close();
  LevelReportPort::Get().AddEntryForSecondChance();
}

void OutOfMovePopUp::WatchAds() {
  if (!IsBusy()) GameUtilities::WatchAdToGetReward(this, WatchAdTypes::OutOfMove, {this, &OutOfMovePopUp::OnWatchAd});
}

// Does nothing after a shown ad, because its reward comes through GiveAdWatchReward. Offline, or
// with no interstitial ready, it ends without a reward and the player can press again.
void OutOfMovePopUp::OnWatchAd(bool state) {
  if (state || !InternetChecker::IsConnectedtoInternet()) return;
  AdsPort& ads = AdsPort::Get();
  const AdProvider provider = ads.IsIronSourceCountry() ? AdProvider::IronSource : AdProvider::Admob;
  if (!ads.CanShowInterstitial(provider)) return;
  ads.ShowFallbackInterstitial(provider, kFallbackPlacement, {this, &OutOfMovePopUp::AfterCompleteIntertitialAd});
}

// Pays after a short delay if the interstitial was shown, and at once if it failed while online.
// Only a failure without a connection pays nothing and shows the notice instead.
void OutOfMovePopUp::AfterCompleteIntertitialAd(bool result) {
  if (result) {
    Tween::After(this, kAfterInterstitial, &OutOfMovePopUp::GiveAdWatchReward);
    return AdsPort::Get().OnClose_InterstitialAd(true);
  }
  if (!InternetChecker::IsConnectedtoInternet()) return InternetChecker::Instance->ShowNoInternetPopup();
  GiveAdWatchReward();
}

// Counts the ad first, because the total and the button for another ad both depend on the new
// count.
void OutOfMovePopUp::GiveAdWatchReward() {
  ++Attempt::CurrentAdNumber;
  // The player may have pressed the close button before the ad paid, so that the warnings are shown. Go back to the
  // offers.
  firstPanel->SetActive(true);
  secondPanel->SetActive(false);
  m_playOnButton->SetActive(false);
  m_screenOne_WatchAd->SetActive(false);
  // Showing the page again for the second ad would spawn its goals twice. It must also be active
  // before the next line, since MovesOfAds returns 0 while it is hidden.
  if (!m_screenOne_RepeatWatchAd->IsActive()) ShowPage(*m_screenOne_RepeatWatchAd);
  adMoves->SetPlain(Concat("+", MovesOfAds()));
  watchAgain->SetActive(Attempt::CurrentAdNumber < std::ssize(kMovesForAds));
  // After the third ad this makes the popup busy until the controller collects the moves.
  watchAdPanelAnimationController->UserWatchedAd();
}

int OutOfMovePopUp::MovesOfAds() const {
  if (!m_screenOne_RepeatWatchAd->IsActive()) return 0;
  // Two ads give index 1 and so 3 moves. The clamp keeps a count above three at the last total, 6.
  return kMovesForAds[std::clamp(Attempt::CurrentAdNumber, 1, int(std::size(kMovesForAds))) - 1];
}

// Leaves the ad counter as it is, so the next time the moves run out in this attempt, the popup
// asks for coins.
void OutOfMovePopUp::CollectAdWatchReward() {
  if (IsBusy()) return;
  ExtraMoves::Grant(MovesOfAds(), true, Match3LogManager::kOfferOfAnAd);
  LevelReportPort::Get().TakenExtraChance(ExtraChanceKind::Ad);
  Close();
}

void OutOfMovePopUp::InAppPurchaseReward(const OutOfMoveIAPDatas& inappData) {
  // A pack of 10 moves bought after two ads grants 13, because closing the popup would lose the
  // uncollected 3. The coin price doesn't rise.
  ExtraMoves::Grant(inappData.HowManyMoves + MovesOfAds(), false);
  LevelReportPort::Get().TakenExtraChance(ExtraChanceKind::Purchase);
  Close();
}

void OutOfMovePopUp::TryToCloseClicked() {
  DebugClass::DebugNormalMessage("|=>| Out Of Move: try to close");
  if (IsBusy()) return DebugClass::DebugMessageWithColor("Cant Close Panel waiting for animation", "yellow");
  // This comes before the warnings, so that closing never throws away moves the player has earned
  // with ads.
  if (m_screenOne_RepeatWatchAd->IsActive()) return CollectAdWatchReward();
  // The first press shows the warnings. Later ones go to the confirmation, which gets
  // OnCloseClicked as its callback in ShowWarnings.
  if (!isFirstClick) return levelLeaveConfirmation->TryToExitPanel();
  DebugClass::DebugNormalMessage("|=>| Out Of Move: try to close in IF");
  ShowWarnings();
}

void OutOfMovePopUp::ShowWarnings() {
  isFirstClick = false;
  firstPanel->SetActive(false);
  secondPanel->SetActive(true);
  // The page with the ad hides this button, but beside the warnings the player can still buy for
  // coins.
  m_playOnButton->SetActive(true);
  levelLeaveConfirmation->DecidePanelView({this, &OutOfMovePopUp::OnCloseClicked});
}

void OutOfMovePopUp::OnCloseClicked() {
  if (IsBusy()) return;
  if (Match3LogManager::Instance) Match3LogManager::Instance->SendLevelFailDebug();
  PopUpAutoOpenManager::IsLevelFailed = true;
  LevelReports::GivenUp();
  // When this returns true, the popup neither closes itself nor gives up the level.
  if (LevelExit::ReturnToEditor()) return;
  ClosePopup();
  LevelExit::GiveUp();
}

void OutOfMovePopUp::ClosePopup() {
  if (LevelScreenExtraMoveHandler::Instance) LevelScreenExtraMoveHandler::Instance->EnableExtraMovePopupInSameLevel();
  Close();
}

void OutOfMovePopUp::LetAutoPlayerDecide() {
  DevToolsPort& player = DevToolsPort::Get();
  // At counts up to 9 the player buys more moves. At 10 it moves on to the next level, so a level
  // it can't win doesn't hold it forever.
  if (player.AutoPlayExtraChances() > kMaxAutoPlayChances) return player.AutoPlayNextLevel(false);
  player.CountAutoPlayExtraChance();
  PlayOnButtonClicked();
}
