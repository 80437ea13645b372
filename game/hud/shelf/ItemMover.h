#pragma once

#include <memory>
#include <optional>
#include <vector>

#include "engine/math/Vec.h"
#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"
#include "engine/time/Ease.h"

class ClickAnimation;
class Particles;
class Template;
enum class RewardableItemEnum;

NAMED_ENUM(ItemToMove, Coin, Diamond, MagicBooster, InstaServe, CandyBooster, InstaCook, NoBurn, TwoXCoin,
           ExtraChanceCustomer, ExtraChanceTime, ExtraChanceThreeConstraint, BronzeCard, SilverCard, GoldCard, PinkCard,
           Dish1, Dish2, Dish3, Dish4, BadFood, InfiniteHeartTime, GrossaryFood1, GrossaryFood2, GrossaryFood3,
           GrossaryFood4, GrossaryFood5, Spoon, Flower, AutoServeBooster, CardCollectionPanel);

struct MoveTypeAndTransform {
  static void Describe(Description<MoveTypeAndTransform>& type);

  ItemToMove moveType{};
  Ref<GameObject> transformToMove;
};

struct MoveTypeAndClickAnimation {
  static void Describe(Description<MoveTypeAndClickAnimation>& type);

  ItemToMove moveType{};
  Ref<ClickAnimation> itemClickAnim;
};

// Lets coins fly over the main canvas. Positions are in the world. Only coins have icons: for other kinds, the
// functions that look for an icon return null, and MoveItem calls `onEnd` at once.
class ItemMover final : public Component {
 public:
  static inline Ref<ItemMover> instance;

  static void Describe(Description<ItemMover>& type);
  static ItemToMove RewardTypeToItemMove(RewardableItemEnum /*reward*/) { return ItemToMove::Coin; }
  // Returns a random point to the left or right of `position`, and a little lower.
  static Vec3 GetRandomPos(Vec3 position);
  // Returns the digits of a number from left to right. If the number is negative, so is each digit.
  static std::vector<int> DigitArr(int n);
  static void ResetItem(GameObject& item);

  void MoveItem(ItemToMove kind, Vec3 start, Vec3 target, Callback<> onEnd, float duration, float startScale,
                float endScale, Ease ease);
  void SpawnAndMoveStar(Vec3 target, Callback<> onEnd);
  // Does nothing, and doesn't call `onEnd`.
  void MultipleCoinCollectAnimation(int /*amount*/, const Callback<>& /*onEnd*/) {}

  GameObject* GetMovingItem(ItemToMove kind) const;
  // Returns the next coin, in turn, or null for other rewards.
  GameObject* GetRewardItem(RewardableItemEnum reward);
  std::optional<Vec3> GetItemMovePosition(ItemToMove kind) const;
  ClickAnimation* GetItemClickAnimation(ItemToMove kind) const;
  void PlayHitParticle(Vec3 position);
  void AddTrailPartilce(GameObject& parent, int sortingOrder) const;

  void IncreseAnimationCount() { ++totalAnimationPlaying; }
  void DecreseAnimationCount() { --totalAnimationPlaying; }
  bool IsGoldAnimationPlaying() const { return totalAnimationPlaying > 0; }

  void OnCreated() override;

 private:
  void Land(Ref<GameObject> item, const Callback<>& onEnd);

  std::vector<MoveTypeAndTransform> ItemAndPosition;
  std::vector<MoveTypeAndClickAnimation> ItemAndClickAnimation;
  Ref<Particles> hitParticle;
  std::vector<Ref<GameObject>> coins;
  size_t coinIndex = 0;
  std::shared_ptr<const Template> TrailParticale;
  Ref<GameObject> coinSpawnPosBase;
  std::vector<Ref<Particles>> splashParticale;
  size_t next = 0;
  float durationStarTOReach = 0.4f;
  float inbackDuration = 0.1f;
  float durationStarToScale = 0.4f;
  float spawnScale = 1.3f;
  float dealyAfterMoving = 0.25f;
  int totalAnimationPlaying = 0;
};
