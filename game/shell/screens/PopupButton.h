#pragma once

#include <string>

#include "engine/objects/Component.h"

// Sits on a button that opens a popup, and knows the popup's name. Templates set it as `popup`.
class PopupButton final : public Component {
 public:
  static void Describe(Description<PopupButton>& type);

  // Opens the popup. Only for buttons that do nothing else when they are pressed.
  void Show();
  const std::string& Popup() const { return popup; }

 private:
  std::string popup;
};
