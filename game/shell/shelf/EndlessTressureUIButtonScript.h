#pragma once

#include "engine/objects/Component.h"

class PopupManager;

// The button that opens the endless treasure.
class EndlessTressureUIButtonScript final : public Component {
 public:
  static void Describe(Description<EndlessTressureUIButtonScript>& type);

  void OpenEndlessTreasure();

 private:
  Ref<PopupManager> _popupManager;
};
