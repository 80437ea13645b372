#pragma once

#include "engine/objects/Component.h"

class GamePopup;
class PopupManager;

// Opens the popups of events. The templates of the main screen's buttons call these functions by name.
class EventPanel final : public Component {
 public:
  static void Describe(Description<EventPanel>& type);

  void CarRace() { ShowIfNoPopupOpen("CarRacePlayAreaPopup"); }
  void TeamQuest() { EnterIfNoPopupOpen("TeamQuestEvent"); }
  void LavaQuest() { EnterIfNoPopupOpen("FrozenQuestEvent"); }
  void DailyHunt() { ShowIfNoPopupOpen("DailyHuntPopUp"); }
  void SecretHat();
  void HenrysFortune();
  void BoosterRush() { ShowInPlaceOfInbox("BoosterRushMainPopUp"); }
  void DavazuzevIveza();
  void ResetBoosterRush();
  // Does nothing. The endless treasure has a button that opens it without this class.
  void EndlessTresure() {}

  void OnCreated() override;

 private:
  GamePopup* ShowIfNoPopupOpen(std::string_view popup);
  // Enters the event as if the player pressed its button. For events whose start check must prepare their popup.
  void EnterIfNoPopupOpen(std::string_view eventName);
  void ShowInPlaceOfInbox(std::string_view popup);

  Ref<PopupManager> m_popupManager;
};
