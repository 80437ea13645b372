#pragma once

#include <string_view>

#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"

// Plays a film step by step over the whole screen, and goes DestroyDelay seconds after the last. An Animator beside it
// plays its state "Film" alongside, and an object with a Group fades meanwhile unless it holds its last picture.
// Fields: DestroyDelay, DoNotOffObject, SkipButton, SkipEffect, SkipTimeScale, holdsLastPicture. Operations: Skip,
// Test.
class FilmPlayer : public Component {
 public:
  static void Describe(Description<FilmPlayer>& type);

  // From CurrentSpineIndex to the end.
  void StartPlay(Callback<> onComplete);
  // The rest of the film runs at SkipTimeScale, and the film counts as seen.
  virtual void Skip();
  void Test();
  bool IsPlaying() const { return isPlaying; }

  // A touch turns the page: the step runs out quickly.
  void OnUpdate() override;
  void OnDestroyed() override;

  int CurrentSpineIndex = 0;

 protected:
  virtual int StepCount() const = 0;
  virtual void PlayStep(int index, Callback<> ended) = 0;
  virtual std::string_view SeenKey() const = 0;
  // Unless it is DoNotOffObject; false then.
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
