#pragma once

#include <vector>

#include "game/board/core/animation/BaseAnimationComponent.h"

class SkeletonView;

// Relays the events of an obstacle's clips.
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

// For an obstacle whose clip says when a coin leaves it. Finish the running animation before you register a coin: its
// end clears all actions.
class GiveCoinAnimCompo final : public BoardCandyObstacleItemAnimCompo {
 public:
  static void Describe(Description<GiveCoinAnimCompo>& type);

  void RegisterCoinTweenEvent(Callback<> action) { coinTweenEvent = std::move(action); }
  // Acts once for each registration, so the end of an animation may call it for a coin that is still due.
  void OnCoinTweenEvent();
  void ClearAnimationActions() override;

 private:
  Callback<> coinTweenEvent;
};

class BoxAnimationComponent final : public BoardCandyObstacleItemAnimCompo {};
class SunFlowerAnimationComponent final : public BoardCandyObstacleItemAnimCompo {};
class LeafAndTeddyAnimationCompo final : public BoardCandyObstacleItemAnimCompo {};
