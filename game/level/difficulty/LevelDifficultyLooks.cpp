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
REGISTER(LevelDifficultyOutlineColorChanger);
REGISTER(LevelDifficultyTextColorChanger);
REGISTER(LevelDifficultyTextMeshOutlineChanger);

namespace {

using enum CandyLevelDifficulty;

template <class T>
const T* Choose(const T& normal, const T& hard, const T& superHard) {
  const CandyLevelDifficulty difficulty = LevelDifficultyUtils::GetActiveLevelDifficulty();
  if (difficulty == EasyLevel) return &normal;
  if (difficulty == HardLevel) return &hard;
  return difficulty == SuperHardLevel ? &superHard : nullptr;
}

// The level scene loads its level a moment after it has started.
bool IsLevelKnown() {
  const MyCandyLevelMaster* const master = MyCandyLevelMaster::Instance;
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
  if (sprite) Object().Get<Image>()->SetSprite(*sprite);
}

void LevelDifficultyColors::Describe(Description<LevelDifficultyColors>& type) {
  type.Field("normalLevelColor", &LevelDifficultyColors::normalLevelColor)
      .Field("hardLevelColor", &LevelDifficultyColors::hardLevelColor)
      .Field("superHardLevelColor", &LevelDifficultyColors::superHardLevelColor);
}

const Color* LevelDifficultyColors::ActiveColor() const {
  return Choose(normalLevelColor, hardLevelColor, superHardLevelColor);
}

void LevelDifficultyOutlineColorChanger::Describe(Description<LevelDifficultyOutlineColorChanger>& type) {
  type.Base<LevelDifficultyColors>().Field("outline", &LevelDifficultyOutlineColorChanger::outline);
}

void LevelDifficultyOutlineColorChanger::Check() {
  if (const Color* const color = ActiveColor()) outline->SetOutlineColor(*color);
}

void LevelDifficultyTextColorChanger::Describe(Description<LevelDifficultyTextColorChanger>& type) {
  type.Base<LevelDifficultyColors>().Field("text", &LevelDifficultyTextColorChanger::text);
}

void LevelDifficultyTextColorChanger::Check() {
  if (const Color* const color = ActiveColor()) text->SetColor(*color);
}

void LevelDifficultyTextMeshOutlineChanger::Describe(Description<LevelDifficultyTextMeshOutlineChanger>& type) {
  using Self = LevelDifficultyTextMeshOutlineChanger;
  type.Field("outline", &Self::outline)
      .Field("normalLevelMaterial", &Self::normalLevelMaterial)
      .Field("hardLevelMaterial", &Self::hardLevelMaterial)
      .Field("superHardLevelMaterial", &Self::superHardLevelMaterial);
}

void LevelDifficultyTextMeshOutlineChanger::Check() {
  if (!outline || normalLevelMaterial.empty() || hardLevelMaterial.empty() || superHardLevelMaterial.empty()) return;
  const std::string* const style = Choose(normalLevelMaterial, hardLevelMaterial, superHardLevelMaterial);
  if (style) outline->SetStyle(*style);
}
