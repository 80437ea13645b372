/*
 * Shows and hides the button that skips the running cutscene. CutsceneSignal switches its object
 * on and off, KeyCounter holds the keys of those who want it hidden, and _sequence holds the
 * current fade or delay. A new fade first has to stop the old one, since both would change the
 * same CanvasGroup.
 */
#include "game/meta/cutscenes/engine/CutsceneSkipButton.h"

#include "engine/inject/Signals.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Log.h"
#include "engine/ui/Button.h"
#include "engine/ui/Group.h"
#include "game/meta/cutscenes/dialogue/MansionChatWindow.h"
#include "game/meta/cutscenes/engine/CutsceneManager.h"
#include "game/meta/cutscenes/engine/CutsceneSignal.h"
#include "game/meta/cutscenes/engine/CutsceneSkipController.h"

REGISTER(CutsceneSkipButton);

namespace {

constexpr float kSkipButtonDelay = 1;
constexpr float kSkipButtonFade = 0.25f;
constexpr float kSkipButtonAlpha = 0.5f;

}  // namespace

void CutsceneSkipButton::Describe(Description<CutsceneSkipButton>& type) {
  type.Inject(&CutsceneSkipButton::_cutsceneManager)
      .Inject(&CutsceneSkipButton::_signalBus)
      .Field("Button", &CutsceneSkipButton::Button)
      .Field("CanvasGroup", &CutsceneSkipButton::CanvasGroup);
}

void CutsceneSkipButton::OnCreated() {
  Button->OnClick.Add(this, &CutsceneSkipButton::OnClick);
  _cutsceneManager->cutsceneSkipButton = this;
  _signalBus->Subscribe(this, &CutsceneSkipButton::OnCutsceneSignal);
  // The subscription stays active while the object is off, and OnCutsceneSignal switches it on
  // again.
  Object().SetActive(false);
}

// Leaves the button transparent and not clickable for its next activation. The sequence is killed
// first, as its end could make the button clickable again.
void CutsceneSkipButton::OnDisabled() {
  KeyCounter.Reset();
  _sequence.Kill();
  if (!CanvasGroup) return;
  CanvasGroup->SetAlpha(0);
  CanvasGroup->SetInteractable(false);
}

void CutsceneSkipButton::OnCutsceneSignal(const CutsceneSignal& signal) {
  // Commands may have added keys while the button was inactive. Remove them.
  KeyCounter.Reset();
  // A cutscene that starts during a fast-forward gets no button.
  Object().SetActive(signal.IsStarted && CanSkip());
}

bool CutsceneSkipButton::CanSkip() const { return !CutsceneSkipController::IsSkipping(); }

void CutsceneSkipButton::ShowSkipButton() {
  if (!IsRunning() || !MayShow()) return;
  ForceFinishActiveSequence();
  // After 1 second the button fades in for 0.25 seconds, so it can be clicked after 1.25 seconds
  // at the earliest.
  _sequence = Tween::Sequence(this).Interval(kSkipButtonDelay).Append(FadeIn());
}

void CutsceneSkipButton::AddHideKey(std::string_view commandName) {
  if (commandName.empty()) return Log::Error("CutsceneSkipButton:: AddHideKey:: commandName:: Null");
  if (!CanvasGroup) return Log::Error("CutsceneSkipButton:: AddHideKey:: CanvasGroup:: Null");
  // Read before the lock is added, so only the first key starts a fade-out. Further keys just add
  // their lock.
  const bool wasOpen = KeyCounter.IsOpen();
  KeyCounter.AddLock(commandName);
  if (wasOpen) _sequence = FadeOut();
}

void CutsceneSkipButton::HideButtonDirect() {
  if (!CanvasGroup) return Log::Error("CutsceneSkipButton:: HideButtonDirect:: CanvasGroup:: Null");
  _sequence = FadeOut();
}

void CutsceneSkipButton::ShowButtonDirect() {
  // Drops all hide keys, so the button appears even if a command still wants it hidden.
  KeyCounter.Reset();
  _sequence.Kill();
  _sequence = FadeIn();
}

void CutsceneSkipButton::OnClick() {
  MansionChatWindow::SkipIfShown();
  _cutsceneManager->SkipCutscene();
  // FadeOut kills the old _sequence, so it has to run before the new one is stored there.
  const Tween fadeOut = FadeOut();
  // The fade and the pause take 0.25 seconds each, so the button can start to return after half a
  // second.
  _sequence = Tween::Sequence(this).Append(fadeOut).Interval(kSkipButtonFade).Call([this] {
    if (MayShow()) _sequence = FadeIn();
  });
}

Tween CutsceneSkipButton::FadeIn() {
  // Clicks are accepted only when this fade is complete, and FadeOut refuses them from its start.
  // So the button can't be clicked during either fade.
  return Tween::Fade(CanvasGroup, kSkipButtonAlpha, kSkipButtonFade).OnComplete([this] {
    CanvasGroup->SetInteractable(true);
  });
}

// Fades the button out. Kills a fade-in that is still running: if it were completed instead, the button would flash up.
Tween CutsceneSkipButton::FadeOut() {
  _sequence.Kill();
  CanvasGroup->SetInteractable(false);
  return Tween::Fade(CanvasGroup, 0, kSkipButtonFade);
}
