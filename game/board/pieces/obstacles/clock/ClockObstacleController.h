#pragma once

#include <utility>

#include "engine/time/Routine.h"
#include "game/board/core/kinds/ObstacleItemType.h"
#include "game/board/pieces/obstacles/PerMoveObstacleController.h"
#include "game/board/pieces/obstacles/clock/ClockDirection2.h"

class ClockObstacleView;

// A clock. The first hit of the mallet breaks its blue case, the second one destroys the clock.
class ClockObstacleController final : public PerMoveObstacleController {
 public:
  // Whether one of the hands was hit, and the type that the clock would then get.
  using Impact = std::pair<bool, ObstacleItemType>;

  static void Describe(Description<ClockObstacleController>& type);

  using PerMoveObstacleController::Animate;
  void Animate(Callback<> nearEnd, Callback<> startFall, Callback<> onComplete) override;
  // Plays the particles of the breaking case, but only once for each clock.
  void PlayBluePartDestroy();
  void PlayDestroyParticles();

  // These three turn the hands by a quarter. RegisterMove does it after three seconds, SetClockDirection now, and
  // StartMoveTimer when the board is idle.
  void RegisterMove() override;
  void SetClockDirection();
  Routine StartMoveTimer();

  // These two return the type that the clock would get after a hit from this side, or by a booster. They return None if
  // nothing would change.
  ObstacleItemType OnNeighbourImpact(ClockDirection2 Direction) const;
  ObstacleItemType OnBoosterImpact() const;
  // Calls `TypeToChange` for each hand that points to this side, but only once for each hand. At the end always calls
  // it with {false, None}.
  void IsValidImpect(ClockDirection2 Direction, const Callback<Impact>& TypeToChange);
  static void RemoveThisObstacle(SquarePos Pos);

  void OnUseEnded() override;

  Ref<GameObject> forkObject;
  Ref<GameObject> spoonObject;
  TemplatePtr ClockParticleTemplate;
  TemplatePtr ClockBluePartTemplate;
  Ref<ClockObstacleView> _view;
  // The type that the clock had at first.
  ObstacleItemType SelectedObstacleItemType = ObstacleItemType::None;

 private:
  bool IsSpoonImpected = false;
  bool IsForkImpected = false;
  bool IsBluePartDestroyed = false;
  bool IsDestroyCalled = false;
};
