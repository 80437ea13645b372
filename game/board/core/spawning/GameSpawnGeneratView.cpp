/*
 * Turns a spawn pattern into at most three thumbnails and animates the one whose kind is being
 * made. SetItemPattern collects the kinds, picks the layout for their number and enters each
 * thumbnail in the map that HasThumbnail and AnimateSpawn look it up in. Thumbnails come from the
 * object pool and go back to it, both when the pattern changes and when a falling copy has
 * finished.
 */
#include "game/board/core/spawning/GameSpawnGeneratView.h"

#include <algorithm>

#include "engine/draw/SpriteView.h"
#include "engine/motion/Animator.h"
#include "engine/objects/Template.h"
#include "game/board/core/kinds/CandyDropItemTypeExtensions.h"
#include "game/board/core/moves/Match3LimitsDataManager.h"
#include "game/board/core/sound/Match3SoundComponent.h"
#include "game/board/core/spawning/Match3SpawnGeneratHandler.h"
#include "game/board/core/squares/CandySpawnPatternModel.h"
#include "game/board/pieces/drops/DropCandyItemManager.h"
#include "game/board/pieces/obstacles/ObstacleFamilies.h"
#include "game/board/powerups/Match3BoardItemSpriteHandler.h"
#include "game/core/helpers/SortingLayerUtils.h"
#include "game/core/pool/GarbageBoy.h"

REGISTER(CandySpawnGenerateThumb);
REGISTER(GameSpawnGeneratView);

namespace {

using View = GameSpawnGeneratView;

constexpr int kMaxThumbnails = 3;
constexpr int kOrderStep = 5;
constexpr int kFlyingOrder = 100;

// Returns the special kinds that the generator can make, pieces before obstacles. If its pattern is empty, these are
// the kinds that the level limits.
OrderedSet<View::Kind> KindsOf(const CandySpawnPatternModel& pattern) {
  OrderedSet<View::Kind> kinds;
  const auto limits = Match3LimitsDataManager::Instance;
  // The limits are consulted only for a generator with an empty list and immediate spawning. Any
  // listed item, even a plain candy, switches this off.
  if (limits && pattern.patternItems.empty() && pattern.isImmediateSpawnAvailable && pattern.isGenerator) {
    for (const DropItemType type : limits->GetAllLimitDropType()) {
      if (View::IsAllowedDropType(type)) kinds.insert(type);
    }
    for (const ObstacleItemType type : limits->GetAllLimitObstacleItemType()) {
      if (View::IsAllowedObstacleType(type)) kinds.insert(type);
    }
  }
  // Two passes over the same list put the pieces first. With an allowed obstacle listed before a
  // power-up, the power-up still gets the first slot. A kind that is listed twice gets one
  // thumbnail.
  for (const CandySpawnPatternItem& item : pattern.patternItems) {
    if (Match3SpawnGeneratHandler::IsGeneratorType(item.dropItemType)) kinds.insert(item.dropItemType);
  }
  for (const CandySpawnPatternItem& item : pattern.patternItems) {
    if (Match3SpawnGeneratHandler::IsGeneratorType(item.obstacleItemType)) kinds.insert(item.obstacleItemType);
  }
  return kinds;
}

}  // namespace

void CandySpawnGenerateThumb::Describe(Description<CandySpawnGenerateThumb>& type) {
  type.Base<BaseAnimationComponent>()
      .Field("picture", &CandySpawnGenerateThumb::picture)
      .Call("OnStartFall", &CandySpawnGenerateThumb::OnStartFall);
}

void CandySpawnGenerateThumb::ClearAnimationActions() {
  BaseAnimationComponent::ClearAnimationActions();
  // The base class can't know this callback. If it stayed, a later OnStartFall would still run the
  // old action.
  startFallEvent = nullptr;
}

void View::Describe(Description<View>& type) {
  type.Field("oneItemSpawnLayoutPlaceholders", &View::oneItemSpawnLayoutPlaceholders)
      .Field("twoItemSpawnLayoutPlaceholders", &View::twoItemSpawnLayoutPlaceholders)
      .Field("threeItemSpawnLayoutPlaceholders", &View::threeItemSpawnLayoutPlaceholders)
      .Field("housing", &View::housing)
      .Field("housings", &View::housings)
      .Field("thumbnailTemplate", &View::thumbnailTemplate)
      .Field("actionAudio", &View::actionAudio);
}

