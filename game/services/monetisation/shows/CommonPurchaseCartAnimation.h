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

// Where items of a kind fly when the cart leaves.
struct CartItemTarget {
  static void Describe(Description<CartItemTarget>& type);

  RewardableItemEnum moveType = RewardableItemEnum::None;
  Ref<GameObject> transformToMove;
};

// Bought items jump out of a cart onto their places, and fly away as it leaves. It grants nothing.
class CommonPurchaseCartAnimation final : public Component {
 public:
  static void Describe(Description<CommonPurchaseCartAnimation>& type);
  static float GetRandomValue(float min, float max);

  void OnStartAnimation(const std::vector<ItemAmountPair>& rewards, Callback<> whenOver);
  // Events of the enter and the exit clip.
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
  // The last one takes the kinds that are not listed.
  std::vector<CartItemTarget> itemJumpPositions;
  Ref<Animator> cartAnimator;
  std::string shopCartInAnimationID;
  std::string shopCartExitAnimationID;
  Callback<> actionToCallOnAnimationOver;
  std::vector<ItemAmountPair> toCollectRewards;
};

// Makes a cart below itself for each request. Field: cartAnimationsTemplate.
class CommonPurchaseCardAnimationGenerator final : public Component {
 public:
  static inline Ref<CommonPurchaseCardAnimationGenerator> Instance;

  static void Describe(Description<CommonPurchaseCardAnimationGenerator>& type);

  void OnPlayAnimations(const std::vector<ItemAmountPair>& rewards, Callback<> actionToCallOnAnimationOver);

  void OnCreated() override { Instance = this; }

 private:
  std::shared_ptr<const Template> cartAnimationsTemplate;
};
