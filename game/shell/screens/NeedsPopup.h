#pragma once

#include <string>

#include "engine/objects/Component.h"

// Keeps its object, usually a button, switched off in a game that has no popup of this name. Field: popup.
class NeedsPopup final : public Component {
 public:
  static void Describe(Description<NeedsPopup>& type);

  void OnEnabled() override;
  // For a button that does nothing but open it.
  void Show();
  const std::string& Popup() const { return popup; }

 private:
  std::string popup;
};
