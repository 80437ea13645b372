/*
 * Runs a film as a chain of callbacks: PlayOn starts a step, and the end of that step moves the
 * index on and calls PlayOn again, until Finish cleans up and tells the caller. Subclasses supply
 * the steps, and must call `ended` once for each. Taps and Skip only change the speed of the
 * game's clock, so a skipped film still passes through its remaining steps and reaches Finish.
 */
#include "game/meta/cutscenes/films/FilmPlayer.h"

#include "engine/input/Input.h"
#include "engine/motion/Animator.h"
#include "engine/motion/Tween.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Log.h"
#include "engine/time/Clock.h"
#include "game/core/store/SPrefs.h"

REGISTER(FilmPlayer);

namespace {

constexpr float kPageTurnScale = 8;

}  // namespace

void FilmPlayer::Describe(Description<FilmPlayer>& type) {
  type.Field("DestroyDelay", &FilmPlayer::DestroyDelay)
      .Field("DoNotOffObject", &FilmPlayer::DoNotOffObject)
      .Field("SkipButton", &FilmPlayer::SkipButton)
      .Field("SkipEffect", &FilmPlayer::SkipEffect)
      .Field("SkipTimeScale", &FilmPlayer::SkipTimeScale)
      .Field("holdsLastPicture", &FilmPlayer::holdsLastPicture)
      .Call("Skip", &FilmPlayer::Skip)
      .Call("Test", &FilmPlayer::Test);
}

void FilmPlayer::StartPlay(Callback<> onComplete) {
  completion = std::move(onComplete);
  // A call during the film doesn't start it again, but its callback replaces the earlier one.
  if (std::exchange(isPlaying, true)) return;
  if (Animator* const pictures = Object().Get<Animator>()) pictures->Play("Film");
  PlayOn();
}

void FilmPlayer::PlayOn() {
  // With 3 steps, the indexes 0, 1 and 2 are played, and 3 ends the film. The index then stays at
  // 3, so it must be set back before the film can be played again.
  if (CurrentSpineIndex >= StepCount()) return Finish();
  PlayStep(CurrentSpineIndex, {this, [this] {
                                 ++CurrentSpineIndex;
                                 // A tap counts for one step only. After Skip the speed must stay
                                 // at SkipTimeScale.
                                 if (std::exchange(isHurried, false) && !isSkipped) Clock::SetScale(1);
                                 PlayOn();
                               }});
}

void FilmPlayer::Finish() {
  isPlaying = isSkipped = isHurried = false;
  Clock::SetScale(1);
  if (SkipButton) SkipButton->SetActive(false);
  if (SkipEffect) SkipEffect->SetActive(false);
  if (!holdsLastPicture) Tween::Fade(Object(), 0, DestroyDelay);
  Tween::After(this, DestroyDelay, [this] { Object().Destroy(); });
  // Empties the member before the call, so that a callback which starts the film again can store a
  // new one.
  std::exchange(completion, {})();
}

void FilmPlayer::Skip() {
  if (!isPlaying) return;
  isSkipped = true;
  if (SkipEffect) SkipEffect->SetActive(true);
  if (SkipButton) SkipButton->SetActive(false);
  SPrefs::SetString(SeenKey(), SeenKey());
  Clock::SetScale(float(SkipTimeScale));
}

void FilmPlayer::Test() {
  CurrentSpineIndex = 0;
  StartPlay({this, [] { Log::Info("Play Success"); }});
}

void FilmPlayer::OnUpdate() {
  // Ignores taps after Skip, because they would replace SkipTimeScale by the speed of a tap.
  if (!isPlaying || isSkipped || isHurried || !Input::TouchBegan()) return;
  isHurried = true;
  Clock::SetScale(kPageTurnScale);
}

// Resets the speed of the game. Otherwise the next scene would run too fast.
void FilmPlayer::OnDestroyed() {
  // Finish has cleared both flags. So a fast-forward that was resumed after the film keeps its
  // speed when the object is destroyed later.
  if (isSkipped || isHurried) Clock::SetScale(1);
}

bool FilmPlayer::SwitchOff(GameObject& skeleton) const {
  // If no object is set, this compares with null and the skeleton is hidden.
  if (&skeleton == DoNotOffObject.Get()) return false;
  skeleton.SetActive(false);
  return true;
}
