#include "game/liveops/boosterevents/BoosterHarvestPopUp.h"

#include "engine/objects/Description.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Scenes.h"
#include "game/hud/rewards/screens/RibbonRewardScreen.h"
#include "game/ports/HarvestTrackPort.h"
#include "game/shell/popups/PopupManager.h"

REGISTER(BoosterHarvestPopUp);

void BoosterHarvestPopUp::Describe(Description<BoosterHarvestPopUp>& type) {
  type.Base<GamePopup>()
      .Field("HarvestController", &BoosterHarvestPopUp::HarvestController)
      .Call("InfoButtonCLicked", &BoosterHarvestPopUp::InfoButtonCLicked)
      .Call("ClosePanel", &BoosterHarvestPopUp::ClosePanel);
}

BoosterHarvestPopUp* BoosterHarvestPopUp::Show(Callback<> closeButtonClickCallBack) {
  if (!::PopupManager::Exists(TypeName<BoosterHarvestPopUp>())) return nullptr;
  return ::PopupManager::Instance->Show<BoosterHarvestPopUp>(
      {.closeBtnClickCallBack = std::move(closeButtonClickCallBack)});
}

void BoosterHarvestPopUp::OpenPanel() { HarvestTrackPort::Get().OpenPanel(*HarvestController); }

void BoosterHarvestPopUp::InfoButtonCLicked() { PopupManager->Show("HintBoosterHarvest"); }

void BoosterHarvestPopUp::ClosePanel() {
  if (!HarvestTrackPort::Get().IsClaimAnimationPlaying() && !Scenes::FindOne<RibbonRewardScreen>()) Close();
}
