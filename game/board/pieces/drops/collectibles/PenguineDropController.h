#pragma once

#include <string>
#include <vector>

#include "engine/time/Routine.h"
#include "game/board/pieces/drops/collectibles/ExitDropController.h"

class SkeletonView;

// A penguin. It plays the animations in `collection` in turn, and laughs when it lands or is touched.
class PenguineDropController final : public ExitDropController {
 public:
  static void Describe(Description<PenguineDropController>& type);

  // Plays the animations in turn, starting with this index. Does nothing while the penguin laughs, or if `collection`
  // has no such index.
  void PlayRandomAnimationCycle(int AnimIndex);
  // Lets the penguin laugh. Then plays the animations from the first one on.
  void PlayLaugh();
  void PlayDropFallAnimation() override { PlayLaugh(); }
  // Called by the template when the penguin leaves the board. Hides it, and sends off a copy if no goal needs penguins.
  void GenerateClone();
  void TestAnimation();

  void OnMouseDown() override;
  void OnEnabled() override;

  Ref<SkeletonView> spineToPlayAnimation;
  std::vector<std::string> collection{"Happy", "Hi", "Idle"};
  std::string LaughAnim = "Laugh";

 private:
  void Begin(Routine routine);
  // Plays an animation. Returns its length, so that the caller can wait for its end.
  Seconds Act(std::string_view animation);
  Routine Cycle(int index);
  Routine Greet(double delay);
  Routine Laugh();

  Running acting;
  int CurrentAnimIndex = 0;
  bool IsPauseCycle = false;
};

// For the copy that flies off the screen: the penguin looks happy, and wears only its cap.
class PenguineTargetMoverHelper final : public Component {
 public:
  static void Describe(Description<PenguineTargetMoverHelper>& type);

  void InitPenguineState();
  void OnStart() override { InitPenguineState(); }

  Ref<SkeletonView> spineToPlayAnimation;
};
