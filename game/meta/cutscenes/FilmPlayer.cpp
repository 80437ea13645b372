/*
 * Plays a film from StartPlay to Finish, which both the skip button and the animation's end call;
 * whichever comes first ends the film.
 */
#include "game/meta/cutscenes/FilmPlayer.h"

#include "engine/objects/GameObject.h"
#include "engine/time/Animator.h"
#include "engine/time/Tween.h"
#include "engine/ui/Button.h"

REGISTER(SequencialSpinePlay);
REGISTER(SequencialSpinePlayVideo2);

namespace {

constexpr float kFadeSeconds = 0.5f;

}  // namespace

void FilmPlayer::Describe(Description<FilmPlayer>& type) { type.Field("skipButton", &FilmPlayer::skipButton); }

void FilmPlayer::StartPlay(Callback<> callback) {
  onComplete = std::move(callback);
  // A call during playback only replaces the callback, so the listeners aren't added twice.
  if (std::exchange(isPlaying, true)) return;
  skipButton->OnClick.Add(this, &FilmPlayer::Finish);
  Object().Get<Animator>()->Play("Film").OnEnd(this, &FilmPlayer::Finish);
}

void FilmPlayer::Finish() {
  // A playback also ends when its scene goes; such a film has not been watched.
  if (!IsRunning() || !std::exchange(isPlaying, false)) return;
  Object().Get<Animator>()->SetEnabled(false);
  skipButton->Object().SetActive(false);
  Leave();
  // Emptied before the call, so that the callback may already start the next playback.
  std::exchange(onComplete, {})();
}

void SequencialSpinePlayVideo2::Leave() {
  Tween::Fade(Object(), 0, kFadeSeconds).OnComplete([this] { Object().Destroy(); });
}
