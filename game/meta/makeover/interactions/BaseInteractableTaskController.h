#pragma once

#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"

// One part of a hands-on task, such as a stain that the player wipes off. README.md tells when its functions are
// called.
class BaseInteractableTaskController : public Component {
 public:
  static void Describe(Description<BaseInteractableTaskController>& type);

  virtual void Init() = 0;
  // Called when all parts of the task are complete. Cleans up.
  virtual void OnFinish() = 0;
  // Completes this part without the player: shows its result, calls Complete, and then `continueSkip`.
  virtual void Skip(Callback<> continueSkip) = 0;
  // Shows this part without the player, as an effect at the end of a task.
  virtual void PlayAfterComplete() = 0;

  void Complete();
  // Prepares this part before each play, and calls Init. Complete will call `action` with `MyProgressCount`.
  void AddSpineAction(Callback<int> action);

  Callback<int> completeAction;
  bool isComplete = false;
  // How many seconds its effects go on after the task.
  float waitTime = 0;
  // How much this part counts in the progress bar.
  int MyProgressCount = 1;

 protected:
  static bool IsSkipRunning();
  void CompleteOnce();
  void SwitchOff();
  // Calls `step` and then `continueSkip`, both at the next update of the tweens.
  void SkipSoon(Callback<> step, Callback<> continueSkip);
};
