#pragma once

#include "engine/objects/Component.h"
#include "engine/objects/Event.h"

namespace tilematch {

class IPopupWindow;

// Turns taps into clicks on tiles.
class RaycastController final : public Component {
 public:
  static inline Event<> OnInputActivated;

  void Initialise();
  static void Enable();
  static void Disable() { instance->isActive = false; }
  bool IsRaycastBlockedByUI() const { return isPopupOpened; }

  void OnUpdate() override;

 private:
  void OnPopupStateChanged(IPopupWindow& /*window*/, bool state) { isPopupOpened = state; }

  static inline Ref<RaycastController> instance;
  bool isActive = false;
  bool isPopupOpened = false;
};

}  // namespace tilematch
