#pragma once

#include "game/liveops/common/EventHintPopup.h"
#include "game/liveops/common/EventPopup.h"

// Before the first look at the islands in each run of the event.
class HenryFortuneStartPopUp final : public EventPopup {
 public:
  static void Describe(Description<HenryFortuneStartPopUp>& type);

  void OkayButtonClicked();

  void OnPopupOpen() override;
};

// With the first and the last day on which it runs.
class HintHenryFortunePopUp final : public EventHintPopup {
 public:
  static void Describe(Description<HintHenryFortunePopUp>& type);

  void OnPopupOpen() override;

 private:
  Ref<Text> week;
};
