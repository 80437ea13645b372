#pragma once

#include "engine/objects/Ref.h"
#include "game/minigames/kit/helpers/SimpleCallback.h"

namespace tilematch {

class UIController;

class IOverlayPanel {
 public:
  virtual void Initialise() = 0;
  virtual void Clear() = 0;
  virtual void Show(float duration, SimpleCallback onCompleted) = 0;
  virtual void Hide(float duration, SimpleCallback onCompleted) = 0;
  virtual void SetState(bool state) = 0;

 protected:
  ~IOverlayPanel() = default;
};

// Covers the whole screen with the first IOverlayPanel among the UIController's children. If there is none, it covers
// the screen in black.
class Overlay {
 public:
  static void Initialise(UIController& uiController);
  static void Show(float duration, SimpleCallback onCompleted = {});
  static void Hide(float duration, SimpleCallback onCompleted = {});
  static void Clear();

 private:
  static inline Ref<IOverlayPanel> overlayPanel;
};

}  // namespace tilematch
