#pragma once

#include <string>

#include "engine/draw/Sprite.h"
#include "engine/objects/Component.h"
#include "game/board/core/level/LevelDifficultyUtils.h"

class Text;

// Gives a widget the look of the level's difficulty, as soon as the level is known. All but the enabler leave medium
// and bonus levels as they are authored.
class LevelDifficultyLook : public Component {
 public:
  virtual void Check() = 0;
  void OnStart() override { CheckWhenReady(); }

 protected:
  // None for a medium or a bonus level.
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

// Each of its objects is optional. `difficultyLevelObj` shows for all that is not easy.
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

// For the image beside it; looks again whenever it is enabled.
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

// The materials are text styles of the theme; it needs all three.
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
