#pragma once

#include "game/board/pieces/drops/DropCandyItemController.h"

// A plain candy. A ladybug can sit on it, and flies to the goal when the candy is removed during the level.
class SimpleColorsDropController final : public DropCandyItemController {
 public:
  static void Describe(Description<SimpleColorsDropController>& type);

  // Returns the position where a ladybug can sit on this candy, and reserves the candy for it.
  Vec3 GetBugPos() override;
  void TurnOnBug() override;
  void TurnOffBug() override;
  bool IsChoosenForLadyBugTarget() const override { return IsBugChoosen; }
  bool IsLadyBugOn() const override;
  // Called by the template when the candy is destroyed. If a ladybug sits on it, sends the ladybug to the goal.
  void CollectBugIfFoundOnCandy();

  void OnDisabled() override;
  // Also sends the ladybug to the goal if the candy was not destroyed, but replaced or swallowed.
  void OnUseEnded() override;

  Ref<GameObject> Bug;

 private:
  void SendBugFrom(Vec3 place);

  bool IsBugChoosen = false;
  Vec3 lastSeenAt;
};
