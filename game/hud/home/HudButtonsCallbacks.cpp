#include "game/hud/home/HudButtonsCallbacks.h"

#include "engine/objects/Description.h"
#include "engine/ui/Terms.h"
#include "game/core/services/DebugClass.h"
#include "game/ports/EventScreensPort.h"
#include "game/ports/ServerClockPort.h"
#include "game/ports/ShopPort.h"
#include "game/shell/popups/PopupManager.h"
#include "game/shell/popups/ToastMessageController.h"

REGISTER(HudButtonsCallbacks);

void HudButtonsCallbacks::Describe(Description<HudButtonsCallbacks>& type) {
  using Self = HudButtonsCallbacks;
  type.Inject(&Self::m_popupManager)
      .Call("OnEndlessButtonClicked", &Self::OnEndlessButtonClicked)
      .Call("OpenLeaderboardNew", &Self::OpenLeaderboardNew)
      .Call("PiggyBank", &Self::PiggyBank)
      .Call("OpenVIPOffer", &Self::OpenVIPOffer)
      .Call("NewsFeedButton", &Self::NewsFeedButton)
      .Call("OpenGrannyMission", &Self::OpenGrannyMission);
}

void HudButtonsCallbacks::OnEndlessButtonClicked() {
  ServerClockPort::Get().CheckForTimeMismatchAndOpenPopUpIfMismatch(
      {this, [this] { m_popupManager->Show("EndlessTreasureController"); }}, false);
}

void HudButtonsCallbacks::OpenLeaderboardNew() { DebugClass::DebugErrorMessage("Open Leaderboard : :"); }

void HudButtonsCallbacks::PiggyBank() {
  const PiggyBankState bank = ShopPort::Get().GetPiggyBank();
  if (bank.isUnlocked) return void(m_popupManager->Show("PiggyBankPopUp"));
  ToastMessageController::Show(Terms::Get("Piggy Bank Unlockes At Level {0}!", {FormatValue(bank.unlockLevel)}), false);
}

void HudButtonsCallbacks::OpenVIPOffer() { m_popupManager->Show("VipOfferPopupController"); }

void HudButtonsCallbacks::NewsFeedButton() { m_popupManager->Show("NewsFeedPopUp"); }

void HudButtonsCallbacks::OpenGrannyMission() {
  DebugClass::DebugNormalMessage("|=>| Open Granny Mission******************");
  EventScreensPort::Get().ReportGrannyMissionStart();
  m_popupManager->Show("GranyMissionPopUp");
}
