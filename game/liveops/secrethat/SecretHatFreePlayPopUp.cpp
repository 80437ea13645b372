/*
 * Decides whether the next run is free or costs coins, takes the payment, and opens the play area.
 * OnPopupOpen sets up the buttons from HasFreePlay and runs again after a sync or when the
 * countdown reaches the new day. A press on a start button goes through Commit, which freezes the
 * window, then books the run and leaves the rest to StartRun. The play area is told coinsPaid,
 * where 0 stands for a free run.
 */
#include "game/liveops/secrethat/SecretHatFreePlayPopUp.h"

#include "engine/objects/GameObject.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "game/core/helpers/KovrinTextExtensions.h"
#include "game/core/services/GameDelegates.h"
#include "game/core/store/DBKeys.h"
#include "game/core/time/DurationText.h"
#include "game/core/wallet/DataStoreManager.h"
#include "game/liveops/secrethat/SecretHat.h"
#include "game/liveops/secrethat/SecretHatPlayAreaPopUp.h"
#include "game/liveops/secrethat/SecretHatRewardGenerator.h"
#include "game/services/monetisation/shop/Shop_PopUp.h"
#include "game/shell/helpers/UnusedPayment.h"
#include "game/shell/popups/PopupManager.h"
#include "game/startup/home/PopUpAutoOpenManager.h"

REGISTER(SecretHatFreePlayPopUp);

void SecretHatFreePlayPopUp::Describe(Description<SecretHatFreePlayPopUp>& type) {
  using Self = SecretHatFreePlayPopUp;
  type.Base<GamePopup>()
      .Field("FreeButton", &Self::FreeButton)
      .Field("PurchaseButton", &Self::PurchaseButton)
      .Field("CoinsCountText", &Self::CoinsCountText)
      .Field("DailyTimerText", &Self::DailyTimerText)
      .Field("NextRewardOnText", &Self::NextRewardOnText)
      .Call("FreeButtonClicked", &Self::FreeButtonClicked)
      .Call("CoinButtonClicked", &Self::CoinButtonClicked)
      .Call("CloseButtonClicked", &Self::CloseButtonClicked);
}

void SecretHatFreePlayPopUp::OnStart() {
  // After a sync, update the buttons: the player may have used today's free run on another device.
  GameDelegates::OnDataSync.Add(this, [this] {
    // After a press on the free button, today's free run is used up. Setting up the window again
    // would then clear IsFreePlay although this run is free.
    if (!isCommitted && !IsClosing()) OnPopupOpen();
  });
}

void SecretHatFreePlayPopUp::OnPopupOpen() {
  SecretHatRewardGenerator& rules = *SecretHatRewardGenerator::Instance;
  const bool isFree = rules.IsFreePlay = SecretHat::HasFreePlay();
  FreeButton->Object().SetActive(isFree);
  PurchaseButton->Object().SetActive(!isFree);
  NextRewardOnText->SetActive(!isFree);
  if (isFree) return rules.ResetCount();
  CoinsCountText->SetText(KovrinExtensionsMethods::ToFormat(rules.GetGoldRequiredForThisNewLevel()));
  countdown = Run(CountDown());
}

Routine SecretHatFreePlayPopUp::CountDown() {
  while (!SecretHat::HasFreePlay()) {
    DailyTimerText->SetText(DurationText::Left(SecretHat::TimeToFreePlay()));
    co_await Seconds(1);
  }
  // The loop ends when a new day has begun, so this shows the free button and starts no new
  // countdown.
  OnPopupOpen();
}

void SecretHatFreePlayPopUp::Commit(Button& pressed) {
  isCommitted = true;
  pressed.SetInteractable(false);
  // A countdown left running could reach midnight during the delay in StartRun. OnPopupOpen would
  // then set IsFreePlay for a run that costs coins.
  countdown.Stop();
  if (PopUpAutoOpenManager::Instance) PopUpAutoOpenManager::Instance->StopAutoOpen();
}

void SecretHatFreePlayPopUp::FreeButtonClicked() {
  constexpr float kDelay = 0.4f;
  if (isCommitted || IsClosing()) return;
  Commit(*FreeButton);
  SecretHat::BeginFreeRun();
  Run(StartRun(0, kDelay));
}

void SecretHatFreePlayPopUp::CoinButtonClicked() {
  constexpr float kDelay = 0.5f;
  if (isCommitted || IsClosing()) return;
  // A new day may have begun since the countdown last looked. Then the run is free.
  if (SecretHat::HasFreePlay()) return OnPopupOpen();
  Commit(*PurchaseButton);
  const int price = SecretHatRewardGenerator::Instance->GetGoldRequiredForThisNewLevel();
  // Exactly the price is enough: 100 coins at a price of 100 pass and leave 0.
  if (DataStoreManager::GetAmount(ScoreTypeEnum::Coin) < price) {
    PopupManager::Instance->Show<Shop_PopUp>();
    return Close();
  }
  DataStoreManager::SetAmount(ScoreTypeEnum::Coin, -price);
  // The coins stay noted as unused until the player lifts a hat or leaves, so that they can be
  // given back if the game ends before that.
  UnusedPayment::NoteCoins(price, DBKeys::SecretHatEvent);
  Run(StartRun(price, kDelay));
}

Routine SecretHatFreePlayPopUp::StartRun(int coinsPaid, float delay) {
  co_await Seconds(delay);
  if (auto* const playArea = PopupManager->Show<SecretHatPlayAreaPopUp>()) {
    if (coinsPaid == 0) SecretHatReports::StartEvent();
    playArea->IsFreerewardSet(coinsPaid == 0, coinsPaid);
  }
  Close();
}

void SecretHatFreePlayPopUp::OnCloseButtonClick() {
  if (isCommitted) return;
  countdown.Stop();
  GamePopup::OnCloseButtonClick();
}
