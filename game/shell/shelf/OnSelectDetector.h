#pragma once

#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"

// Calls OnSelectAction when the player selects this widget. The selected widget is the one that was pressed last.
class OnSelectDetector final : public Component {
 public:
  void OnUpdate() override;
  void OnDisabled() override { selected = false; }

  Callback<> OnSelectAction;

 private:
  bool selected = false;
};
