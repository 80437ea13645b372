#pragma once

#include "game/board/pieces/drops/ColoredDropView.h"
#include "game/board/pieces/drops/DropCandyItemController.h"

class BalloonRotationReset;

// Matches like a candy of its colour. BalloonManager lets it rise.
class BalloonDropController final : public DropCandyItemController {
 public:
  static void Describe(Description<BalloonDropController>& type);

  // The template calls it when the piece is destroyed.
  void DropDestroyCalled() { IsDropDestroyCalled = true; }
  void OnEnabled() override { IsDropDestroyCalled = false; }
  void OnDisabled() override;

  // Where it was last switched off, and `DisableDelayTime` after that moment.
  Vec3 GeneratePos;
  double DisableTime = 0;
  float DisableDelayTime = 2;
  bool IsDropDestroyCalled = false;
};

class BalloonDropView final : public ColoredDropView {
 public:
  static void Describe(Description<BalloonDropView>& type);

  using ColoredDropView::RotateSprites;
  // Nothing once it has burst.
  void RotateSprites(float degree) override;

  Ref<BalloonRotationReset> BalloonRotaionScript;

 private:
  void OnQuarterTurn(bool isCounterClockwise) override;
};
