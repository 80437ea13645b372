#pragma once

#include "game/liveops/common/EventHintPopup.h"
#include "game/liveops/common/EventPopup.h"

// Welcomes the player to the event. Opens once in each run of the event, before the player sees the islands.
class HenryFortuneStartPopUp final : public EventPopup {
 public:
  static void Describe(Description<HenryFortuneStartPopUp>& type);

  void OkayButtonClicked();

  void OnPopupOpen() override;
  void OnEventEnded() override { ShowState(true); }

 private:
  void ShowState(bool isOver);

  Ref<GameObject> StartText;
  Ref<GameObject> EndText;
  Ref<Text> ButtonText;
};

// Explains the event, and shows the first and the last day of the run.
class HintHenryFortunePopUp final : public EventHintPopup {
 public:
  void OnPopupOpen() override;
};
