#pragma once

#include <optional>

#include "engine/objects/Component.h"

class Rect;
class Slider;
class Text;

// The slider and per cent label of a hands-on task.
class SpineProgressBar final : public Component {
 public:
  static void Describe(Description<SpineProgressBar>& type);

  void ShowProgressBar();
  void IncreaseProgress(float fraction);
  // Lets the slider arrive first.
  void HideProgressBar();

  void OnEnabled() override;
  void OnUpdate() override;

 private:
  // Not a Tween: one that is replaced in every frame, as under a rubbing finger, would never get to move.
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
