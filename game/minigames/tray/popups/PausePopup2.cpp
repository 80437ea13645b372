#include "game/minigames/tray/popups/PausePopup2.h"

#include "engine/objects/GameObject.h"
#include "engine/ui/Text.h"
#include "game/minigames/shared/TileGames.h"
#include "game/minigames/tray/screen/GamePlayManager.h"

REGISTER(PausePopup2);

void PausePopup2::Describe(Description<PausePopup2>& type) {
  type.Field("txtLevel", &PausePopup2::txtLevel)
      .Call("TouchContinue", &PausePopup2::TouchContinue)
      .Call("TouchClose", &PausePopup2::TouchContinue)
      .Call("TouchRestart", &PausePopup2::TouchRestart)
      .Call("TouchHome", &PausePopup2::TouchHome);
}

void PausePopup2::OpenPausePopup(int level) {
  Object().SetActive(true);
  txtLevel->SetTerm("Level {0}", level);
}

void PausePopup2::TouchContinue() {
  GamePlayManager::instance->SetUnPause();
  Object().SetActive(false);
}

void PausePopup2::TouchRestart() { GamePlayManager::instance->SetReplayGame(); }

void PausePopup2::TouchHome() { TileGames::GoHome(); }
