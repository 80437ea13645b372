#pragma once

#include <memory>
#include <optional>
#include <string>
#include <string_view>

#include "engine/objects/Component.h"
#include "game/board/core/animation/AnimationFinisher.h"
#include "game/board/core/kinds/ObstacleItemType.h"
#include "game/board/pieces/obstacles/BoardCandyObstacleItemModel.h"

class Animator;
class BoardCandyObstacleItemAnimCompo;
class BoardCandyObstacleItemView;
class DropCandyItemContainerHandler;
class Template;
enum class Match3TargetItemEnum;

// How an obstacle's hit animation departs from the usual.
struct ObstacleAnimationOptions {
  std::string_view animationNamePostfix{};
  // Plays nothing and leaves the board free; the kind plays a clip of its own that raises the events.
  bool IgnorePlay = false;
  // Is told the key under which the animation keeps the board busy.
  Callback<const std::string&> TrackerKey{};
  // After so many seconds of real time at the latest the animation's key goes.
  std::optional<float> AutoUnregister{};
};

// The object of one obstacle, below its container; it stays through all its layers. Its animator's states are called
// after the model's type: "SimpleBox3" is the hit that takes that layer off; then "SimpleBox2Idle", "SimpleBox2Click".
// One animation runs at a time, and whatever plays next first completes it with all its callbacks.
class BoardCandyObstacleItemController : public Component {
 public:
  using TemplatePtr = std::shared_ptr<const Template>;

  // What a sorting order rises by for an object that plays over the whole board.
  static constexpr int kAboveBoard = 15000;

  static void Describe(Description<BoardCandyObstacleItemController>& type);

  void SetItemModel(ObstacleModelPtr model);
  void UpdateItemView();
  void SetItemOrderLayer(SquarePos squarePosition);

  // Takes the obstacle off its square inside the call, counts its goal, and ends in the pool.
  virtual void AnimateDestroy(SquarePos squarePosition);
  // Just before the next layer's model is bound.
  virtual void AnimateDecrease(SquarePos squarePosition);
  // The hit, for both of the above, with the model that was hit still bound. Kinds add their effects here.
  virtual void Animate(Callback<> nearEnd, Callback<> startFall, Callback<> onComplete);
  // Each callback comes once, in this order: at OnChangeSprite, OnStartFall and OnAnimationComplete of the clip.
  virtual void Animate(Callback<> nearEnd, Callback<> startFall, Callback<> onComplete,
                       const ObstacleAnimationOptions& options);

  void AnimateClick() { PlayOwnState("Click"); }
  void AnimateHint() { PlayOwnState("Hint"); }
  void AnimateDropStop() { PlayOwnState("Drop"); }
  void AnimateCreamFallStop() { AnimateDropStop(); }
  void AnimateMoneyBankFallStop() { AnimateDropStop(); }
  void AnimateTshirtFallStop();
  void FreezeAnimation();
  // Only out of the freeze.
  void ContinueIdle();
  void ResetAnimation() { PlayOwnState("Idle"); }

  // Completes the running animation now.
  void PrepareAnimation() { finisher.Interrupt(); }
  void Clear() { PrepareAnimation(); }
  bool IsAnimating() const { return finisher.IsRunning(); }
  // In game time; also when the object has gone back to the pool, but not in a later level.
  static void WaitAndCall(float waitTime, Callback<> actionToCall);

  // The top obstacle's answer to a finger on its square. Obstacles have no hit areas: the board's input takes the
  // touch, calls this, and selects or swaps as it does for a piece.
  virtual void OnMouseDown() {}
  // False when a tap goes no further than the obstacle.
  virtual bool PassesTapsOn() const { return true; }
  // A kind that overrides these calls them too. The three parts below are found on the object unless they are named.
  void OnCreated() override;
  void OnUseEnded() override;

  Ref<BoardCandyObstacleItemView> obstacleItemView;
  Ref<BoardCandyObstacleItemAnimCompo> obstacleItemAnimationComponent;
  Ref<Animator> obstacleAnimator;
  ObstacleModelPtr obstacleItemModel;

 protected:
  // Whether a goal or a collector still takes these.
  static bool IsWanted(Match3TargetItemEnum goal);

  ObstacleItemType ItemType() const { return obstacleItemModel ? obstacleItemModel->type : ObstacleItemType::None; }
  // The type's name and the postfix.
  std::string StateName(std::string_view postfix = {}) const;
  // Completes nothing: a clip that takes the place of a running hit must raise the hit's events.
  void PlayState(std::string_view state);
  // Completes the running animation, then plays the type's name and the postfix.
  void PlayOwnState(std::string_view postfix);
  // A pooled effect at this object, below the board's effects node, which plays that state if it has clips.
  GameObject* PlayParticle(const TemplatePtr& particle, std::string_view state = {});
  // Lifts all sprites above the board. The answer lowers them again, and then calls `onComplete`.
  Callback<> RaiseUntil(Callback<> onComplete);
  // Frees the board of this key after so many seconds of real time.
  void ReleaseKeyAfter(float seconds, const std::string& key);
  SquarePos SquareUnder() const;
  // The object of the container on that square, or none.
  static DropCandyItemContainerHandler* ContainerAt(SquarePos position);
  virtual void OnTapParticle() {}

 private:
  int LeaveContainer(SquarePos position);
  void CountAsRemoved(SquarePos position, ObstacleItemType type);

  AnimationFinisher finisher;
};
