#include "game/devtools/aids/EditorUtilities.h"

#include "engine/device/System.h"
#include "engine/draw/SpriteView.h"
#include "engine/draw/Texture.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Log.h"
#include "engine/objects/Scenes.h"
#include "engine/ui/Image.h"
#include "game/core/globals/GlobalVariable.h"
#include "game/core/items/BoosterKinds.h"
#include "game/core/wallet/DataStoreManager.h"
#include "game/hud/unlocks/UnlimitedTypeManager.h"
#include "game/liveops/passes/SeasonPassController.h"

REGISTER(AtlasCheckerTool);
REGISTER(LocalPrefabGeneratorToAssetBundle);
REGISTER(Test);

namespace {

template <class View>
void LogPackedSprites(const std::vector<View*>& views) {
  for (const View* const view : views) {
    const SpritePtr& sprite = view->GetSprite();
    if (!sprite || !sprite->texture || sprite->name.empty()) continue;
    // Textures have no names, so log the size and the address to tell them apart.
    const Texture& page = *sprite->texture;
    Log::Error("atlas ", page.Width(), "x", page.Height(), " at ", std::uintptr_t(&page), " ===> ", sprite->name);
  }
}

void AddPassKey(SeasonPassType pass) {
  if (!System::IsDevelopmentBuild()) return;
  GlobalVariable::IsSeasonPassKeyCollectedFromLevel = true;
  SeasonPassController::SetSeasonPassCollectedKeyCount(pass,
                                                       SeasonPassController::GetSeasonPassCollectedKeyCount(pass) + 1);
}

}  // namespace

void AtlasCheckerTool::Describe(Description<AtlasCheckerTool>& type) {
  type.Call("IsAtlasUsedInSceneForUI", &AtlasCheckerTool::IsAtlasUsedInSceneForUI)
      .Call("IsAtlasUsedInSceneForSpriteRenderers", &AtlasCheckerTool::IsAtlasUsedInSceneForSpriteRenderers)
      .Call("IsAtlasUsedInChildForImage", &AtlasCheckerTool::IsAtlasUsedInChildForImage);
}

void AtlasCheckerTool::IsAtlasUsedInSceneForUI() { LogPackedSprites(Scenes::FindAll<Image>()); }

void AtlasCheckerTool::IsAtlasUsedInSceneForSpriteRenderers() { LogPackedSprites(Scenes::FindAll<SpriteView>()); }

void AtlasCheckerTool::IsAtlasUsedInChildForImage() { LogPackedSprites(Object().GetBelow<Image>()); }

void LocalPrefabGeneratorToAssetBundle::Describe(Description<LocalPrefabGeneratorToAssetBundle>& type) {
  using Generator = LocalPrefabGeneratorToAssetBundle;
  type.Field("ResourcePath", &Generator::ResourcePath)
      .Field("FileName", &Generator::FileName)
      .Field("Parent", &Generator::Parent);
}

void LocalPrefabGeneratorToAssetBundle::GeneratePrefab() {
  GameObject::Spawn(Concat(ResourcePath, "/", FileName), Parent);
}

void Test::Describe(Description<Test>& type) {
  type.Inject(&Test::unlimitedTypeManager)
      .Call("AddBoosters", &Test::AddBoosters)
      .Call("AddUnlimitedTypes", &Test::AddUnlimitedTypes)
      .Call("AddStar", &Test::AddStar)
      .Call("IncreaseCafePassScore", &Test::IncreaseCafePassScore)
      .Call("IncreaseCoinPassScore", &Test::IncreaseCoinPassScore)
      .Call("IncreaseOtherPassScore", &Test::IncreaseOtherPassScore);
}

void Test::AddBoosters() {
  constexpr int kCoins = 50000;
  constexpr int kOfEachTool = 300;
  if (!System::IsDevelopmentBuild()) return;
  DataStoreManager::SetAmount(ScoreTypeEnum::Coin, kCoins);
  for (const BoosterKind& booster : BoosterKinds::All()) {
    if (booster.isTool) DataStoreManager::SetAmount(booster.type, kOfEachTool);
  }
}

void Test::AddUnlimitedTypes() {
  constexpr int kSeconds = 600;
  constexpr int kReason = 10001;
  if (System::IsDevelopmentBuild()) unlimitedTypeManager->Activate(UnlimitedTypeEnum::Life, kSeconds, kReason, 0);
}

void Test::AddStar() {
  constexpr int kStars = 200;
  if (System::IsDevelopmentBuild()) DataStoreManager::SetAmount(ScoreTypeEnum::Star, kStars);
}

void Test::IncreaseCafePassScore() { AddPassKey(SeasonPassType::Cafe); }

void Test::IncreaseCoinPassScore() { AddPassKey(SeasonPassType::Coin); }

void Test::IncreaseOtherPassScore() { AddPassKey(SeasonPassType::Other); }
