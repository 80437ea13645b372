#pragma once

#include <string_view>

#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"

// Plays a film over the whole screen, step by step. If there is an Animator on the same object, it plays its state
// "Film" meanwhile. The film disappears `DestroyDelay` seconds after the last step. During this time it fades out,
// unless `holdsLastPicture` is true.
class FilmPlayer : public Component {
 public:
  static void Describe(Description<FilmPlayer>& type);

  // Plays the film from the step CurrentSpineIndex to the end.
  void StartPlay(Callback<> onComplete);
  // Plays the rest of the film at the speed `SkipTimeScale`, and marks the film as seen.
  virtual void Skip();
  void Test();
  bool IsPlaying() const { return isPlaying; }

  // A tap speeds up the rest of the present step.
  void OnUpdate() override;
  void OnDestroyed() override;

  int CurrentSpineIndex = 0;

 protected:
  virtual int StepCount() const = 0;
  virtual void PlayStep(int index, Callback<> ended) = 0;
  virtual std::string_view SeenKey() const = 0;
  // Hides the skeleton, unless it is `DoNotOffObject`. Returns whether it was hidden.
  bool SwitchOff(GameObject& skeleton) const;

 private:
  void PlayOn();
  void Finish();

  float DestroyDelay = 0;
  Ref<GameObject> DoNotOffObject;
  Ref<GameObject> SkipButton;
  Ref<GameObject> SkipEffect;
  int SkipTimeScale = 1;
  bool holdsLastPicture = false;
  Callback<> completion;
  bool isPlaying = false;
  bool isSkipped = false;
  bool isHurried = false;
};
