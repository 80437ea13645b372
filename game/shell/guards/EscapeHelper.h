#pragma once

#include "engine/objects/Component.h"
#include "engine/objects/Event.h"

class PopupManager;

// Passes the back key to the current popup during a level. Begins when StartUpdate is called. Ignores the key while the
// loading overlay is visible (ProcessInputBlocker).
class EscapeHelper final : public Component {
 public:
  // The instance that was created first.
  static inline Ref<EscapeHelper> Instance;
  static void Describe(Description<EscapeHelper>& type);

  // Raised when the back key is pressed while no popup is open.
  Event<> OnFreePress;

  void StartUpdate() { IsUpdateAllowed = true; }

  void OnCreated() override;
  void OnUpdate() override;

 private:
  Ref<PopupManager> _popupManager;
  bool IsUpdateAllowed = false;
};
