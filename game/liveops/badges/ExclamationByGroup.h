#pragma once

#include <vector>

#include "engine/objects/Component.h"
#include "game/core/items/AllEvents.h"

// One mark for several events. It shows while at least one of them has something to claim.
class ExclamationByGroup final : public Component {
 public:
  static void Describe(Description<ExclamationByGroup>& type);

  void UpdateView(AllEvents /*name*/) { SetUI(); }
  void SetUI();

  void OnEnabled() override;

 private:
  int UnlockLevel = 0;
  Ref<GameObject> exclamationMarkIcon;
  std::vector<AllEvents> eventGroup;
  bool OnEnableUpdateView = false;
};
