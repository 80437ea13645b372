/*
 * Passes two moments of a clip on to other code. A caller registers a callback for each, and the
 * clip's event then reaches it through Relay. Registering again replaces the earlier callback, and
 * ClearAnimationActions drops both.
 */
#pragma once

#include "game/board/core/animation/BaseAnimationComponent.h"

// Turns the events in the clip of the shuffle's overlay into callbacks.
class MyBoardRearrangeCanvasAnimComponent final : public BaseAnimationComponent {
 public:
  static void Describe(Description<MyBoardRearrangeCanvasAnimComponent>& type);

  void RegisterStartCollectEvent(Callback<> callback) { rearrangeStartCollectEvent = std::move(callback); }
  void RegisterSpreadEvent(Callback<> callback) { spreadEvent = std::move(callback); }
  void OnStartCollect() { Relay(rearrangeStartCollectEvent); }
  void OnSpread() { Relay(spreadEvent); }
  void ClearAnimationActions() override;

 private:
  Callback<> rearrangeStartCollectEvent;
  Callback<> spreadEvent;
};
