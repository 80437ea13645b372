#pragma once

#include "game/board/blocks/kulfi/ChocoKulfiItem.h"
#include "game/board/core/animation/BaseAnimationComponent.h"

class ChocoKulfiItemView;

// Relays the events of the clip in which a freed lolly wriggles out.
class ChocoKulfiItemAnimationComponent final : public BaseAnimationComponent {
 public:
  static void Describe(Description<ChocoKulfiItemAnimationComponent>& type);

  void RegisterStartTweenEvent(Callback<> action) { startTweenEvent = std::move(action); }
  void OnStartTween() { Relay(startTweenEvent); }
  void RegisterBringUI(Callback<> action) { bringToUIEvent = std::move(action); }
  void OnBringUI() { Relay(bringToUIEvent); }
  void ClearAnimationActions() override;

  // Of the flight to the goal.
  float tweenDuration = 0.75f;

 private:
  Callback<> startTweenEvent;
  Callback<> bringToUIEvent;
};

// The object of a lolly.
class MyChocoKulfiController final : public Component {
 public:
  static void Describe(Description<MyChocoKulfiController>& type);

  void SetModel(ChocoKulfiPtr model);
  // The lolly comes out, in front of the panels. By `onStartTween` the object stands in the lolly's middle, and it is
  // the caller's to fly it away and give it back to the pool.
  void Animate(Callback<> onStartTween);
  float TweenDuration() const;
  void Clear() {}
  void OnUseEnded() override { ChocoKulfiModel = nullptr; }

  Ref<ChocoKulfiItemView> ChocoKulfiView;
  ChocoKulfiPtr ChocoKulfiModel;
};
