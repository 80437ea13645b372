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

// The big penguin. It plays the animations of `collection` in turn, beginning with a random one. It laughs when it is
// touched, and leaves when the level is won.
class BigPenguinController final : public SquareGroupBlockController {
 public:
  static void Describe(Description<BigPenguinController>& type);

  // Continues with the animation `collection[index]`. Does nothing during a laugh, or if there is no such animation.
  void PlayRandomAnimationCycle(int index);
  // Plays the laugh. Afterwards the animations begin with the first one again.
  void PlayLaugh();
  void PlayDropFallAnimation() { PlayLaugh(); }
  // Hides the penguin, and shows a copy that flies off. There is no copy if penguins are a goal of the level.
  void GenerateClone();
  void AnimateClick() override;
  void OnEnabled() override;

  Ref<SkeletonView> spineToPlayAnimation;
  std::shared_ptr<const Template> LastNonTargetMovingClone;
  std::vector<std::string> collection{"Happy", "Hi", "Idle"};
  std::string LaughAnim = "Laugh";
  // The hidden parts of the skeleton: all clothes except the cap, and all wings except one pair.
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

  // Stores the action and runs it at once.
  void RegisterHideBaseStartAction(Callback<> action);
  void PlayFinalSpineAniamtion() { OnHideBaseStart(); }

  Ref<GameObject> MainObject;
};
