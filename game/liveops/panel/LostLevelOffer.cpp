#include "engine/motion/Tween.h"
#include "engine/objects/GameObject.h"
#include "engine/time/Random.h"
#include "game/liveops/fortune/HenryFortuneMainPopUp.h"
#include "game/liveops/fortune/HenryFortunePanelHandler.h"
#include "game/liveops/passes/SeasonPassProvider.h"
#include "game/liveops/wheel/SpinWheelDataHandler.h"
#include "game/shell/popups/PopupManager.h"
#include "game/shell/turns/Greeting.h"
#include "game/startup/home/PopUpAutoOpenManager.h"

// Who comes home from a lost level is shown the wheel or one of the fortune's bought tracks, whichever runs. One offer
// a day is enough. What waits for him in the passes goes before it.
namespace {

bool HasFortune() { return SeasonPassProvider::IsOnOffer("HenryFortuneMainPopUp"); }

// He may have seen it a moment ago.
bool HasWheel() {
  return SpinWheelDataHandler::Instance && SpinWheelDataHandler::Instance->IsUnlocked() &&
         !Greetings::WasSeenToday("JackpotSpinerPopUp");
}

void OfferFortune() {
  auto* const popup = PopupManager::Instance->Show<HenryFortuneMainPopUp>();
  if (!popup) return;
  // Its tabs are there from the next frame on.
  HenryFortunePanelHandler* const tabs = popup->Object().Get<HenryFortunePanelHandler>();
  const bool hasCoinChests = HenryFortune::GetRewardClaimPendingType() == FortuneType::CoinFortune;
  Tween::After(
      tabs, 0,
      hasCoinChests ? &HenryFortunePanelHandler::CoinButtonClicked : &HenryFortunePanelHandler::BoosterButtonClicked);
}

// Chests that are paid for and wait go before chance.
void Offer() {
  const bool isFortune =
      HasFortune() && (!HasWheel() || HenryFortune::IsAnyRewardClaimPending() || Random::Range(0, 2) == 0);
  isFortune ? OfferFortune() : void(PopupManager::Instance->Show("JackpotSpinerPopUp"));
}

const Greetings::Row kLostLevel({.window = "LostLevelOffer",
                                 .rank = Greeting::Rank::Comfort,
                                 .every = Greeting::Every::Day,
                                 .isDue =
                                     [] { return PopUpAutoOpenManager::IsLevelFailed && (HasWheel() || HasFortune()); },
                                 .show = &Offer});

}  // namespace
