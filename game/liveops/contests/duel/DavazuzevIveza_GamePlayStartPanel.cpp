/*
 * Pauses the game clock while the duel's scores are on display, and starts it again on the first
 * Click, whether that comes from a tap or from the end of the start animation. Click only starts
 * the closing animation, whose end closes the panel.
 */
#include "game/liveops/contests/duel/DavazuzevIveza_GamePlayStartPanel.h"

#include "engine/motion/Animator.h"
#include "engine/time/Clock.h"
#include "game/liveops/contests/duel/DavazuzevIvezaController.h"
#include "game/liveops/contests/duel/DuelSide.h"

REGISTER(DavazuzevIveza_GamePlayStartPanel);

void DavazuzevIveza_GamePlayStartPanel::Describe(Description<DavazuzevIveza_GamePlayStartPanel>& type) {
  using Self = DavazuzevIveza_GamePlayStartPanel;
  type.Base<GamePopup>()
      .Field("CurrentFbProfile", &Self::CurrentFbProfile)
      .Field("OpponentFbProfile", &Self::OpponentFbProfile)
      .Field("animator", &Self::animator)
      .Call("Click", &Self::Click)
      .Call("GamePlayStartAnim_Complete", &Self::GamePlayStartAnim_Complete)
      .Call("GamePlayEndAnim_Complete", &Self::GamePlayEndAnim_Complete);
}

void DavazuzevIveza_GamePlayStartPanel::PlayShowAnimation(Callback<> callback) {
  Clock::SetScale(0);
  IsClicked = false;
  animator->Play("ClashStart_Anim");
  SetInfo();
  callback();
}

void DavazuzevIveza_GamePlayStartPanel::SetInfo() {
  DavazuzevIvezaController::instance->UpdateScore();
  DuelSide::ShowDuel(*CurrentFbProfile, *OpponentFbProfile);
}

void DavazuzevIveza_GamePlayStartPanel::Click() {
  // A tap and the end of the start animation can both arrive here, so only the first one may act.
  if (std::exchange(IsClicked, true)) return;
  Clock::SetScale(1);
  animator->Play("ClashEnd_Anim");
  LightningStaticClass::SetIsOpenOnceInGamePlayScene(true);
}

void DavazuzevIveza_GamePlayStartPanel::OnDisabled() {
  // Without this, a panel that disappears before any Click would leave the game paused.
  if (!IsClicked) Clock::SetScale(1);
}
