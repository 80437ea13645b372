#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/time/Routine.h"
#include "game/board/blocks/BlockAnimationComponent.h"
#include "game/board/blocks/SquareGroupBlockController.h"
#include "game/board/blocks/SquareGroupBlockView.h"

class SkeletonView;
class Template;

// Keeps the big penguin going through its moods, from a random one on. It laughs when it is touched, and leaves once
// the level is won.
class BigPenguinController final : public SquareGroupBlockController {
 public:
  static void Describe(Description<BigPenguinController>& type);

  // Nothing during a laugh, or for a mood that there is not.
  void PlayRandomAnimationCycle(int index);
  // Afterwards the moods begin with the first.
  void PlayLaugh();
  void PlayDropFallAnimation() { PlayLaugh(); }
  // The penguin vanishes. A copy flies off, unless penguins are a goal and fly there.
  void GenerateClone();
  void AnimateClick() override;
  void OnEnabled() override;

  Ref<SkeletonView> spineToPlayAnimation;
  std::shared_ptr<const Template> LastNonTargetMovingClone;
  std::vector<std::string> collection{"Happy", "Hi", "Idle"};
  std::string LaughAnim = "Laugh";
  // Of its clothes it wears only the cap, and of its wings one pair.
  std::vector<std::string> hiddenSlots{"EAR COVER",  "GLASSES",    "SWEATER",   "MUFLER", "Wing1 (2)3",
                                       "Wing1 (2)2", "Wing1 (2)4", "Wing1 (2)", "Wing3",  "Wing4"};
  int CurrentAnimIndex = 0;
  bool IsPauseCycle = false;

 private:
  Routine Begin();
  Routine Cycle(int index);
  Routine Laugh();
  Routine LeaveAtTheEnd();
  Seconds PlayOnce(const std::string& animation);

  Running acting;
};

class BigPenguinView final : public LayeredBlockView {
 public:
  static void Describe(Description<BigPenguinView>& type);
};

class BigPenguinAnimationComponent final : public BlockAnimationComponent {
 public:
  static void Describe(Description<BigPenguinAnimationComponent>& type);

  // Takes the action, and runs it at once.
  void RegisterHideBaseStartAction(Callback<> action);
  void PlayFinalSpineAniamtion() { OnHideBaseStart(); }

  Ref<GameObject> MainObject;
};
