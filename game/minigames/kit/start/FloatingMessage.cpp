/*
 * Shows one short message at a time on a panel that is sized to its text. Initialise registers the
 * component, so that the static ShowMessage can reach it. Show schedules Close, and a tap on the
 * panel calls Close early. Both keep their tween in the same field, so each step cancels the one
 * before it.
 */
#include "game/minigames/kit/start/FloatingMessage.h"

#include "engine/objects/GameObject.h"
#include "engine/objects/Log.h"
#include "engine/ui/Button.h"
#include "engine/ui/Group.h"
#include "engine/ui/Rect.h"
#include "engine/ui/Text.h"
#include "game/minigames/kit/tween/Ease.h"
#include "game/minigames/kit/tween/Tween.h"
#include "game/minigames/kit/tween/TweenShortcuts.h"

namespace tilematch {

REGISTER(FloatingMessage);

void FloatingMessage::Describe(Description<FloatingMessage>& type) {
  type.Field("windowCanvasGroup", &FloatingMessage::windowCanvasGroup)
      .Field("floatingText", &FloatingMessage::floatingText)
      .Field("panelImage", &FloatingMessage::panelImage)
      .Field("panelPadding", &FloatingMessage::panelPadding);
}

void FloatingMessage::Initialise() {
  floatingMessage = this;
  panelImage->Object().GetOrAdd<Button>().OnClick.Add(this, &FloatingMessage::Close);
  windowCanvasGroup->Object().SetActive(false);
}

void FloatingMessage::ShowMessage(std::string_view message, float timeMultiplier) {
  constexpr float kUsualSeconds = 1.5f;
  // The multiplier stretches the usual time: 2 keeps the message for 3 seconds before it fades.
  if (floatingMessage) return floatingMessage->Show(message, kUsualSeconds * timeMultiplier);
  Log::Info("[Floating Message]: ", message);
  Log::Error(
      "[Floating Message]: ShowMessage() method has called, but module isn't initialized! Add Floating Message module "
      "to Project Init Settings.");
}

void FloatingMessage::Show(std::string_view message, float seconds) {
  // Stops a pending close or a running fade of the previous message, which would otherwise hide
  // the new one too early.
  KillActive(animationTweenCase);
  floatingText->SetText(message);
  panelImage->SetSize(floatingText->PreferredSize() + panelPadding);
  // An earlier fade may have left the group partly or fully transparent.
  windowCanvasGroup->SetAlpha(1);
  windowCanvasGroup->Object().SetActive(true);
  animationTweenCase = Tween::DelayedCall(seconds, {this, &FloatingMessage::Close}, {.unscaledTime = true});
}

void FloatingMessage::Close() {
  // After a tap, the delayed call is still pending. Without this, it would start a second fade.
  KillActive(animationTweenCase);
  animationTweenCase = DOFade(*windowCanvasGroup, 0, 0.3f, {.unscaledTime = true})->SetEasing(Ease::Type::CircOut);
  animationTweenCase->OnComplete({this, [this] { windowCanvasGroup->Object().SetActive(false); }});
}

}  // namespace tilematch
