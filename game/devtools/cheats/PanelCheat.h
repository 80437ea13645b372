#pragma once

#include "engine/objects/Description.h"
#include "game/devtools/cheats/MansionTestArgumentHelper.h"
#include "game/devtools/cheats/MyCheatManager.h"
#include "game/shell/popups/PopupManager.h"

// The base of cheats that can close the cheat panel. Before each Prepare, the panel injects the services that the cheat
// names in Describe.
class PanelCheat : public CheatBase {
 public:
  static void Describe(Description<PanelCheat>& type) { type.Inject(&PanelCheat::_popupManager); }

  void Prepare() override {}

 protected:
  void HidePanel() { _popupManager->Hide(_popupManager->FindOpen("MansionPopupTest")); }

  Ref<PopupManager> _popupManager;
};

#define REGISTER_CHEAT(Kind) \
  REGISTER(Kind);            \
  [[maybe_unused]] static const bool k##Kind##Listed = MyCheatManager::Register<Kind>()
