#include "game/shell/localisation/TextTweenComponent.h"

#include "engine/motion/Tween.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/Text.h"

REGISTER(TextTweenComponent);

void TextTweenComponent::Describe(Description<TextTweenComponent>& type) {
  type.Field("text", &TextTweenComponent::text)
      .Field("yShift", &TextTweenComponent::yShift)
      .Field("duration", &TextTweenComponent::duration);
}

void TextTweenComponent::SetTween(std::string text, int yShift, float duration) {
  this->text = std::move(text);
  this->yShift = yShift;
  this->duration = duration;
}

void TextTweenComponent::OnStart() {
  const Ref<Text> label = Object().Get<Text>();
  label->SetText(text);
  Tween::MoveLocalY(Object(), float(yShift), duration).SetRelative().OnComplete(this, [this] { Object().Destroy(); });
  Tween::Fade(label, 0, duration);
}
