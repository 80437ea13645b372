#pragma once

#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"

// A kind of hands-on work, such as one stain to wipe. README.md tells when the framework calls what.
class BaseInteractableTaskController : public Component {
 public:
  static void Describe(Description<BaseInteractableTaskController>& type);

  virtual void Init() = 0;
  // All kinds of its record are complete.
  virtual void OnFinish() = 0;
  // Brings itself to its end, calls Complete, and then `continueSkip`.
  virtual void Skip(Callback<> continueSkip) = 0;
  // Plays its outcome by itself, as an effect.
  virtual void PlayAfterComplete() = 0;

  void Complete();
  // Makes it playable, also for a second time, and calls Init.
  void AddSpineAction(Callback<int> action);

  Callback<int> completeAction;
  bool isComplete = false;
  // How long its effects outlast the task.
  float waitTime = 0;
  // The task's weight in the progress bar.
  int MyProgressCount = 1;

 protected:
  static bool IsSkipRunning();
  void CompleteOnce();
  void SwitchOff();
  // In the tweens' next pass: `step`, then `continueSkip`.
  void SkipSoon(Callback<> step, Callback<> continueSkip);
};
