#pragma once

#include <string>

#include "engine/draw/Sprite.h"
#include "engine/objects/Component.h"
#include "game/board/core/level/LevelDifficultyUtils.h"

class Text;

// Base class of components that change their object's look with the difficulty of the level, as soon as the level is
// known. In medium and bonus levels most of them leave the look as the template sets it.
class LevelDifficultyLook : public Component {
 public:
  virtual void Check() = 0;
  void OnStart() override { CheckWhenReady(); }

 protected:
  // Returns the value for the level's difficulty, or null for a medium or bonus level.
  template <class T>
  static const T* Choose(const T& normal, const T& hard, const T& superHard) {
    const CandyLevelDifficulty difficulty = LevelDifficultyUtils::GetActiveLevelDifficulty();
    if (difficulty == CandyLevelDifficulty::EasyLevel) return &normal;
    if (difficulty == CandyLevelDifficulty::HardLevel) return &hard;
    return difficulty == CandyLevelDifficulty::SuperHardLevel ? &superHard : nullptr;
  }

  void CheckWhenReady();

 private:
  Routine WaitForLevel();
};

// Shows the object for the level's difficulty and hides the others. Each field may be empty. `difficultyLevelObj` is
// shown in every level that isn't easy.
class LevelDifficultySceneObjectEnabler final : public LevelDifficultyLook {
 public:
  static void Describe(Description<LevelDifficultySceneObjectEnabler>& type);
  void Check() override;

 private:
  Ref<GameObject> normalLevelObj;
  Ref<GameObject> difficultyLevelObj;
  Ref<GameObject> hardLevelObj;
  Ref<GameObject> superHardLevelObj;
};

// Changes the image on the same object. Checks the difficulty again whenever the object is enabled.
class LevelDifficultyImageChanger final : public LevelDifficultyLook {
 public:
  static void Describe(Description<LevelDifficultyImageChanger>& type);
  void Check() override;
  void OnEnabled() override { CheckWhenReady(); }

 private:
  SpritePtr normalLevelSprite;
  SpritePtr hardLevelSprite;
  SpritePtr superHardLevelSprite;
};

// Changes the style of a text. The fields called "material" are names of text styles in the theme. If one is missing,
// nothing changes.
class LevelDifficultyTextMeshOutlineChanger final : public LevelDifficultyLook {
 public:
  static void Describe(Description<LevelDifficultyTextMeshOutlineChanger>& type);
  void Check() override;

 private:
  Ref<Text> outline;
  std::string normalLevelMaterial;
  std::string hardLevelMaterial;
  std::string superHardLevelMaterial;
};
