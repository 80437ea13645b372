#pragma once

#include "game/board/blocks/kulfi/ChocoKulfiItem.h"
#include "game/board/core/animation/BaseAnimationComponent.h"

class ChocoKulfiItemView;

// Turns the events of a lolly's clip into callbacks. The clip shows how a freed lolly comes out of the floor.
class ChocoKulfiItemAnimationComponent final : public BaseAnimationComponent {
 public:
  static void Describe(Description<ChocoKulfiItemAnimationComponent>& type);

  void RegisterStartTweenEvent(Callback<> action) { startTweenEvent = std::move(action); }
  void OnStartTween() { Relay(startTweenEvent); }
  void RegisterBringUI(Callback<> action) { bringToUIEvent = std::move(action); }
  void OnBringUI() { Relay(bringToUIEvent); }
  void ClearAnimationActions() override;

  // How long the lolly flies to the goal, in seconds.
  float tweenDuration = 0.75f;

 private:
  Callback<> startTweenEvent;
  Callback<> bringToUIEvent;
};

// The controller on a lolly's object.
class MyChocoKulfiController final : public Component {
 public:
  static void Describe(Description<MyChocoKulfiController>& type);

  void SetModel(ChocoKulfiPtr model);
  // Plays the clip in which the lolly comes out of the floor, and draws the lolly in front of the side panels. Then
  // calls `onStartTween`, which must let this object fly to the goal and return it to the pool. From now on the object
  // is in the middle of the lolly instead of on its base square.
  void Animate(Callback<> onStartTween);
  float TweenDuration() const;
  void Clear() {}
  void OnUseEnded() override { ChocoKulfiModel = nullptr; }

  Ref<ChocoKulfiItemView> ChocoKulfiView;
  ChocoKulfiPtr ChocoKulfiModel;
};
