#pragma once

#include <string>

#include "engine/objects/Component.h"

class UnlimitedTypeManager;

// Writes to the log which sprites are in use, and from which texture atlas each one comes.
class AtlasCheckerTool final : public Component {
 public:
  static void Describe(Description<AtlasCheckerTool>& type);

  // The first function checks the pictures of the interface, the second all other sprites of the scene, and the third
  // only the pictures below this object.
  void IsAtlasUsedInSceneForUI();
  void IsAtlasUsedInSceneForSpriteRenderers();
  void IsAtlasUsedInChildForImage();
};

// Creates another copy of a template each time it is enabled. The template "devtools/only" adds the developers' screens
// in this way. There, this component is only enabled in the development build, so players' devices never create those
// screens.
class LocalPrefabGeneratorToAssetBundle final : public Component {
 public:
  static void Describe(Description<LocalPrefabGeneratorToAssetBundle>& type);

  void GeneratePrefab();

  void OnEnabled() override { GeneratePrefab(); }

 private:
  std::string ResourcePath;
  std::string FileName;
  Ref<GameObject> Parent;
};

// Adds coins, boosters, stars, endless lives and keys for the passes. Works only in the development build.
class Test final : public Component {
 public:
  static void Describe(Description<Test>& type);

  void AddBoosters();
  void AddUnlimitedTypes();
  void AddStar();
  void IncreaseCafePassScore();
  void IncreaseCoinPassScore();
  void IncreaseOtherPassScore();

 private:
  Ref<UnlimitedTypeManager> unlimitedTypeManager;
};
