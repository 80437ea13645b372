#pragma once

#include "game/board/core/animation/BaseAnimationComponent.h"

// Turns two events of a block's clips into callbacks. OnStartFall comes when the block's squares may be refilled,
// OnHideBaseStart when the emptied block flies off.
class BlockAnimationComponent : public BaseAnimationComponent {
 public:
  static void Describe(Description<BlockAnimationComponent>& type);

  void RegisterStartFallEvent(Callback<> action) { startFallEvent = std::move(action); }
  void RegisterStartFallAction(Callback<> action) { RegisterStartFallEvent(std::move(action)); }
  void OnStartFall() { Relay(startFallEvent); }
  void RegisterHideBaseStartEvent(Callback<> action) { hideBaseStartEvent = std::move(action); }
  void RegisterHideBaseStartAction(Callback<> action) { RegisterHideBaseStartEvent(std::move(action)); }
  void OnHideBaseStart() { Relay(hideBaseStartEvent); }
  void ClearAnimationActions() override;

 private:
  Callback<> startFallEvent;
  Callback<> hideBaseStartEvent;
};
