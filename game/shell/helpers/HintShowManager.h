#pragma once

#include "game/shell/popups/GamePopup.h"

// The component at the root of a page that explains a live event.
class I_HintPage {
 public:
  virtual ~I_HintPage() = default;

  virtual void StartAnimation() = 0;
  // Both dates are empty for an event without a timer.
  virtual void SetDates(std::string_view startDate, std::string_view endDate) = 0;
};

// The popup around the page that explains a live event. Show this popup first, then call Init with the page's template.
class HintShowManager final : public GamePopup {
 public:
  static inline Ref<HintShowManager> instance;

  static void Describe(Description<HintShowManager>& type);

  // Returns null if the template has no I_HintPage.
  I_HintPage* Init(std::string_view HintTemplatePath, std::string_view StartDate = {}, std::string_view EndDate = {});
  void ShowCalender();
  void ClosePopUp() { Close(); }

  void OnStart() override { instance = this; }
  void OnClose() override;

 private:
  Ref<GameObject> pageParent;
  Ref<GameObject> TempHintContainer;
};
