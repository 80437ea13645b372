#pragma once

#include "game/board/core/kinds/ObstacleItemType.h"
#include "game/board/pieces/obstacles/BoardCandyObstacleItemView.h"

class LeafAndTeddyObstacleController;
class SortingGroup;

// The views of obstacles that need little more than the base classes. They differ mostly in their sounds.

// The view of an obstacle whose parts are sorted together.
class GroupedObstacleView : public AnimatedObstacleView {
 public:
  static void Describe(Description<GroupedObstacleView>& type);

  // Adds `order` to the order that the sorting group has in the template.
  void SetItemOrderLayer(int order) override;
  void OnUseEnded() override;

  Ref<SortingGroup> targetSortingGroup;

 private:
  int addedOrder = 0;
};

struct SimpleBoxObstacleView final : GroupedObstacleView {
  SimpleBoxObstacleView();
};

struct WoodenBoxObstacleView final : GroupedObstacleView {
  void ShowLayer() override;
};

struct LeafAndTeddyObstacleView final : GroupedObstacleView {
  static void Describe(Description<LeafAndTeddyObstacleView>& type);
  void SetObstacleItemType(ObstacleItemType type) override;
  void ShowLayer() override;

  Ref<LeafAndTeddyObstacleController> _Controller;
  // Visible under the last leaf, if there is a teddy on the square.
  Ref<GameObject> teddy;
};

struct CoinObstacleView final : BoardCandyObstacleItemView {
  CoinObstacleView();
};

struct CreamCandyObstacleView final : AnimatedObstacleView {
  CreamCandyObstacleView();
};

struct WaterMelonObstacleView final : AnimatedObstacleView {
  WaterMelonObstacleView();
};

struct IceLayerObstacleView final : AnimatedObstacleView {
  IceLayerObstacleView();
};

struct AkhrotObstacleView final : AnimatedObstacleView {};
struct MoneyBankObstacleView final : AnimatedObstacleView {};
struct TshirtObstacleView final : AnimatedObstacleView {};

// The view of an obstacle that makes the same sound with every layer.
struct WrappingObstacleView : AnimatedObstacleView {
  static void Describe(Description<WrappingObstacleView>& type);
  WrappingObstacleView() = default;
  WrappingObstacleView(Match3BoardSoundEnums click, Match3BoardSoundEnums breaking);
  void PlayBreakAudio() const { PlayDestroy1Audio(); }
};

struct IceObstacleLayerObstacleView final : WrappingObstacleView {
  IceObstacleLayerObstacleView();
};

struct RopeTrapObstacleView final : WrappingObstacleView {
  static void Describe(Description<RopeTrapObstacleView>& type);
  RopeTrapObstacleView();
  void ShowLayer() override;

  Ref<GameObject> CrossRope2Object;
};

struct HoneyBeeObstacleView final : AnimatedObstacleView {
  static void Describe(Description<HoneyBeeObstacleView>& type);
  HoneyBeeObstacleView();
  void ShowLayer() override;
  bool IdlesOutOfStep(ObstacleItemType type) const override { return type == ObstacleItemType::HoneyBee1; }

  // The parts that are visible when the hive is open.
  std::vector<Ref<GameObject>> beeParts;
};

class SunFlowerObstacleView final : public AnimatedObstacleView {
 public:
  static void Describe(Description<SunFlowerObstacleView>& type);

  // Adds ten times `order` to the sorting orders of all its sprites.
  void SetItemOrderLayer(int order) override;
  void PlayActionAudio() const;
  void OnUseEnded() override;

 private:
  bool IdlesOutOfStep(ObstacleItemType /*type*/) const override { return true; }

  int addedOrder = 0;
};
