#pragma once

#include "engine/objects/Component.h"
#include "engine/objects/Event.h"

class PopupManager;

// Hands the back key to the current popup, from StartUpdate on and unless the process loader shows.
class EscapeHelper final : public Component {
 public:
  // The first one made.
  static inline Ref<EscapeHelper> Instance;
  static void Describe(Description<EscapeHelper>& type);

  // The key while no popup is open.
  Event<> OnFreePress;

  void StartUpdate() { IsUpdateAllowed = true; }

  void OnCreated() override;
  void OnUpdate() override;

 private:
  Ref<PopupManager> _popupManager;
  bool IsUpdateAllowed = false;
};
