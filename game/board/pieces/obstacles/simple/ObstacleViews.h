#pragma once

#include "game/board/core/kinds/ObstacleItemType.h"
#include "game/board/pieces/obstacles/BoardCandyObstacleItemView.h"

class LeafAndTeddyObstacleController;
class SortingGroup;

// The views of the kinds that need nothing beyond the obstacle frame. They differ mostly in their sounds.

// An obstacle whose parts sort as one.
class GroupedObstacleView : public AnimatedObstacleView {
 public:
  static void Describe(Description<GroupedObstacleView>& type);

  // On top of the group's order in the template.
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
  // Peeps out from under the last leaf when that hides one.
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

// Every layer breaks with the same sound.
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

  // What shows once the hive is open.
  std::vector<Ref<GameObject>> beeParts;
};

class SunFlowerObstacleView final : public AnimatedObstacleView {
 public:
  static void Describe(Description<SunFlowerObstacleView>& type);

  // All its sprites rise together, by ten for each step.
  void SetItemOrderLayer(int order) override;
  void PlayActionAudio() const;
  void OnUseEnded() override;

 private:
  bool IdlesOutOfStep(ObstacleItemType /*type*/) const override { return true; }

  int addedOrder = 0;
};
