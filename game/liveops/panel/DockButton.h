#pragma once

#include <string>

#include "engine/objects/Component.h"

// The main screen's button of something that is there every day. It shows from its level on.
class DockButton final : public Component {
 public:
  static void Describe(Description<DockButton>& type);

  void Open();

  void OnStart() override;

 private:
  std::string popup;
  int level = 0;
  bool isInScene = false;
  bool needsNetwork = false;
};
