#pragma once

#include <utility>

#include "engine/time/Routine.h"
#include "game/board/core/kinds/ObstacleItemType.h"
#include "game/board/pieces/obstacles/PerMoveObstacleController.h"
#include "game/board/pieces/obstacles/clock/ClockDirection2.h"

class ClockObstacleView;

// The mallet's first blow breaks the blue case off, its second destroys the clock.
class ClockObstacleController final : public PerMoveObstacleController {
 public:
  // Whether a hand was hit, and the type that the clock would become.
  using Impact = std::pair<bool, ObstacleItemType>;

  static void Describe(Description<ClockObstacleController>& type);

  using PerMoveObstacleController::Animate;
  void Animate(Callback<> nearEnd, Callback<> startFall, Callback<> onComplete) override;
  // Once in a use.
  void PlayBluePartDestroy();
  void PlayDestroyParticles();

  // A quarter turn of the hands: three seconds later; now; once the board is idle.
  void RegisterMove() override;
  void SetClockDirection();
  Routine StartMoveTimer();

  // What a hit from that side, or by a booster, would make of it; None for nothing.
  ObstacleItemType OnNeighbourImpact(ClockDirection2 Direction) const;
  ObstacleItemType OnBoosterImpact() const;
  // Reports each hand's first hit, and always ends with {false, None}.
  void IsValidImpect(ClockDirection2 Direction, const Callback<Impact>& TypeToChange);
  static void RemoveThisObstacle(SquarePos Pos);

  void OnUseEnded() override;

  Ref<GameObject> forkObject;
  Ref<GameObject> spoonObject;
  TemplatePtr ClockParticleTemplate;
  TemplatePtr ClockBluePartTemplate;
  Ref<ClockObstacleView> _view;
  // The type that it began as.
  ObstacleItemType SelectedObstacleItemType = ObstacleItemType::None;

 private:
  bool IsSpoonImpected = false;
  bool IsForkImpected = false;
  bool IsBluePartDestroyed = false;
  bool IsDestroyCalled = false;
};
