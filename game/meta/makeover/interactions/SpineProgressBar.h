#pragma once

#include <optional>

#include "engine/objects/Component.h"

class Rect;
class Slider;
class Text;

// The progress bar of a hands-on task, with its label in per cent.
class SpineProgressBar final : public Component {
 public:
  static void Describe(Description<SpineProgressBar>& type);

  void ShowProgressBar();
  void IncreaseProgress(float fraction);
  // Hides the bar as soon as it has reached its present value.
  void HideProgressBar();

  void OnEnabled() override;
  void OnUpdate() override;

 private:
  // Moves the bar to a new value. This is no Tween, because rubbing gives the bar a new value in every frame. A Tween
  // would start again each time and never move.
  struct Slide {
    float from = 0;
    float to = 0;
    float elapsed = 0;
    bool thenHide = false;
  };

  void OnDragEnd();
  void EndSlide();
  void Reset();

  Ref<Slider> ProgressBar;
  Ref<Rect> fillRect;
  Ref<Text> myText;
  std::optional<Slide> progressTween;
};
