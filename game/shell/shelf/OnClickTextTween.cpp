/*
 * Answers a button click by playing one sequence on the text's object: it rises, grows and fades
 * in together, stays for a while and is then hidden. The reset to the starting state happens at
 * the start of a run, not at its end. The stored `sequence` also serves as the busy flag, so
 * clicks during the 1.5 seconds of a run are ignored.
 */
#include "game/shell/shelf/OnClickTextTween.h"

#include "engine/objects/GameObject.h"
#include "engine/ui/Button.h"
#include "engine/ui/Rect.h"
#include "engine/ui/Text.h"

REGISTER(OnClickTextTween);

namespace {

constexpr float kStartScale = 0.75f;
constexpr float kHeight = 100;
constexpr float kRiseSeconds = 0.5f;
constexpr float kHoldSeconds = 1;

}  // namespace

void OnClickTextTween::Describe(Description<OnClickTextTween>& type) {
  type.Field("button", &OnClickTextTween::button)
      .Field("text", &OnClickTextTween::text)
      .Field("textRectTransform", &OnClickTextTween::textRectTransform)
      .Field("localizationKey", &OnClickTextTween::localizationKey);
}

void OnClickTextTween::OnCreated() {
  text->SetTerm(localizationKey);
  button->OnClick.Add(this, &OnClickTextTween::OnClick);
}

void OnClickTextTween::OnDestroyed() {
  if (button) button->OnClick.Clear();
}

void OnClickTextTween::OnClick() {
  if (sequence.IsRunning()) return;
  GameObject& popping = textRectTransform->Object();
  popping.SetActive(true);
  // The previous run left the text raised, at full size and opaque, so these values must be reset
  // before the tweens start.
  popping.SetLocalScale(kStartScale);
  textRectTransform->SetAnchoredPosition({});
  text->SetColor(Color::White().WithAlpha(0));
  // The joined tweens run beside the rise, so all three end after 0.5 seconds. The interval then
  // holds the text for 1 second before OnComplete hides it.
  sequence = Tween::Sequence(this)
                 .Append(Tween::MoveAnchoredY(popping, kHeight, kRiseSeconds).SetEase(Ease::OutBack))
                 .Join(Tween::Scale(popping, 1, kRiseSeconds).SetEase(Ease::OutBack))
                 .Join(Tween::Fade(text, 1, kRiseSeconds).SetEase(Ease::OutBack))
                 .Interval(kHoldSeconds)
                 .OnComplete(textRectTransform, [&popping] { popping.SetActive(false); });
}
