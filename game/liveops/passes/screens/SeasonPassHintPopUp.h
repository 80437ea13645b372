#pragma once

#include <string_view>

#include "game/shell/popups/GamePopup.h"

class Button;
class CalenderDateManager;

// How the passes work, with the dates of the period.
class SeasonPassHintPopUp final : public GamePopup {
 public:
  static void Describe(Description<SeasonPassHintPopUp>& type);

  void SetTime(std::string_view start, std::string_view end);

  void OnPopupOpen() override;

 private:
  Ref<Button> m_hideButton;
  Ref<CalenderDateManager> calendar;
};
