#pragma once

#include "game/meta/cutscenes/names/NamePopupBase.h"

struct NameEnterPopupData : PopupData {
  explicit NameEnterPopupData(bool isFirstTime, ::Callback<> callback = {})
      : PopupData("NameEnterPopup", std::move(callback)) {
    Parameters = {isFirstTime};
  }
};

// Asks for the player's name, and fires NameEnterSignal when it is confirmed.
class NameEnterPopup final : public NamePopupBase {
 public:
  void OnOKClicked() override;
  void OnStart() override;
};