bool View::IsAllowedDropType(DropItemType type) {
  using namespace CandyDropItemTypeExtensions;
  // The exclusion of FourSideRocket belongs to the power-up test alone; the other two tests apply
  // to every type.
  return (IsPowerUp(type) && type != DropItemType::FourSideRocket) || CheckBoomerangAt(type) ||
         DropCandyItemManager::LeavesAtExit(type);
}

bool View::IsAllowedObstacleType(ObstacleItemType type) {
  return ObstacleFamilies::Has(type, ObstacleFamilies::ShownOnSpawner);
}

void View::SetItemPattern(const CandySpawnPatternModel& spawnItemPatternModel) {
  // The map is emptied before the old thumbnails are despawned, so it holds only thumbnails of the
  // new pattern afterwards.
  for (const auto& [kind, thumbnail] : std::exchange(thumbnails, {})) GarbageBoy::DespawnThis(thumbnail);
  const OrderedSet<Kind> kinds = KindsOf(spawnItemPatternModel);
  const int count = std::min(int(kinds.size()), kMaxThumbnails);
  const Slots& slots = count == 1   ? oneItemSpawnLayoutPlaceholders
                       : count == 2 ? twoItemSpawnLayoutPlaceholders
                                    : threeItemSpawnLayoutPlaceholders;
  // The number of slots selects the picture: the layout with two slots takes housings[1]. Each
  // layout therefore needs at least one slot, and `housings` a picture for its size.
  housing->SetSprite(housings.at(slots.size() - 1));
  for (int i = 0; i < count; ++i) {
    // The thumbnails are raised by 5, 10 and 15 sorting orders, while a falling copy is raised by
    // 100 and so is drawn above its neighbours.
    thumbnails[kinds[i]] = &MakeThumbnail(kinds[i], *slots.at(i), (i + 1) * kOrderStep).Object();
  }
}

CandySpawnGenerateThumb& View::MakeThumbnail(Kind kind, GameObject& slot, int order) {
  // The slot becomes the parent. AnimateSpawn relies on this when it asks a thumbnail for its
  // parent to place the copy.
  const Ref<GameObject> object = GarbageBoy::SpawnThis(thumbnailTemplate, slot.Position(), 0, &slot);
  CandySpawnGenerateThumb& thumbnail = *Ref<CandySpawnGenerateThumb>(object->Get<CandySpawnGenerateThumb>());
  const Match3BoardItemSpriteHandler& pictures = *Match3BoardItemSpriteHandler::Instance;
  // `drop` is null if the kind holds an obstacle, so the std::get below is reached only when it
  // can't throw.
  const auto* const drop = std::get_if<DropItemType>(&kind);
  thumbnail.picture->SetSprite(drop ? pictures.GetDropCandyItemSprite(*drop)
                                    : pictures.GetBoardCandyObstacleItemSprite(std::get<ObstacleItemType>(kind)));
  SortingLayerUtils::IncreaseAllSortingOrders(*object, order);
  return thumbnail;
}

void View::AnimateSpawn(Kind kind) {
  const Ref<GameObject> thumbnail = thumbnails[kind];
  // The real thumbnail is only hidden and stays in the map, so HasThumbnail remains true while the
  // copy falls. The copy is never entered in the map.
  thumbnail->SetActive(false);
  CandySpawnGenerateThumb& flying = MakeThumbnail(kind, *thumbnail->Parent(), kFlyingOrder);
  flying.Object().Get<Animator>()->Play("GeneratorDropFall_A1");
  // When the fall ends, the copy goes back to the pool and the hidden thumbnail returns with its
  // growing clip.
  flying.RegisterAnimationCompleteAction({thumbnail, [thumbnail, copy = Lease<GameObject>(&flying.Object())] {
                                            GarbageBoy::DespawnThis(copy);
                                            thumbnail->SetActive(true);
                                            thumbnail->Get<Animator>()->Play("GeneratorDropBorn_A1");
                                          }});
  actionAudio->PlaySound();
}
