#pragma once

#include "game/board/pieces/obstacles/BoardCandyObstacleItemController.h"

// The controllers of obstacles that have no rules of their own. They only add effects to hits, and reactions to
// touches.

// Plays particles at every hit, and an animation with a sound when the obstacle is touched. New kinds can use this
// class directly. The older kinds derive from it, because their templates have other names for `particleTemplate`.
class SheddingObstacleController : public BoardCandyObstacleItemController {
 public:
  static void Describe(Description<SheddingObstacleController>& type);
  using BoardCandyObstacleItemController::Animate;
  void Animate(Callback<> nearEnd, Callback<> startFall, Callback<> onComplete) override;
  void OnMouseDown() override;

 protected:
  TemplatePtr particleTemplate;
};

struct SimpleBoxObstacleController final : SheddingObstacleController {
  static void Describe(Description<SimpleBoxObstacleController>& type);
};

struct WaterMelonObstacleController final : SheddingObstacleController {
  static void Describe(Description<WaterMelonObstacleController>& type);
};

struct WoodenBoxObstacleController final : SheddingObstacleController {
  static void Describe(Description<WoodenBoxObstacleController>& type);
};

struct RopeTrapObstacleController final : SheddingObstacleController {
  static void Describe(Description<RopeTrapObstacleController>& type);
  void OnMouseDown() override { AnimateClick(); }
};

// The ice cube around a piece.
struct IceObstacleLayerObstacleController final : SheddingObstacleController {
  static void Describe(Description<IceObstacleLayerObstacleController>& type);
  void Animate(Callback<> nearEnd, Callback<> startFall, Callback<> onComplete) override;
  void OnMouseDown() override;
  void PrintCurrentObstacleType() const;
};

struct MoneyBankObstacleController final : SheddingObstacleController {
  static void Describe(Description<MoneyBankObstacleController>& type);
  void Animate(Callback<> nearEnd, Callback<> startFall, Callback<> onComplete) override;
};

struct TshirtObstacleController final : BoardCandyObstacleItemController {
  static void Describe(Description<TshirtObstacleController>& type);
  void Animate(Callback<> nearEnd, Callback<> startFall, Callback<> onComplete) override;
  void OnMouseDown() override;
  bool PassesTapsOn() const override;
  void OnTapParticle() override { PlayParticle(TshirtParticleTemplate, StateName("Tap")); }

  TemplatePtr TshirtParticleTemplate;
};

struct CreamCandyObstacleController final : BoardCandyObstacleItemController {
  static void Describe(Description<CreamCandyObstacleController>& type);
  void Animate(Callback<> nearEnd, Callback<> startFall, Callback<> onComplete) override;
  void OnMouseDown() override { AnimateClick(); }

  TemplatePtr CreamParticleTemplate;
};

struct CoinObstacleController final : BoardCandyObstacleItemController {
  static void Describe(Description<CoinObstacleController>& type);
  void Animate(Callback<> nearEnd, Callback<> startFall, Callback<> onComplete) override;
  bool PassesTapsOn() const override { return false; }

  TemplatePtr CoinParticleTemplate;
};

struct HoneyBeeObstacleController final : BoardCandyObstacleItemController {
  void Animate(Callback<> nearEnd, Callback<> startFall, Callback<> onComplete) override;
  // Plays how an explosion pushes the bee to the left or right. `diffPos` decides the side. If it leads up or down, the
  // bee is pushed away from the rocket's column.
  void AnimateRocketShake(SquarePos self, SquarePos RocketBasePosition, SquarePos diffPos);
};

// The walnut.
struct AkhrotObstacleController final : BoardCandyObstacleItemController {
  static void Describe(Description<AkhrotObstacleController>& type);
  void AnimateDestroy(SquarePos squarePosition) override;
  void AnimateDecrease(SquarePos squarePosition) override;
  void OnMouseDown() override;
  bool PassesTapsOn() const override { return false; }

  TemplatePtr breakParticale;
  bool blastFirstAnimation = false;
};

// The ice on the floor. It is not in the square's container: MyChocoKulfiManager owns it and applies the hits.
struct IceLayerObstacleController final : BoardCandyObstacleItemController {
  static void Describe(Description<IceLayerObstacleController>& type);
  void AnimateDestroy(SquarePos squarePosition) override;
  void Animate(Callback<> nearEnd, Callback<> startFall, Callback<> onComplete) override;

  TemplatePtr iceParticleTemplate;
};
