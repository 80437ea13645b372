/*
 * Hands the player over from a cutscene to the match-3 scene. It empties the popup queue, resets
 * the tip flag and the out-of-moves data, requests the scene load, hides the scene buttons by
 * signal, and completes the command last.
 */
#include "game/meta/shelf/StartMatch3.h"

#include "engine/inject/Signals.h"
#include "game/hud/panels/SceneButtonsUI_DisplaySignal.h"
#include "game/hud/unlocks/MyTipManager.h"
#include "game/level/outofmoves/OutOfMovePopUp.h"
#include "game/shell/popups/PopupManager.h"
#include "game/startup/loading/LoadingManager.h"

REGISTER(StartMatch3);

void StartMatch3::Describe(Description<StartMatch3>& type) {
  type.Inject(&StartMatch3::_popupManager).Inject(&StartMatch3::_signalBus).Inject(&StartMatch3::_tipManager);
}

void StartMatch3::Execute() {
  _popupManager->ClearQueue();
  _tipManager->IsCurrentLevelTip = false;
  OutOfMovePopUp::OutOfMoveRewardData::ResetOutOfMoveData();
  LoadingManager::Instance->LoadMatch3Scene();
  _signalBus->Fire(SceneButtonsUI_DisplaySignal::CreateHideAll("StartMatch3"));
  Complete();
}
