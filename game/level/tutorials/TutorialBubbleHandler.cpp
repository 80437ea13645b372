/*
 * Shows the tutorial's speech bubble, fills it, and passes on taps. Opacity and size are animated
 * independently, so a step can combine a fade with a change of scale: Fade replaces the running
 * fades, and `scaling` holds the one scale sequence, which is killed before another starts. Clear
 * takes away the icon and the click action and fades the bubble out, but leaves text, position and
 * scale as they are.
 */
#include "game/level/tutorials/TutorialBubbleHandler.h"

#include "engine/objects/GameObject.h"
#include "engine/ui/Group.h"
#include "engine/ui/Rect.h"
#include "engine/ui/Text.h"
#include "game/board/core/squares/MyBoardManager.h"

REGISTER(TutorialBubbleHandler);

namespace {

using Bubble = TutorialBubbleHandler;

constexpr float kFadeSeconds = 0.25f;
constexpr Vec3 kSmall{0.5f, 0.4f, 1};
constexpr Vec3 kSwollen{1.02f, 1.05f, 1};
constexpr Vec3 kSunken{0.99f, 0.98f, 1};
constexpr float kGrowSeconds = 0.25f;
constexpr float kWobbleSeconds = 0.1f;
constexpr float kShrinkSeconds = 0.15f;

}  // namespace

void TutorialBubbleHandler::Describe(Description<TutorialBubbleHandler>& type) {
  type.Field("canvasGroup", &Bubble::canvasGroup)
      .Field("infoText", &Bubble::infoText)
      .Field("continueIcon", &Bubble::continueIcon)
      .Field("character", &Bubble::character)
      .Field("seat", &Bubble::seat)
      .Call("OnClick", &Bubble::OnClick);
}

void TutorialBubbleHandler::SetText(std::string_view text) { infoText->SetText(text); }

void TutorialBubbleHandler::ActivateContinueIcon() { continueIcon->SetActive(true); }

void TutorialBubbleHandler::SetBubblePosition(Vec2 position) { Object().Get<Rect>()->SetAnchoredPosition(position); }

void TutorialBubbleHandler::SetPosition(SquarePos square) {
  SetBubblePosition(MyBoardManager::Instance->SquarePositionToRealGlobalPosition(square));
}

void TutorialBubbleHandler::RegisterClick(Callback<> action) {
  clickAction = std::move(action);
  canvasGroup->SetTakesTouches(bool(clickAction));
}

void TutorialBubbleHandler::OnClick() {
  // The action may register another one or clear the bubble, which overwrites `clickAction`. The
  // copy keeps the running action alive.
  const Callback<> action = clickAction;
  action();
}

void TutorialBubbleHandler::Fade(bool shown) {
  Tween::KillAll(canvasGroup);
  // The character appears or vanishes at once, while the bubble takes 0.25 seconds to fade.
  character->SetActive(shown);
  Tween::Fade(canvasGroup, shown ? 1 : 0, kFadeSeconds);
  // The seat is optional. It fades the opposite way, to 0 when the bubble goes to 1.
  if (!seat) return;
  Tween::KillAll(seat);
  Tween::Fade(seat, shown ? 0 : 1, kFadeSeconds);
}

void TutorialBubbleHandler::FadeInBubble() {
  // The previous step may have left the bubble small.
  scaling.Kill();
  Object().SetLocalScale(1);
  Fade(true);
}

void TutorialBubbleHandler::FadeOutBubble() { Fade(false); }

void TutorialBubbleHandler::ScaleUpBubble() {
  // A sequence still running would overwrite the starting size set next.
  scaling.Kill();
  Object().SetLocalScale(kSmall);
  // Overshoots, dips slightly below full size and settles at exactly 1, after 0.25 + 0.1 + 0.1 =
  // 0.45 seconds.
  scaling = Tween::Sequence(this)
                .Append(Tween::Scale(Object(), kSwollen, kGrowSeconds))
                .Append(Tween::Scale(Object(), kSunken, kWobbleSeconds))
                .Append(Tween::Scale(Object(), 1, kWobbleSeconds));
}

void TutorialBubbleHandler::ScaleDownBubble() {
  scaling.Kill();
  // Ends at `kSmall` and stays there. FadeInBubble or ScaleUpBubble sets the scale anew.
  scaling = Tween::Sequence(this)
                .Append(Tween::Scale(Object(), kSwollen, kWobbleSeconds))
                .Append(Tween::Scale(Object(), kSmall, kShrinkSeconds));
}

void TutorialBubbleHandler::Clear() {
  continueIcon->SetActive(false);
  // Touches are given up before the fade, so the vanishing bubble no longer catches taps.
  RegisterClick(nullptr);
  FadeOutBubble();
}
