/*
 * Gives the button handlers three ways into an event. One shows a popup only while no other is
 * active, one enters through the event's timer, and one closes the inbox and then shows the popup
 * whatever else is open.
 */
#include "game/liveops/panel/EventPanel.h"

#include "game/liveops/boosterevents/BoosterRush.h"
#include "game/liveops/contests/duel/DavazuzevIveza_PlayerAreaPopup.h"
#include "game/liveops/framework/bridge/HenryFortune.h"
#include "game/liveops/framework/clock/TimeCheck.h"
#include "game/liveops/framework/schedule/CheckEventActivateDeActivate.h"
#include "game/liveops/framework/schedule/WeekMonthlyEventTimer.h"
#include "game/shell/localisation/TimerInstanceContainer.h"
#include "game/shell/popups/PopupManager.h"

REGISTER(EventPanel);

// The quoted names are what the templates refer to, so a handler that is renamed here is no longer
// found by its button.
void EventPanel::Describe(Description<EventPanel>& type) {
  type.Inject(&EventPanel::m_popupManager)
      .Call("CarRace", &EventPanel::CarRace)
      .Call("TeamQuest", &EventPanel::TeamQuest)
      .Call("LavaQuest", &EventPanel::LavaQuest)
      .Call("DailyHunt", &EventPanel::DailyHunt)
      .Call("SecretHat", &EventPanel::SecretHat)
      .Call("HenrysFortune", &EventPanel::HenrysFortune)
      .Call("BoosterRush", &EventPanel::BoosterRush)
      .Call("EndlessTresure", &EventPanel::EndlessTresure)
      .Call("ResetBoosterRush", &EventPanel::ResetBoosterRush)
      .Call("DavazuzevIveza", &EventPanel::DavazuzevIveza);
}

void EventPanel::OnCreated() {
  // Both values are static and outlive the panel, so each new panel has to reset them.
  CheckEventActivateDeActivate::IsAdded = false;
  CheckEventActivateDeActivate::ActivateEventsCounter = 0;
}

GamePopup* EventPanel::ShowIfNoPopupOpen(std::string_view popup) {
  // A popup that is closing doesn't count. The inbox, for example, closes while it opens an event.
  return m_popupManager->ActivePopups() > 0 ? nullptr : m_popupManager->Show(popup);
}

// Does nothing, and reports nothing, if a popup is open, if there is no timer container, or if it
// has no timer of this name.
void EventPanel::EnterIfNoPopupOpen(std::string_view eventName) {
  if (m_popupManager->IsAnyPopupOpen() || !TimerInstanceContainer::Instance) return;
  auto* const timer = TimerInstanceContainer::Instance->GetTimerInstance<WeekMonthlyEventTimer>(eventName);
  if (timer) timer->UnlockedBtnClick();
}

void EventPanel::ShowInPlaceOfInbox(std::string_view popup) {
  if (GamePopup* const inbox = m_popupManager->FindOpen("NewsFeedPopUp")) inbox->Close();
  m_popupManager->Show(popup);
}

// The leading :: is needed, because inside this class BoosterRush means the member function.
void EventPanel::ResetBoosterRush() { ::BoosterRush::Instance->ResetScore(); }

void EventPanel::SecretHat() {
  // The popup is shown from the callback given to the clock check. ShowIfNoPopupOpen therefore
  // looks for other popups when the callback runs, not when the button is pressed.
  TimeCheck::Instance->CheckForTimeMismatchAndOpenPopUpIfMismatch(
      {this, [this] { ShowIfNoPopupOpen("SecretHatFreePlayPopUp"); }}, false);
}

void EventPanel::HenrysFortune() {
  // Show the start popup only while the event runs. After its end, players come for a chest that is waiting.
  const bool begins = HenryFortune::FirstTimeOpen() && HenryFortune::IsEventActive();
  ShowInPlaceOfInbox(begins ? "HenryFortuneStartPopUp" : "HenryFortuneMainPopUp");
}

void EventPanel::DavazuzevIveza() {
  GamePopup* const popup = ShowIfNoPopupOpen("DavazuzevIveza_PlayerAreaPopup");
  // The cast gives null both when nothing was shown and when the popup is of another class, so one
  // check covers both.
  if (auto* const duel = dynamic_cast<DavazuzevIveza_PlayerAreaPopup*>(popup)) duel->InitialPanelOpenCall({});
}
