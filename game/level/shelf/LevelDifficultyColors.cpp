/*
 * Colours texts by level difficulty. The base class holds one colour for each of three looks and
 * lets Choose() pick among them. The two derived classes differ only in where Check() puts the
 * result: on the outline or on the text itself.
 */
#include "game/level/shelf/LevelDifficultyColors.h"

#include "engine/ui/Text.h"

REGISTER(LevelDifficultyOutlineColorChanger);
REGISTER(LevelDifficultyTextColorChanger);

void LevelDifficultyColors::Describe(Description<LevelDifficultyColors>& type) {
  type.Field("normalLevelColor", &LevelDifficultyColors::normalLevelColor)
      .Field("hardLevelColor", &LevelDifficultyColors::hardLevelColor)
      .Field("superHardLevelColor", &LevelDifficultyColors::superHardLevelColor);
}

const Color* LevelDifficultyColors::ActiveColor() const {
  return Choose(normalLevelColor, hardLevelColor, superHardLevelColor);
}

void LevelDifficultyOutlineColorChanger::Describe(Description<LevelDifficultyOutlineColorChanger>& type) {
  // Base() adds the three colours of the base class, so that they can be set for this component
  // too.
  type.Base<LevelDifficultyColors>().Field("outline", &LevelDifficultyOutlineColorChanger::outline);
}

void LevelDifficultyOutlineColorChanger::Check() {
  // A null colour leaves the outline untouched, so the one from the template stays.
  if (const Color* const color = ActiveColor()) outline->SetOutlineColor(*color);
}

void LevelDifficultyTextColorChanger::Describe(Description<LevelDifficultyTextColorChanger>& type) {
  type.Base<LevelDifficultyColors>().Field("text", &LevelDifficultyTextColorChanger::text);
}

void LevelDifficultyTextColorChanger::Check() {
  if (const Color* const color = ActiveColor()) text->SetColor(*color);
}
