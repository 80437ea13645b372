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

// Relays the events of a thumbnail's clips.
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

// Shows the first three special kinds that a generator makes. When it makes one, that thumbnail drops out and grows
// back.
class GameSpawnGeneratView final : public Component {
 public:
  using Slots = std::vector<Ref<GameObject>>;

  static void Describe(Description<GameSpawnGeneratView>& type);
  static bool IsAllowedDropType(DropItemType type);
  static bool IsAllowedObstacleType(ObstacleItemType type);

  using Kind = std::variant<DropItemType, ObstacleItemType>;
  void SetItemPattern(const CandySpawnPatternModel& spawnItemPatternModel);
  bool HasThumbnail(Kind kind) const { return thumbnails.contains(kind); }
  // The view must have a thumbnail of this kind.
  void AnimateSpawn(Kind kind);

  Slots oneItemSpawnLayoutPlaceholders;
  Slots twoItemSpawnLayoutPlaceholders;
  Slots threeItemSpawnLayoutPlaceholders;
  // The housing, and its pictures with one, two and three windows.
  Ref<SpriteView> housing;
  std::vector<SpritePtr> housings;
  std::shared_ptr<const Template> thumbnailTemplate;
  Ref<Match3SoundComponent> actionAudio;

 private:
  CandySpawnGenerateThumb& MakeThumbnail(Kind kind, GameObject& slot, int order);

  OrderedMap<Kind, Ref<GameObject>> thumbnails;
};
