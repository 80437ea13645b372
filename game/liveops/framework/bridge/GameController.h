#pragma once

#include "engine/objects/Component.h"
#include "game/ports/BoardEventsPort.h"

// Of the level scene: measures how long the board was playable, and reports a player who seems stuck.
class GameController final : public Component {
 public:
  static inline Ref<GameController> instance;

  void IncreaseWrongSwipeCount() { ++wrongSwipCount; }
  void ResetWrongSwipeCount() { wrongSwipCount = 0; }
  void SetStuckReasonString(GameStuckReasons stuckReason) { StuckReason = stuckReason; }
  // After enough refused swipes in a row.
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
