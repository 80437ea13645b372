#pragma once

#include "engine/objects/Component.h"

class SpineProgressBar;

// Counts the progress of the hands-on task in play, from the hub's events alone. A kind that adds parts of its count
// takes its whole count back just before it completes, because the completion adds it.
class SpineProgressUiManager final : public Component {
 public:
  static inline Ref<SpineProgressUiManager> Instance;

  static void Describe(Description<SpineProgressUiManager>& type);

  float GetCurrentProgress() const { return currentProgressCount; }
  // From a task's arming to its ending.
  bool IsCounting() const { return totalSlot != 0; }

  void OnCreated() override;
  void OnEnabled() override;

 private:
  void Assign(int total);
  void Show();
  void Increase(float amount);
  void Hide();

  Ref<SpineProgressBar> progressBar;
  int totalSlot = 0;
  float currentProgressCount = 0;
};
