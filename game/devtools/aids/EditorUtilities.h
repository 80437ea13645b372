#pragma once

#include <string>

#include "engine/objects/Component.h"

class UnlimitedTypeManager;

// Logs each shown picture that comes from an atlas, with its page.
class AtlasCheckerTool final : public Component {
 public:
  static void Describe(Description<AtlasCheckerTool>& type);

  // The three checks write the packed sprites that are in use to the log.
  void IsAtlasUsedInSceneForUI();
  void IsAtlasUsedInSceneForSpriteRenderers();
  void IsAtlasUsedInChildForImage();
};

// Makes one more copy of a template whenever it is enabled. The developers' screens come into the game this way, so
// that no player's scene has to build them.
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

// Tops up the wallet and the passes; in the development build only.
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
