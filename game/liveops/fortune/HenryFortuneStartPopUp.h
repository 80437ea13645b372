#pragma once

#include "game/liveops/common/EventHintPopup.h"
#include "game/liveops/common/EventPopup.h"

// Before the first look at the islands in each run of the event.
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

// With the first and the last day on which it runs.
class HintHenryFortunePopUp final : public EventHintPopup {
 public:
  void OnPopupOpen() override;
};
