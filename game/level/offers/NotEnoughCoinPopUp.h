/*
 * Declares a message popup that can be left in two ways, by confirming, which triggers an action,
 * or by closing.
 */
#pragma once

#include "game/shell/popups/GamePopup.h"

class Text;

class NotEnoughCoinPopUp final : public GamePopup {
 public:
  static void Describe(Description<NotEnoughCoinPopUp>& type);

  // Only the OK button runs `onCloseAction`.
  void InitPopUp(std::string_view message, Callback<> onCloseAction);
  void OkayClicked();
  void CloseClicked() { Close(); }

 private:
  Ref<Text> m_message;
  Callback<> okAction;
};
