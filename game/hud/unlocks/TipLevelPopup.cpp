/*
 * Offers the tip level in a popup and hides the scene's buttons while it is open. Play only notes
 * the choice and closes the popup. OnClose then either loads the level or shows the buttons again.
 */
#include "game/hud/unlocks/TipLevelPopup.h"

#include "engine/inject/Signals.h"
#include "engine/objects/Description.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "game/hud/panels/SceneButtonsUI_DisplaySignal.h"
#include "game/hud/unlocks/MyTipManager.h"
#include "game/level/lives/LifeManager.h"
#include "game/level/outofmoves/OutOfMovePopUp.h"
#include "game/startup/loading/LoadingManager.h"

REGISTER(TipLevelPopup);

void TipLevelPopup::Describe(Description<TipLevelPopup>& type) {
  using Self = TipLevelPopup;
  type.Base<GamePopup>()
      .Inject(&Self::_tipManager)
      .Inject(&Self::_loadingManager)
      .Inject(&Self::_signalBus)
      .Field("message", &TipLevelPopup::message)
      .Field("PlayButton", &Self::PlayButton)
      .Field("CloseButton", &Self::CloseButton);
}

void TipLevelPopup::OnStart() {
  PlayButton->OnClick.Add(this, &TipLevelPopup::Play);
  CloseButton->OnClick.Add(this, [this] { Close(); });
  if (LifeManager::CostsLife(_tipManager->GetTipLevel())) message->SetTerm("tip.text.life");
  _signalBus->Fire(SceneButtonsUI_DisplaySignal::CreateHideAll(Data.Name));
}

void TipLevelPopup::Play() {
  // A second tap while the popup is closing must not report the start of the level twice.
  if (IsClosing()) return;
  _tipManager->TipLevelStarted();
  OutOfMovePopUp::OutOfMoveRewardData::ResetOutOfMoveData();
  // Must be set before Close, because OnClose reads it.
  _playClicked = true;
  Close();
}

void TipLevelPopup::OnClose() {
  GamePopup::OnClose();
  // Returns before the signal, so the buttons stay hidden while the level loads.
  if (_playClicked) return _loadingManager->LoadMatch3Scene();
  _signalBus->Fire(SceneButtonsUI_DisplaySignal::CreateShowAll(Data.Name));
}
