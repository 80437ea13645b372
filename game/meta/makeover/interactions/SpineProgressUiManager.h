#pragma once

#include "engine/objects/Component.h"

class SpineProgressBar;

// Counts the progress of the hands-on task that is being played. Only the events in `GameDelegates` tell it about
// progress. When a part of the task is complete, its whole `MyProgressCount` is added. So a part that has already
// reported progress step by step must subtract the whole count just before it completes.
class SpineProgressUiManager final : public Component {
 public:
  static inline Ref<SpineProgressUiManager> Instance;

  static void Describe(Description<SpineProgressUiManager>& type);

  float GetCurrentProgress() const { return currentProgressCount; }
  // True from the start of a hands-on task until its final effects.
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
