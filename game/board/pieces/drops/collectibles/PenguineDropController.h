#pragma once

#include <string>
#include <vector>

#include "engine/time/Routine.h"
#include "game/board/pieces/drops/collectibles/ExitDropController.h"

class SkeletonView;

// Goes through its three moods in turn, and laughs when it lands or is tapped.
class PenguineDropController final : public ExitDropController {
 public:
  static void Describe(Description<PenguineDropController>& type);

  // Nothing while it laughs, or for an index that `collection` lacks.
  void PlayRandomAnimationCycle(int AnimIndex);
  // Laughs, and then begins the cycle of moods anew.
  void PlayLaugh();
  void PlayDropFallAnimation() override { PlayLaugh(); }
  // The template calls it when the penguin leaves the board.
  void GenerateClone();
  void TestAnimation();

  void OnMouseDown() override;
  void OnEnabled() override;

  Ref<SkeletonView> spineToPlayAnimation;
  std::vector<std::string> collection{"Happy", "Hi", "Idle"};
  std::string LaughAnim = "Laugh";

 private:
  void Begin(Routine routine);
  // Plays it, and gives its length to wait for.
  Seconds Act(std::string_view animation);
  Routine Cycle(int index);
  Routine Greet(double delay);
  Routine Laugh();

  Running acting;
  int CurrentAnimIndex = 0;
  bool IsPauseCycle = false;
};

// On a penguin that has left the board: it is happy, and keeps only its cap on.
class PenguineTargetMoverHelper final : public Component {
 public:
  static void Describe(Description<PenguineTargetMoverHelper>& type);

  void InitPenguineState();
  void OnStart() override { InitPenguineState(); }

  Ref<SkeletonView> spineToPlayAnimation;
};
