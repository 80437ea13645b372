#pragma once

#include <vector>

#include "engine/motion/Tween.h"
#include "engine/objects/Component.h"

class Signals;

// Parks reusable popups under an inactive parent. Fields: NonActiveParent; PopupsToInitOnStart, which are woken for a
// moment once the main scene is complete, so that their start-up code runs before their first show.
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
