#pragma once

#include "game/shell/popups/GamePopup.h"

class Text;

class NotEnoughCoinPopUp final : public GamePopup {
 public:
  static void Describe(Description<NotEnoughCoinPopUp>& type);

  // The message is shown as it is given; the action belongs to the OK button alone.
  void InitPopUp(std::string_view message, Callback<> onCloseAction);
  void OkayClicked();
  void CloseClicked() { Close(); }

 private:
  Ref<Text> m_message;
  Callback<> okAction;
};
