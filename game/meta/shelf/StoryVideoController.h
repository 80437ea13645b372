#pragma once

#include <string>
#include <vector>

#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"
#include "engine/time/Routine.h"

class Animator;
class Group;
class StoryTextMover;
class Text;

// Plays a video with captions, and stops the music meanwhile. The video is the state "Film" of the animator `Player`.
class StoryVideoController final : public Component {
 public:
  struct CaptionHandle {
    static void Describe(Description<CaptionHandle>& type);

    // A text key.
    std::string Caption;
    float wait = 0;
  };

  static inline Ref<StoryVideoController> Instance;
  static void Describe(Description<StoryVideoController>& type);

  void PrepareVideo();
  void PlayVideoForTest();
  void AddSkipAction(Callback<> skipAction) { action = std::move(skipAction); }
  void OnSkipClick();

  void OnEnabled() override;
  void OnDisabled() override;

 private:
  Routine PlayWithCaptions();

  Ref<Text> CaptionText;
  Ref<Group> CanvasGroup;
  Ref<Animator> Player;
  Ref<GameObject> _canvas;
  Ref<GameObject> skipButton;
  Ref<StoryTextMover> StoryTextMoverScript;
  std::vector<CaptionHandle> CaptionData;
  Callback<> action;
  bool hasStoppedMusic = false;
};
