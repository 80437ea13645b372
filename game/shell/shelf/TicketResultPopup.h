#pragma once

#include <string>

#include "game/shell/popups/GamePopup.h"

class Text;

// Tells the player whether their message to the support team was sent.
class TicketResultPopup final : public GamePopup {
 public:
  static void Describe(Description<TicketResultPopup>& type);

  void Init(bool isSuccess);

 private:
  Ref<Text> Message;
  std::string SuccessMessage;
  std::string FailMessage;
};
