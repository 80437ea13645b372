#pragma once

#include "engine/objects/Component.h"

class GamePopup;
class PopupManager;

// What the events' buttons in the main scene open.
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
  // The treasure has its own button in the HUD.
  void EndlessTresure() {}

  void OnCreated() override;

 private:
  GamePopup* ShowIfNoPopupOpen(std::string_view popup);
  // For an event whose start check has to fill its screen.
  void EnterIfNoPopupOpen(std::string_view eventName);
  void ShowInPlaceOfInbox(std::string_view popup);

  Ref<PopupManager> m_popupManager;
};
