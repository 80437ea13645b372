#pragma once

#include "game/board/pieces/drops/DropCandyItemController.h"

// A plain candy. It has a seat for one ladybug, which flies to its goal when the candy leaves the board during play.
class SimpleColorsDropController final : public DropCandyItemController {
 public:
  static void Describe(Description<SimpleColorsDropController>& type);

  // Asking for the seat reserves it.
  Vec3 GetBugPos() override;
  void TurnOnBug() override;
  void TurnOffBug() override;
  bool IsChoosenForLadyBugTarget() const override { return IsBugChoosen; }
  bool IsLadyBugOn() const override;
  // The template calls it when the candy is destroyed.
  void CollectBugIfFoundOnCandy();

  void OnDisabled() override;
  // For the candies that are replaced or swallowed without being destroyed.
  void OnUseEnded() override;

  Ref<GameObject> Bug;

 private:
  void SendBugFrom(Vec3 place);

  bool IsBugChoosen = false;
  Vec3 lastSeenAt;
};
