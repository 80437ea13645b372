/*
 * Silences the game's music while the object is enabled, and plays a film with timed captions.
 * PlayVideoForTest resets the moving texts, stops earlier routines and starts PlayWithCaptions,
 * which runs the film, the text mover and the captions side by side. A skip goes to
 * CutsceneSkipController first and then to the action stored by AddSkipAction.
 */
#include "game/meta/shelf/StoryVideoController.h"

#include "engine/motion/Animator.h"
#include "engine/motion/Tween.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/Group.h"
#include "engine/ui/Text.h"
#include "game/meta/cutscenes/engine/CutsceneSkipController.h"
#include "game/meta/shelf/StoryTextMover.h"
#include "game/shell/audio/AudioManager.h"

REGISTER(StoryVideoController);

void StoryVideoController::CaptionHandle::Describe(Description<CaptionHandle>& type) {
  type.Field("Caption", &CaptionHandle::Caption).Field("wait", &CaptionHandle::wait);
}

void StoryVideoController::Describe(Description<StoryVideoController>& type) {
  using Video = StoryVideoController;
  type.Field("CaptionText", &Video::CaptionText)
      .Field("CanvasGroup", &Video::CanvasGroup)
      .Field("Player", &Video::Player)
      .Field("_canvas", &Video::_canvas)
      .Field("skipButton", &Video::skipButton)
      .Field("StoryTextMoverScript", &Video::StoryTextMoverScript)
      .Field("CaptionData", &Video::CaptionData)
      .Call("PrepareVideo", &Video::PrepareVideo)
      .Call("PlayVideoForTest", &Video::PlayVideoForTest)
      .Call("OnSkipClick", &Video::OnSkipClick);
}

void StoryVideoController::OnEnabled() {
  // A second copy destroys itself before it touches the music. Its hasStoppedMusic stays false, so
  // its OnDisabled resumes nothing.
  if (Instance && Instance != this) return Object().Destroy();
  Instance = this;
  if (!Object().Parent()) Object().KeepAcrossScenes();
  PrepareVideo();
  AudioManager::Instance->StopMusic();
  hasStoppedMusic = true;
}

void StoryVideoController::OnDisabled() {
  // The exchange clears the flag while reading it, so one stop leads to at most one resume.
  if (std::exchange(hasStoppedMusic, false) && AudioManager::Instance) AudioManager::Instance->ResumeMusic();
}

void StoryVideoController::PrepareVideo() { Player->Stop(); }

void StoryVideoController::PlayVideoForTest() {
  if (StoryTextMoverScript) StoryTextMoverScript->ResetAllTextMovements();
  PrepareVideo();
  StopAll();
  Run(PlayWithCaptions());
}

Routine StoryVideoController::PlayWithCaptions() {
  constexpr float kBeat = 0.2f;
  _canvas->SetActive(true);
  Player->Play("Film");
  if (StoryTextMoverScript) StoryTextMoverScript->Execute();
  co_await Seconds(kBeat);
  for (const CaptionHandle& caption : CaptionData) {
    // The old caption must be gone before the text changes, so this fade is awaited, while the
    // fade-in runs during the wait. With a `wait` of 3, a caption's turn lasts 3.2 seconds: 0.2 to
    // fade out the old one and 3 for the new one.
    co_await Tween::Fade(CanvasGroup, 0, kBeat);
    Tween::Fade(CanvasGroup, 1, kBeat);
    CaptionText->SetTerm(caption.Caption);
    co_await Seconds(caption.wait);
  }
}

void StoryVideoController::OnSkipClick() {
  skipButton->SetActive(false);
  if (CutsceneSkipController::Instance) CutsceneSkipController::Instance->StartSkipCutscene();
  action();
}
