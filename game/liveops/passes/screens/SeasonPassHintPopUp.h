#pragma once

#include <string_view>

#include "game/shell/popups/GamePopup.h"

class Button;
class CalenderDateManager;

// The help page of the passes. Explains how they work, and shows the first and last day of the period.
class SeasonPassHintPopUp final : public GamePopup {
 public:
  static void Describe(Description<SeasonPassHintPopUp>& type);

  void SetTime(std::string_view start, std::string_view end);

  void OnPopupOpen() override;

 private:
  Ref<Button> m_hideButton;
  Ref<CalenderDateManager> calendar;
};
