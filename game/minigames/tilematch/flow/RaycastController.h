#pragma once

#include "engine/objects/Component.h"
#include "engine/objects/Event.h"
#include "game/shell/helpers/DoubleTap.h"

struct Touch;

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

  // Returns true for the second tap of a double tap. Otherwise it would take the tile below, which is free as soon as
  // the first tile has gone.
  bool IsSecondTap(const Touch& touch);

  static inline Ref<RaycastController> instance;
  bool isActive = false;
  bool isPopupOpened = false;
  DoubleTap doubleTap{0.3f};
  Vec2 lastTap;
};

}  // namespace tilematch
