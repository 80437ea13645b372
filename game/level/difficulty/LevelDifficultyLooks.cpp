/*
 * Makes objects, images and texts follow the difficulty of the level. CheckWhenReady starts a
 * routine that waits until IsLevelKnown holds and then calls the subclass's Check once. Check
 * reads the difficulty afresh and stores nothing, so it can be repeated, as an image does each
 * time it is enabled.
 */
#include "game/level/difficulty/LevelDifficultyLooks.h"

#include <algorithm>
#include "engine/objects/GameObject.h"
#include "engine/time/Routine.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/board/core/level/MyCandyLevelMaster.h"
#include "game/board/core/squares/MyBoardManager.h"

REGISTER(LevelDifficultySceneObjectEnabler);
REGISTER(LevelDifficultyImageChanger);
REGISTER(LevelDifficultyTextMeshOutlineChanger);

namespace {

using enum CandyLevelDifficulty;

// False for a moment after the level scene has started, until it has loaded its level.
bool IsLevelKnown() {
  const MyCandyLevelMaster* const master = MyCandyLevelMaster::Instance;
  // Where no MyBoardManager exists, a ready master is enough. Where one exists, its currentLevel
  // must be set too.
  return master && master->IsReady() && (!MyBoardManager::Instance || MyBoardManager::Instance->currentLevel);
}

}  // namespace

void LevelDifficultyLook::CheckWhenReady() { Run(WaitForLevel()); }

Routine LevelDifficultyLook::WaitForLevel() {
  co_await Until(&IsLevelKnown);
  Check();
}

void LevelDifficultySceneObjectEnabler::Describe(Description<LevelDifficultySceneObjectEnabler>& type) {
  type.Field("normalLevelObj", &LevelDifficultySceneObjectEnabler::normalLevelObj)
      .Field("difficultyLevelObj", &LevelDifficultySceneObjectEnabler::difficultyLevelObj)
      .Field("hardLevelObj", &LevelDifficultySceneObjectEnabler::hardLevelObj)
      .Field("superHardLevelObj", &LevelDifficultySceneObjectEnabler::superHardLevelObj);
}

void LevelDifficultySceneObjectEnabler::Check() {
  const CandyLevelDifficulty difficulty = LevelDifficultyUtils::GetActiveLevelDifficulty();
  // In a super hard level two objects are active, difficultyLevelObj and superHardLevelObj. In a
  // medium or bonus level it is difficultyLevelObj alone. If two fields hold the same object, the
  // later line decides.
  if (normalLevelObj) normalLevelObj->SetActive(difficulty == EasyLevel);
  if (difficultyLevelObj) difficultyLevelObj->SetActive(difficulty != EasyLevel);
  if (hardLevelObj) hardLevelObj->SetActive(difficulty == HardLevel);
  if (superHardLevelObj) superHardLevelObj->SetActive(difficulty == SuperHardLevel);
}

void LevelDifficultyImageChanger::Describe(Description<LevelDifficultyImageChanger>& type) {
  type.Field("normalLevelSprite", &LevelDifficultyImageChanger::normalLevelSprite)
      .Field("hardLevelSprite", &LevelDifficultyImageChanger::hardLevelSprite)
      .Field("superHardLevelSprite", &LevelDifficultyImageChanger::superHardLevelSprite);
}

void LevelDifficultyImageChanger::Check() {
  const SpritePtr* const sprite = Choose(normalLevelSprite, hardLevelSprite, superHardLevelSprite);
  // Null stands for a medium or bonus level and leaves the image alone. It says nothing about the
  // sprite itself: a field left empty is still passed on to SetSprite.
  if (sprite) Object().Get<Image>()->SetSprite(*sprite);
}

void LevelDifficultyTextMeshOutlineChanger::Describe(Description<LevelDifficultyTextMeshOutlineChanger>& type) {
  using Self = LevelDifficultyTextMeshOutlineChanger;
  type.Field("outline", &Self::outline)
      .Field("normalLevelMaterial", &Self::normalLevelMaterial)
      .Field("hardLevelMaterial", &Self::hardLevelMaterial)
      .Field("superHardLevelMaterial", &Self::superHardLevelMaterial);
}

void LevelDifficultyTextMeshOutlineChanger::Check() {
  // This test comes before the choice, so one missing name switches the component off at every
  // difficulty, not just at its own.
  if (!outline || normalLevelMaterial.empty() || hardLevelMaterial.empty() || superHardLevelMaterial.empty()) return;
  const std::string* const style = Choose(normalLevelMaterial, hardLevelMaterial, superHardLevelMaterial);
  if (style) outline->SetStyle(*style);
}
