#pragma once

#include <vector>

#include "engine/motion/Tween.h"
#include "engine/objects/Component.h"

class Signals;

// Keeps closed popups under an inactive parent, so that they can be shown again. When the main screen has loaded, this
// component activates the popups in PopupsToInitOnStart for a moment. So their start-up code runs before they are first
// shown.
class NonActivePopupContainer final : public Component {
 public:
  static inline Ref<NonActivePopupContainer> Instance;

  static void Describe(Description<NonActivePopupContainer>& type);

  void AddToNonActive(GameObject* obj);

  void OnCreated() override;
  void OnEnabled() override;
  void OnDisabled() override;

 private:
  void WarmUp();

  Ref<GameObject> NonActiveParent;
  Ref<Signals> _signalBus;
  std::vector<Ref<GameObject>> PopupsToInitOnStart;
  Tween subscribing;
};
