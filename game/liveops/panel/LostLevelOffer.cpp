#include "game/liveops/panel/LostLevelOffer.h"

#include "engine/objects/Description.h"
#include "engine/objects/GameObject.h"
#include "engine/time/Random.h"
#include "game/liveops/fortune/HenryFortuneMainPopUp.h"
#include "game/liveops/fortune/HenryFortunePanelHandler.h"
#include "game/liveops/passes/SeasonPassProvider.h"
#include "game/liveops/wheel/SpinWheelDataHandler.h"
#include "game/shell/popups/PopupManager.h"
#include "game/startup/home/PopUpAutoOpenManager.h"

REGISTER(LostLevelOffer);

void LostLevelOffer::OnCreated() {
  PopUpAutoOpenManager::onPopUpAlwaysAddCheck.Add(this, &LostLevelOffer::JoinSessionStart);
}

void LostLevelOffer::JoinSessionStart() {
  if (!PopUpAutoOpenManager::IsLevelFailed || wasMade) return;
  const bool hasWheel = SpinWheelDataHandler::Instance->IsUnlocked();
  const bool hasFortune = SeasonPassProvider::IsOnOffer("HenryFortuneMainPopUp");
  if (!hasWheel && !hasFortune) return;
  wasMade = true;
  // Chests that are paid for and wait go before chance.
  const bool isFortune =
      hasFortune && (!hasWheel || HenryFortune::IsAnyRewardClaimPending() || Random::Range(0, 2) == 0);
  PopUpAutoOpenManager::Instance->InsertInQueue(
      isFortune ? AutoOpenData(Callback<>(this, [this] { Run(OfferFortune()); })) : AutoOpenData("JackpotSpinerPopUp"));
}

Routine LostLevelOffer::OfferFortune() {
  const Ref<HenryFortuneMainPopUp> popup = PopupManager::Instance->Show<HenryFortuneMainPopUp>(
      {.callback = {PopUpAutoOpenManager::Instance, &PopUpAutoOpenManager::OpenNextPanel}});
  co_await NextFrame();
  if (!popup || popup->IsClosing()) co_return;
  HenryFortunePanelHandler& tabs = *popup->Object().Get<HenryFortunePanelHandler>();
  HenryFortune::GetRewardClaimPendingType() == FortuneType::CoinFortune ? tabs.CoinButtonClicked()
                                                                        : tabs.BoosterButtonClicked();
}
