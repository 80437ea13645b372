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

// How the animation of a hit differs from the usual one.
struct ObstacleAnimationOptions {
  std::string_view animationNamePostfix{};
  // If true, the animation plays no clip and does not keep the board busy. The obstacle must play a clip of its own
  // that raises the same events.
  bool IgnorePlay = false;
  // Called at the start, with the key that keeps the board busy during the animation.
  Callback<const std::string&> TrackerKey{};
  // After this time at the latest, the animation no longer keeps the board busy. In seconds of real time.
  std::optional<float> AutoUnregister{};
};

// The object of an obstacle, below its container's object. It stays the same when a hit removes a layer. The states of
// its animator are named after the model's type. For example, "SimpleBox3" is the hit that removes the third layer. The
// box then plays "SimpleBox2Idle", and "SimpleBox2Click" when it is touched.
// Only one animation runs at a time. When another one begins, the first jumps to its end and still calls its callbacks.
class BoardCandyObstacleItemController : public Component {
 public:
  using TemplatePtr = std::shared_ptr<const Template>;

  // Added to the sorting order of an object that moves in front of the whole board.
  static constexpr int kAboveBoard = 15000;

  static void Describe(Description<BoardCandyObstacleItemController>& type);

  void SetItemModel(ObstacleModelPtr model);
  void UpdateItemView();
  void SetItemOrderLayer(SquarePos squarePosition);

  // Plays the hit that removes the obstacle. Frees its square at once, counts the obstacle for its goal, and returns
  // the object to the pool at the end.
  virtual void AnimateDestroy(SquarePos squarePosition);
  // Plays a hit that removes only one layer. Call this before you pass the next layer to SetItemModel.
  virtual void AnimateDecrease(SquarePos squarePosition);
  // Plays the hit for both functions above. `obstacleItemModel` is still the layer that was hit. Override this to add
  // effects.
  virtual void Animate(Callback<> nearEnd, Callback<> startFall, Callback<> onComplete);
  // Calls each callback once, in this order, at the clip's events OnChangeSprite, OnStartFall and OnAnimationComplete.
  virtual void Animate(Callback<> nearEnd, Callback<> startFall, Callback<> onComplete,
                       const ObstacleAnimationOptions& options);

  void AnimateClick() { PlayOwnState("Click"); }
  void AnimateHint() { PlayOwnState("Hint"); }
  void AnimateDropStop() { PlayOwnState("Drop"); }
  void AnimateCreamFallStop() { AnimateDropStop(); }
  void AnimateMoneyBankFallStop() { AnimateDropStop(); }
  void AnimateTshirtFallStop();
  void FreezeAnimation();
  // Plays the idle animation again if FreezeAnimation has stopped it.
  void ContinueIdle();
  void ResetAnimation() { PlayOwnState("Idle"); }

  // Ends the running animation now, which calls its callbacks.
  void PrepareAnimation() { finisher.Interrupt(); }
  void Clear() { PrepareAnimation(); }
  bool IsAnimating() const { return finisher.IsRunning(); }
  // Runs the action after `waitTime` seconds of game time, even if the obstacle is in the pool by then. If another
  // level is loaded, the action does not run.
  static void WaitAndCall(float waitTime, Callback<> actionToCall);

  // Called when the player touches the square and this is its top obstacle. Obstacles have no hit areas: the board's
  // input takes the touch and calls this. Then it selects or swaps the square as usual.
  virtual void OnMouseDown() {}
  // False if touching the obstacle must not select or swap its square.
  virtual bool PassesTapsOn() const { return true; }
  // If you override these two, call them as well. OnCreated looks for the next three components on the object, unless
  // the template names them.
  void OnCreated() override;
  void OnUseEnded() override;

  Ref<BoardCandyObstacleItemView> obstacleItemView;
  Ref<BoardCandyObstacleItemAnimCompo> obstacleItemAnimationComponent;
  Ref<Animator> obstacleAnimator;
  ObstacleModelPtr obstacleItemModel;

 protected:
  // True if a goal of the level or a collector still needs more of these.
  static bool IsWanted(Match3TargetItemEnum goal);

  ObstacleItemType ItemType() const { return obstacleItemModel ? obstacleItemModel->type : ObstacleItemType::None; }
  // Returns the name of the obstacle's type with `postfix` behind it, for example "SimpleBox2Click".
  std::string StateName(std::string_view postfix = {}) const;
  // Plays a state without ending the running animation. If it replaces the clip of a hit, it must raise the same
  // events.
  void PlayState(std::string_view state);
  // Ends the running animation and plays the state StateName(postfix).
  void PlayOwnState(std::string_view postfix);
  // Plays a pooled effect over the obstacle. If the effect has an animator, it plays `state`. Returns the effect, or
  // null.
  GameObject* PlayParticle(const TemplatePtr& particle, std::string_view state = {});
  // Moves all sprites in front of the board. Returns a callback that moves them back and then calls `onComplete`.
  Callback<> RaiseUntil(Callback<> onComplete);
  // After `seconds` of real time, the animation with this key no longer keeps the board busy.
  void ReleaseKeyAfter(float seconds, const std::string& key);
  SquarePos SquareUnder() const;
  // Returns the object of the container on this square, or null.
  static DropCandyItemContainerHandler* ContainerAt(SquarePos position);
  virtual void OnTapParticle() {}

 private:
  int LeaveContainer(SquarePos position);
  void CountAsRemoved(SquarePos position, ObstacleItemType type);

  AnimationFinisher finisher;
};
