/*
 * Pops a panel up and fades it in, then closes it again without waiting for the player. On plays
 * the opening, whose end calls ClosePanel, whose end calls Vanish. All three share `sequence`, so
 * at most one animation drives the panel, and `isAnimating` stays true from On until Vanish.
 */
#include "game/shell/shelf/EventComingSoonScript.h"

#include "engine/objects/GameObject.h"
#include "engine/ui/Group.h"
#include "game/shell/widgets/ScaleSteps.h"

REGISTER(EventComingSoonScript);

namespace {

// Each step is a scale and its seconds. Opening takes 0.82 seconds and closing 0.3, so the panel
// is gone after about 1.1 seconds.
constexpr ScaleStep kOpen[] = {{1.08f, 0.27f}, {0.99f, 0.2f}, {1.01f, 0.2f}, {1, 0.15f}};
constexpr ScaleStep kClose[] = {{1.05f, 0.1f}, {1.07f, 0.1f}, {0.3f, 0.1f}};
constexpr float kFadeSeconds = 0.2f;

}  // namespace

void EventComingSoonScript::Describe(Description<EventComingSoonScript>& type) {
  type.Field("MyPanel", &EventComingSoonScript::MyPanel)
      .Field("MyCanvasGroup", &EventComingSoonScript::MyCanvasGroup)
      .Field("CustomEase", &EventComingSoonScript::CustomEase)
      .Call("OpenComingSoonTextAnim", &EventComingSoonScript::OpenComingSoonTextAnim)
      .Call("On", &EventComingSoonScript::On)
      .Call("ClosePanel", &EventComingSoonScript::ClosePanel);
}

void EventComingSoonScript::On() {
  if (CheckAnimateObject()) return;
  // Stops a running animation and resets scale and alpha, so a repeated call starts from nothing.
  // It also clears `isAnimating`, so the flag must be set after it.
  Vanish();
  isAnimating = true;
  sequence = ScaleSteps(*MyPanel, kOpen)
                 .Insert(0, Tween::Fade(MyCanvasGroup, 1, kFadeSeconds))
                 .SetEase(CustomEase)
                 .SetUnscaled()
                 .OnComplete(this, &EventComingSoonScript::ClosePanel);
}

void EventComingSoonScript::ClosePanel() {
  if (CheckAnimateObject()) return;
  // ClosePanel can be called while the panel is still opening; without this, both sequences would
  // change the same scale and alpha.
  sequence.Kill();
  sequence = AppendScaleSteps(Tween::Sequence(this), *MyPanel, kClose, CustomEase)
                 .Insert(0, Tween::Fade(MyCanvasGroup, 0, kFadeSeconds))
                 .SetUnscaled()
                 .OnComplete(this, &EventComingSoonScript::Vanish);
}

void EventComingSoonScript::OnStart() {
  // If On was called before OnStart, the panel is already opening and must not be hidden.
  if (!CheckAnimateObject() && !isAnimating) Vanish();
}

void EventComingSoonScript::Vanish() {
  sequence.Kill();
  MyPanel->SetLocalScale(0);
  MyCanvasGroup->SetAlpha(0);
  isAnimating = false;
}
