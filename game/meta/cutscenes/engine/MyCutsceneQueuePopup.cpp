#include "game/meta/cutscenes/engine/MyCutsceneQueuePopup.h"

#include "engine/objects/Log.h"
#include "game/meta/cutscenes/engine/CutsceneManager.h"
#include "game/shell/popups/PopupManager.h"

REGISTER(MyCutsceneQueuePopup);

namespace {

// Plays the cutscene when no other one is running. After each end this must be checked again, because another caller
// may have started a cutscene first.
void PlayWhenFree(CutsceneManager& manager, const std::string& name) {
  if (!manager.IsAnyCutsceneRunning()) {
    manager.PlayCutsceneByName(name);
    return;
  }
  manager.currentCutscene->OnComplete.Then(&manager, [&manager, name] { PlayWhenFree(manager, name); });
}

}  // namespace

void MyCutsceneQueuePopup::Describe(Description<MyCutsceneQueuePopup>& type) {
  type.Base<GamePopup>().InjectOptional(&MyCutsceneQueuePopup::_cutsceneManager);
}

void MyCutsceneQueuePopup::OnStart() {
  if (const auto name = Data.Parameter<std::string>(0); name && _cutsceneManager) {
    if (_cutsceneManager->IsAnyCutsceneRunning()) {
      Log::Warning("Popup başka bir cutscene'in başlaması ile kapandığı için ", *name,
                   " şimdiki cutscene bitince oynatılacak.");
    }
    PlayWhenFree(*_cutsceneManager, *name);
  }
  PopupManager->Hide<MyCutsceneQueuePopup>(false);
}
