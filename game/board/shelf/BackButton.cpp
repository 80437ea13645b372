/*
 * Offers two scene changes that can be called by name, and clears the board before the one to the
 * editor.
 */
#include "game/board/shelf/BackButton.h"

#include "engine/objects/SceneLoad.h"
#include "engine/objects/Scenes.h"
#include "game/board/core/level/MyCandyLevelMaster.h"
#include "game/core/app/SceneNames.h"

REGISTER(BackButton);

void BackButton::Describe(Description<BackButton>& type) {
  type.Call("BackToMainScene", &BackButton::BackToMainScene).Call("BackToEditor", &BackButton::BackToEditor);
}

void BackButton::BackToMainScene() { Scenes::Load(SceneNames::kMain); }

void BackButton::BackToEditor() {
  // Needs an existing level master, so call this only while a level is loaded.
  MyCandyLevelMaster::Instance->ClearAll();
  Scenes::Load("Match3EditorScene");
}
