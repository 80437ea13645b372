/*
 * Shows a number, set at once or counted by a tween. Both ways go through Show, which keeps _value
 * equal to the number last displayed.
 */
#include "game/hud/shelf/ScoreText.h"

#include "engine/objects/GameObject.h"
#include "engine/ui/Text.h"
#include "game/core/helpers/KovrinTextExtensions.h"
#include "game/hud/tweens/CountTween.h"

REGISTER(ScoreText);

namespace {

constexpr int kDebugAmount = 3000;

}  // namespace

void ScoreText::Describe(Description<ScoreText>& type) {
  type.Field("Text", &ScoreText::Text)
      .Field("Duration", &ScoreText::Duration)
      .Call("DebugAddValue", &ScoreText::DebugAddValue);
}

void ScoreText::SetValue(int value) {
  _activeTween.Kill();
  Show(value);
}

void ScoreText::AddValue(int amount, bool animate) {
  // Finishing the old count first makes _value its end. At 120 on the way from 100 to 150, adding
  // 30 counts from 150 to 180.
  _activeTween.Complete();
  _activeTween = CountTween(this, _value, _value + amount, animate ? Duration : 0, [this](int value) { Show(value); });
}

void ScoreText::DebugAddValue() { AddValue(kDebugAmount, true); }

void ScoreText::Show(int value) {
  _value = value;
  Text->SetText(KovrinExtensionsMethods::ToFormat(value));
}
