#include "game/shell/localisation/TextFadeInOutTweenComponent.h"

#include "engine/motion/Tween.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/Text.h"

REGISTER(TextFadeInOutTweenComponent);

void TextFadeInOutTweenComponent::Describe(Description<TextFadeInOutTweenComponent>& type) {
  type.Field("text", &TextFadeInOutTweenComponent::text).Field("duration", &TextFadeInOutTweenComponent::duration);
}

void TextFadeInOutTweenComponent::SetTween(std::string text, float duration, Callback<> callback) {
  this->text = std::move(text);
  this->duration = duration;
  this->callback = std::move(callback);
}

void TextFadeInOutTweenComponent::OnStart() {
  const Ref<Text> label = Object().Get<Text>();
  label->SetText(text);
  const float alpha = label->Alpha();
  label->SetAlpha(0);
  Tween::Sequence(this)
      .Append(Tween::Fade(label, alpha, duration / 2))
      .Append(Tween::Fade(label, 0, duration / 2))
      .OnComplete([this] {
        callback();
        Object().Destroy();
      });
}
