#pragma once

#include <vector>

#include "game/board/core/animation/BaseAnimationComponent.h"

class SkeletonView;

// Turns the events of an obstacle's clips into callbacks.
class BoardCandyObstacleItemAnimCompo : public BaseAnimationComponent {
 public:
  static void Describe(Description<BoardCandyObstacleItemAnimCompo>& type);

  void RegisterChangeSpriteEvent(Callback<> action) { changeSpriteEventAction = std::move(action); }
  void RegisterStartFallEvent(Callback<> action) { startFallEvent = std::move(action); }
  void OnChangeSprite() { Relay(changeSpriteEventAction); }
  void OnStartFall() { Relay(startFallEvent); }
  void ClearAnimationActions() override;
  void EnableSpriteSkins() { SwitchSpriteSkins(true); }
  void DisableSpriteSkins() { SwitchSpriteSkins(false); }

  std::vector<Ref<SkeletonView>> SpriteSkins;

 private:
  void SwitchSpriteSkins(bool on);

  Callback<> changeSpriteEventAction;
  Callback<> startFallEvent;
};

// For an obstacle that gives a coin: an event of its clip says when the coin flies off. End the running animation
// (PrepareAnimation) before you register an action for the coin. Otherwise the end of that animation would remove the
// action again.
class GiveCoinAnimCompo final : public BoardCandyObstacleItemAnimCompo {
 public:
  static void Describe(Description<GiveCoinAnimCompo>& type);

  void RegisterCoinTweenEvent(Callback<> action) { coinTweenEvent = std::move(action); }
  // Runs the registered action, but only once. So the end of an animation can call this again, in case the clip's event
  // has not come yet.
  void OnCoinTweenEvent();
  void ClearAnimationActions() override;

 private:
  Callback<> coinTweenEvent;
};

class BoxAnimationComponent final : public BoardCandyObstacleItemAnimCompo {};
class SunFlowerAnimationComponent final : public BoardCandyObstacleItemAnimCompo {};
class LeafAndTeddyAnimationCompo final : public BoardCandyObstacleItemAnimCompo {};
