/*
 * Settles what happens after the bunny: the player pays coins, watches a video or gives up. Until
 * then the play area stays locked. Decide lets just one of these through. Paying and the video
 * both end in OnRetry, which unlocks the hats and closes this window; giving up drops the run and
 * hides the play area too.
 */
#include "game/liveops/secrethat/SecretHatGameOverPopUp.h"

#include "engine/motion/Tween.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Log.h"
#include "engine/ui/Button.h"
#include "engine/ui/Terms.h"
#include "engine/ui/Text.h"
#include "game/core/helpers/GameUtilitiesAds.h"
#include "game/core/helpers/KovrinTextExtensions.h"
#include "game/core/items/WatchAdTypes.h"
#include "game/core/services/GameDelegates.h"
#include "game/core/store/DBKeys.h"
#include "game/core/wallet/DataStoreManager.h"
#include "game/level/offers/NotEnoughCoinPopUp.h"
#include "game/liveops/secrethat/SecretHat.h"
#include "game/liveops/secrethat/SecretHatPlayAreaPopUp.h"
#include "game/liveops/secrethat/SecretHatRewardBox.h"
#include "game/liveops/secrethat/SecretHatRewardGenerator.h"
#include "game/services/monetisation/shop/Shop_PopUp.h"
#include "game/shell/helpers/UnusedPayment.h"
#include "game/shell/popups/PopupManager.h"
#include "game/shell/popups/ToastMessageController.h"

REGISTER(SecretHatGameOverPopUp);

void SecretHatGameOverPopUp::Describe(Description<SecretHatGameOverPopUp>& type) {
  using Self = SecretHatGameOverPopUp;
  type.Base<GamePopup>()
      .Field("GiveUpButton", &Self::GiveUpButton)
      .Field("PlayOnDiamond", &Self::PlayOnDiamond)
      .Field("PlayOnAdButton", &Self::PlayOnAdButton)
      .Field("rewardBox", &Self::rewardBox)
      .Field("DiamondCountText", &Self::DiamondCountText)
      .Call("PlayonDiamondButton", &Self::PlayonDiamondButton)
      .Call("PlayOnWatchAdButton", &Self::PlayOnWatchAdButton)
      .Call("GiveUpButtonClick", &Self::GiveUpButtonClick);
}

void SecretHatGameOverPopUp::OnPopupOpen() {
  // Players who buy coins here want to go on with the run. Store their prizes, so that they are paid even if the game
  // ends while the app store is open.
  GameDelegates::onAnyPurchase.Add(this, &SecretHatGameOverPopUp::NoteEarned);
  Init();
}

void SecretHatGameOverPopUp::Init() {
  const SecretHatRewardGenerator& rules = *SecretHatRewardGenerator::Instance;
  const bool offersAd = !rules.IsAdWatched() && GameUtilities::HasAdProvider();
  PlayOnAdButton->Object().SetActive(offersAd);
  // The button is shown even if no video is ready yet. Loading starts now, so that one may be
  // ready by the time of the tap.
  if (offersAd && !GameUtilities::IsRewardedVideoAdReady()) GameUtilities::LoadRewardedAd(WatchAdTypes::SecretHat);
  rewardBox->SetRewardsInRewardBox();
  DiamondCountText->SetText(KovrinExtensionsMethods::ToFormat(rules.GetGoldRequiredForThisRetry()));
}

bool SecretHatGameOverPopUp::Decide() {
  for (const Ref<Button>& button : {GiveUpButton, PlayOnDiamond, PlayOnAdButton}) button->SetInteractable(false);
  // The first call finds isDecided false, sets it and returns true; later calls return false. So
  // two taps within the waiting times can't charge twice, or both pay and give up.
  return !std::exchange(isDecided, true);
}

void SecretHatGameOverPopUp::PlayonDiamondButton() {
  const int price = SecretHatRewardGenerator::Instance->GetGoldRequiredForThisRetry();
  // This check comes before Decide, so that a player who is sent to the shop can still choose
  // afterwards.
  if (DataStoreManager::GetAmount(ScoreTypeEnum::Coin) < price) return OfferShop();
  if (Decide()) Run(PayAndRetry(price));
}

// Offers the shop at once. While this window is open, the player can't earn coins in levels.
void SecretHatGameOverPopUp::OfferShop() {
  auto* const notice = PopupManager->Show<NotEnoughCoinPopUp>();
  if (notice) notice->InitPopUp(Terms::Get("hat.coins"), {this, [this] { PopupManager->Show<Shop_PopUp>(); }});
}

// The price is passed in, so that the coins taken are the ones that the balance was checked
// against.
Routine SecretHatGameOverPopUp::PayAndRetry(int price) {
  constexpr float kBeforePaying = 0.2f, kAfterPaying = 0.1f;
  co_await Seconds(kBeforePaying);
  DataStoreManager::SetAmount(ScoreTypeEnum::Coin, -price);
  UnusedPayment::NoteCoins(price, DBKeys::SecretHatEvent);
  SecretHatRewardGenerator::Instance->RetryClicked();
  co_await Seconds(kAfterPaying);
  OnRetry();
}

// Starting a video does not use up the choice; GiveAdWatchReward calls Decide when the reward
// arrives. A video that brings no reward therefore leaves the other buttons usable.
void SecretHatGameOverPopUp::WatchAds() { GameUtilities::WatchAdToGetReward(this, WatchAdTypes::SecretHat); }

// Called when the player has watched the video or bought something, so the run will go on. Stores the prizes, so that
// they are paid if the game ends now.
void SecretHatGameOverPopUp::NoteEarned() { SecretHatRewardGenerator::Instance->SavePrizes(); }

void SecretHatGameOverPopUp::GiveAdWatchReward() {
  if (!Decide()) return;
  SecretHatRewardGenerator::Instance->WatchAdSuccessful();
  OnRetry();
}

void SecretHatGameOverPopUp::OnRetry() {
  if (auto* const playArea = PopupManager->GetActivePopup<SecretHatPlayAreaPopUp>()) {
    SecretHatData::Instance().isPlayAgain = true;
    playArea->OnRetry();
  } else {
    ToastMessageController::Show("Something Went Wrong With Retry!Contact Support!");
  }
  Close();
}

void SecretHatGameOverPopUp::GiveUpButtonClick() {
  constexpr float kLingerSeconds = 0.2f;
  if (!Decide()) return;
  SecretHatRewardGenerator::Instance->GiveUp();
  PopupManager->Hide<SecretHatPlayAreaPopUp>();
  Tween::After(this, kLingerSeconds, [this] { Close(); });
}

// The back key must not close this window: the play area waits in Picking with its hats switched
// off, and without a choice nothing would unlock it.
void SecretHatGameOverPopUp::OnEscapePressed() { Log::Info("Back Press Disabled"); }
