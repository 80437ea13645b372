#pragma once

#include "engine/math/Color.h"
#include "game/level/difficulty/LevelDifficultyLooks.h"

class Text;

// Base class of components that colour a text by the difficulty of the level.
class LevelDifficultyColors : public LevelDifficultyLook {
 public:
  static void Describe(Description<LevelDifficultyColors>& type);

 protected:
  // Null if the text keeps the colour that its template sets.
  const Color* ActiveColor() const;

 private:
  Color normalLevelColor;
  Color hardLevelColor;
  Color superHardLevelColor;
};

// Sets the outline colour of a text to that of the difficulty.
class LevelDifficultyOutlineColorChanger final : public LevelDifficultyColors {
 public:
  static void Describe(Description<LevelDifficultyOutlineColorChanger>& type);
  void Check() override;

 private:
  Ref<Text> outline;
};

// Sets the colour of a text to that of the difficulty.
class LevelDifficultyTextColorChanger final : public LevelDifficultyColors {
 public:
  static void Describe(Description<LevelDifficultyTextColorChanger>& type);
  void Check() override;

 private:
  Ref<Text> text;
};
