#pragma once

#include "game/shell/popups/GamePopup.h"

// A component at the top of a live event's hint page.
class I_HintPage {
 public:
  virtual ~I_HintPage() = default;

  virtual void StartAnimation() = 0;
  // The dates are empty for an event without a timer.
  virtual void SetDates(std::string_view startDate, std::string_view endDate) = 0;
};

// Hosts the page that explains a live event: show it, then call Init.
class HintShowManager final : public GamePopup {
 public:
  static inline Ref<HintShowManager> instance;

  static void Describe(Description<HintShowManager>& type);

  // None when the template has no I_HintPage.
  I_HintPage* Init(std::string_view HintTemplatePath, std::string_view StartDate = {}, std::string_view EndDate = {});
  void ShowCalender();
  void ClosePopUp() { Close(); }

  void OnStart() override { instance = this; }
  void OnClose() override;

 private:
  Ref<GameObject> pageParent;
  Ref<GameObject> TempHintContainer;
};
