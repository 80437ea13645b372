#pragma once

#include <string>

#include "engine/objects/Component.h"

// Names the popup that a button leads to. Field: popup.
class PopupButton final : public Component {
 public:
  static void Describe(Description<PopupButton>& type);

  // For a button that does nothing but open it.
  void Show();
  const std::string& Popup() const { return popup; }

 private:
  std::string popup;
};
