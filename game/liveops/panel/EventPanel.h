#pragma once

#include "engine/objects/Component.h"

class GamePopup;
class PopupManager;

// What the events' buttons in the main scene open.
class EventPanel final : public Component {
 public:
  static void Describe(Description<EventPanel>& type);

  void CarRace() { ShowIfFree("CarRacePlayAreaPopup"); }
  void TeamQuest() { EnterIfFree("TeamQuestEvent"); }
  void LavaQuest() { EnterIfFree("FrozenQuestEvent"); }
  void DailyHunt() { ShowIfFree("DailyHuntPopUp"); }
  void SecretHat();
  void HenrysFortune();
  void BoosterRush() { ShowInPlaceOfInbox("BoosterRushMainPopUp"); }
  void DavazuzevIveza();
  void ResetBoosterRush();
  // The treasure has its own button in the HUD.
  void EndlessTresure() {}

  void OnCreated() override;

 private:
  GamePopup* ShowIfFree(std::string_view popup);
  // For an event whose start check has to fill its screen.
  void EnterIfFree(std::string_view eventName);
  void ShowInPlaceOfInbox(std::string_view popup);

  Ref<PopupManager> m_popupManager;
};
