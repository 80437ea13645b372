/*
 * Opens the hint from the info button and passes the close button's request through ClosePanel,
 * which may refuse it.
 */
#include "game/liveops/harvest/BoosterHarvestPopUp.h"

#include "engine/objects/Description.h"
#include "engine/objects/Scenes.h"
#include "game/hud/rewards/screens/RibbonRewardScreen.h"
#include "game/liveops/harvest/HarvestController.h"
#include "game/liveops/harvest/HintBoosterHarvest.h"
#include "game/shell/popups/PopupManager.h"

REGISTER(BoosterHarvestPopUp);

void BoosterHarvestPopUp::Describe(Description<BoosterHarvestPopUp>& type) {
  type.Base<GamePopup>()
      .Field("HarvestController", &BoosterHarvestPopUp::HarvestController)
      .Call("InfoButtonCLicked", &BoosterHarvestPopUp::InfoButtonCLicked);
}

void BoosterHarvestPopUp::InfoButtonCLicked() {
  if (!IsClosing()) PopupManager->Show<HintBoosterHarvest>();
}

void BoosterHarvestPopUp::ClosePanel() {
  // The claim animation and the reward screen are checked separately, as either one alone must
  // keep the window open.
  if (HarvestController->claimAnimationPlaying || Scenes::FindOne<RibbonRewardScreen>()) return;
  // Names the base class because this class's own OnCloseButtonClick calls ClosePanel and would
  // recurse without end.
  GamePopup::OnCloseButtonClick();
}
