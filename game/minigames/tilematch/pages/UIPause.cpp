#include "game/minigames/tilematch/pages/UIPause.h"

#include "engine/objects/Description.h"
#include "game/minigames/kit/pages/UIController.h"
#include "game/minigames/tilematch/flow/GameController.h"

namespace tilematch {

REGISTER(UIPause);

void UIPause::Describe(Description<UIPause>& type) {
  type.Call("ContinueButton", &UIPause::ContinueButton)
      .Call("HomeButton", &UIPause::HomeButton)
      .Call("TrayButton", &UIPause::TrayButton);
}

void UIPause::PlayShowAnimation() { UIController::OnPageOpened(*this); }

void UIPause::PlayHideAnimation() { UIController::OnPageClosed(*this); }

void UIPause::ContinueButton() { UIController::HidePage(*this); }

void UIPause::HomeButton() { GameController::ReturnToMenu(); }

void UIPause::TrayButton() { GameController::PlayTrayGame(); }

}  // namespace tilematch
