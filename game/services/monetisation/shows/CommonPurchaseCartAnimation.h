#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/math/Vec.h"
#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"
#include "engine/time/Routine.h"
#include "game/core/items/RewardableItemEnum.h"
#include "game/shell/helpers/ItemAmountPair.h"

class Animator;
class BundlePackItems;
class GameObject;
class Group;
class Template;

// Where items of one kind fly to when the cart leaves.
struct CartItemTarget {
  static void Describe(Description<CartItemTarget>& type);

  RewardableItemEnum moveType = RewardableItemEnum::None;
  Ref<GameObject> transformToMove;
};

// Shows items that were bought: they jump out of a cart onto their places, and fly away when it leaves. This is only
// the show. It pays nothing.
class CommonPurchaseCartAnimation final : public Component {
 public:
  static void Describe(Description<CommonPurchaseCartAnimation>& type);
  static float GetRandomValue(float min, float max);

  void OnStartAnimation(const std::vector<ItemAmountPair>& rewards, Callback<> whenOver);
  // These two are called by the clips in which the cart arrives and leaves.
  void OnPlayAnimation();
  void OnAnimationOver();

 private:
  Routine PlayItems();
  Vec3 TargetOf(size_t item) const;
  void FadeText(size_t item, float from, float to, float seconds);

  Ref<GameObject> mainParent;
  std::vector<Ref<BundlePackItems>> rewardUIs;
  std::vector<Ref<Group>> textAlphaAnimationTargets;
  std::vector<Ref<GameObject>> Items;
  std::vector<Ref<GameObject>> ItemParticales;
  std::vector<Ref<GameObject>> points;
  // The last entry is also the target of items that have no entry of their own.
  std::vector<CartItemTarget> itemJumpPositions;
  Ref<Animator> cartAnimator;
  std::string shopCartInAnimationID;
  std::string shopCartExitAnimationID;
  Callback<> actionToCallOnAnimationOver;
  std::vector<ItemAmountPair> toCollectRewards;
};

// Creates a new cart below this object each time that items are to be shown. Field: cartAnimationsTemplate.
class CommonPurchaseCardAnimationGenerator final : public Component {
 public:
  static inline Ref<CommonPurchaseCardAnimationGenerator> Instance;

  static void Describe(Description<CommonPurchaseCardAnimationGenerator>& type);

  void OnPlayAnimations(const std::vector<ItemAmountPair>& rewards, Callback<> actionToCallOnAnimationOver);

  void OnCreated() override { Instance = this; }

 private:
  std::shared_ptr<const Template> cartAnimationsTemplate;
};
