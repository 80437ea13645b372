#pragma once

#include "game/board/pieces/drops/ColoredDropView.h"
#include "game/board/pieces/drops/DropCandyItemController.h"

class BalloonRotationReset;

// A balloon. It matches like a candy of its colour. BalloonManager lets it rise.
class BalloonDropController final : public DropCandyItemController {
 public:
  static void Describe(Description<BalloonDropController>& type);

  // Called by the template when the balloon is destroyed.
  void DropDestroyCalled() { IsDropDestroyCalled = true; }
  void OnEnabled() override { IsDropDestroyCalled = false; }
  void OnDisabled() override;

  // These two are set when the object is disabled: its position, and the time `DisableDelayTime` seconds later.
  Vec3 GeneratePos;
  double DisableTime = 0;
  float DisableDelayTime = 2;
  bool IsDropDestroyCalled = false;
};

class BalloonDropView final : public ColoredDropView {
 public:
  static void Describe(Description<BalloonDropView>& type);

  using ColoredDropView::RotateSprites;
  // Does nothing after the balloon has burst.
  void RotateSprites(float degree) override;

  Ref<BalloonRotationReset> BalloonRotaionScript;

 private:
  void OnQuarterTurn(bool isCounterClockwise) override;
};
