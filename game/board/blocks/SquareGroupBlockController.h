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

// The base class for the controllers of all blocks. Its object is in the middle of the main square. README.md explains
// what a derived class must do.
class SquareGroupBlockController : public Component {
 public:
  static void Describe(Description<SquareGroupBlockController>& type);

  virtual void SetModel(BlockModelPtr model);
  // Called after every accepted hit. The durability has already been lowered, so it is 0 after the last hit.
  virtual void AnimateDecrease(DropItemType /*sourceType*/) {}
  // Called right after the last AnimateDecrease. Must call `startFall` once, when the squares may be refilled, and
  // `onComplete` once, when the object may go back to the pool.
  virtual void AnimateDestroy(Callback<> /*startFall*/, Callback<> /*onComplete*/) {}
  virtual void AnimateClick() {}
  // Sorts the block by its main square. Blocks in lower rows are drawn over those in higher ones.
  void SetOrderLayer(SquarePos position);
  void Clear() {}
  // Called by animation clips. Plays the particles `burst` over the middle of the block. They stay when the block
  // disappears.
  void PlayBurst(std::string_view burst);

  void OnUseEnded() override;

  Ref<::SquareGroupBlockView> SquareGroupBlockView;
  BlockModelPtr SquareGroupBlockModel;
  Ref<Animator> animator;
  Ref<BlockAnimationComponent> animationComponent;

 protected:
  // Call this in AnimateDestroy. Sets `destroyCalled` and passes both callbacks to `removal`, which calls each exactly
  // once. With a `busySymbol` the board counts as busy until the removal ends.
  void BeginRemoval(Callback<> startFall, Callback<> onComplete, std::string_view busySymbol = {});
  // Plays the clip `state`, whose events control the removal. OnStartFall frees the squares, OnHideBaseStart lets the
  // block fly off, and OnAnimationComplete returns it to the pool.
  void PlayRemoval(std::string_view state);
  // Moves the part off the screen within a second, drawn over all other blocks. With a `jumpHeight` it flies in an arc.
  static Tween FlyOff(GameObject& part, float jumpHeight = 0);
  // Shows the first `count` parts and hides the others.
  static void ShowFirst(std::span<const Ref<GameObject>> parts, int count);
  // Lifts the part a little, for example a bottle out of its crate.
  static void Hop(GameObject& part, float seconds);
  // Hides the part, and lets a goal item fly from its place to the goal.
  static void SendToGoal(GameObject& part, Match3TargetItemEnum goal, DropItemType color = DropItemType::None);
  // Runs the action after `seconds` of game time, unless the object has gone back to the pool by then.
  void After(float seconds, Tween::Action action);
  // Runs the action after `seconds` of game time, and keeps the board busy until then.
  void KeepBusyFor(std::string_view symbol, float seconds, Tween::Action action = {});

  int Durability() const { return SquareGroupBlockModel->durability; }

  AnimationFinisher removal;
  bool destroyCalled = false;
};
