#pragma once

#include <string>

#include "game/shell/popups/GamePopup.h"

class Text;

// Tells whether a message to the support has been sent.
class TicketResultPopup final : public GamePopup {
 public:
  static void Describe(Description<TicketResultPopup>& type);

  void Init(bool isSuccess);

 private:
  Ref<Text> Message;
  std::string SuccessMessage;
  std::string FailMessage;
};
