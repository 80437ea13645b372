#pragma once

#include <memory>
#include <variant>
#include <vector>

#include "engine/draw/Sprite.h"
#include "engine/objects/Ordered.h"
#include "game/board/core/animation/BaseAnimationComponent.h"
#include "game/board/core/kinds/DropItemType.h"

class CandySpawnPatternModel;
class Match3SoundComponent;
class SpriteView;
class Template;
enum class ObstacleItemType;

// Turns the events in the clips of a generator's thumbnail into callbacks.
class CandySpawnGenerateThumb final : public BaseAnimationComponent {
 public:
  static void Describe(Description<CandySpawnGenerateThumb>& type);

  void RegisterStartFallEvent(Callback<> action) { startFallEvent = std::move(action); }
  void OnStartFall() { Relay(startFallEvent); }
  void ClearAnimationActions() override;

  Ref<SpriteView> picture;

 private:
  Callback<> startFallEvent;
};

// Shows thumbnails of the first three special kinds that a generator can make: power-ups, boomerangs, pieces that must
// leave the board at an exit, and some obstacles. When the generator makes one of them, its thumbnail drops out and a
// new one grows.
class GameSpawnGeneratView final : public Component {
 public:
  using Slots = std::vector<Ref<GameObject>>;

  static void Describe(Description<GameSpawnGeneratView>& type);
  static bool IsAllowedDropType(DropItemType type);
  static bool IsAllowedObstacleType(ObstacleItemType type);

  using Kind = std::variant<DropItemType, ObstacleItemType>;
  void SetItemPattern(const CandySpawnPatternModel& spawnItemPatternModel);
  bool HasThumbnail(Kind kind) const { return thumbnails.contains(kind); }
  // Call this only if HasThumbnail(kind) is true.
  void AnimateSpawn(Kind kind);

  Slots oneItemSpawnLayoutPlaceholders;
  Slots twoItemSpawnLayoutPlaceholders;
  Slots threeItemSpawnLayoutPlaceholders;
  // The generator's housing. `housings` holds its pictures with one, two and three windows.
  Ref<SpriteView> housing;
  std::vector<SpritePtr> housings;
  std::shared_ptr<const Template> thumbnailTemplate;
  Ref<Match3SoundComponent> actionAudio;

 private:
  CandySpawnGenerateThumb& MakeThumbnail(Kind kind, GameObject& slot, int order);

  OrderedMap<Kind, Ref<GameObject>> thumbnails;
};
