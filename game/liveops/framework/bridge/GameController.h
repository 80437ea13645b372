#pragma once

#include "engine/objects/Component.h"
#include "game/ports/BoardEventsPort.h"

// A component of the level scene. Measures for how long the player could make moves, and reports players who seem to be
// stuck.
class GameController final : public Component {
 public:
  static inline Ref<GameController> instance;

  void IncreaseWrongSwipeCount() { ++wrongSwipCount; }
  void ResetWrongSwipeCount() { wrongSwipCount = 0; }
  void SetStuckReasonString(GameStuckReasons stuckReason) { StuckReason = stuckReason; }
  // Sends the report if the board has refused at least kSwipesOfStuckPlayer swipes in a row.
  void FireEvent();

  void OnCreated() override;
  void OnUpdate() override;
  void OnQuit() override { FireEvent(); }

  float gameTime = 0;

 private:
  static constexpr int kSwipesOfStuckPlayer = 5;

  int wrongSwipCount = 0;
  GameStuckReasons StuckReason = GameStuckReasons::None;
};
