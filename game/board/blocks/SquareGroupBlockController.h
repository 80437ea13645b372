#pragma once

#include <span>
#include <string_view>

#include "engine/objects/Component.h"
#include "game/board/blocks/SquareGroupBlockModel.h"
#include "game/board/core/animation/AnimationFinisher.h"

class Animator;
class BlockAnimationComponent;
class SquareGroupBlockView;
enum class Match3TargetItemEnum;

// The object of a block; it stands on the middle of the main square. README.md tells what a kind must do.
class SquareGroupBlockController : public Component {
 public:
  static void Describe(Description<SquareGroupBlockController>& type);

  virtual void SetModel(BlockModelPtr model);
  // After every accepted hit, with the durability lowered already: it is 0 at the last.
  virtual void AnimateDecrease(DropItemType /*sourceType*/) {}
  // Right after the last AnimateDecrease. A kind calls `startFall` once, when its squares may be refilled, and
  // `onComplete` once, when the object may go back to the pool.
  virtual void AnimateDestroy(Callback<> /*startFall*/, Callback<> /*onComplete*/) {}
  virtual void AnimateClick() {}
  // Lower rows are drawn over higher ones.
  void SetOrderLayer(SquarePos position);
  void Clear() {}
  // For clips: plays that burst over the middle of the block. It outlives the block.
  void PlayBurst(std::string_view burst);

  void OnUseEnded() override;

  Ref<::SquareGroupBlockView> SquareGroupBlockView;
  BlockModelPtr SquareGroupBlockModel;
  Ref<Animator> animator;
  Ref<BlockAnimationComponent> animationComponent;

 protected:
  // Sets `destroyCalled` and hands both callbacks to `removal`. With a symbol the board is busy until that ends.
  void BeginRemoval(Callback<> startFall, Callback<> onComplete, std::string_view busySymbol = {});
  // Plays a clip whose events OnStartFall and OnAnimationComplete settle `removal`, and whose OnHideBaseStart, if it
  // has one, lets the block fly off.
  void PlayRemoval(std::string_view state);
  // Out of the picture within a second, over all other blocks; in an arc when it has a height.
  static Tween FlyOff(GameObject& part, float jumpHeight = 0);
  // Shows so many of the parts, from the first on, and hides the rest.
  static void ShowFirst(std::span<const Ref<GameObject>> parts, int count);
  // Lifts a part out of its place.
  static void Hop(GameObject& part, float seconds);
  // Hides the part; a goal item flies on from where it stood.
  static void SendToGoal(GameObject& part, Match3TargetItemEnum goal, DropItemType color = DropItemType::None);
  // In game time, and not after the object has gone back to the pool.
  void After(float seconds, Tween::Action action);
  // Runs the action after so many seconds of game time, and keeps the board busy until then.
  void KeepBusyFor(std::string_view symbol, float seconds, Tween::Action action = {});

  int Durability() const { return SquareGroupBlockModel->durability; }

  AnimationFinisher removal;
  bool destroyCalled = false;
};
