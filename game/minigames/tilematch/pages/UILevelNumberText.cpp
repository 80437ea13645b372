#include "game/minigames/tilematch/pages/UILevelNumberText.h"

#include <utility>

#include "engine/ui/Text.h"

namespace tilematch {

REGISTER(UILevelNumberText);

void UILevelNumberText::Describe(Description<UILevelNumberText>& type) {
  type.Field("text", &UILevelNumberText::text).Field("uIScalableObject", &UILevelNumberText::uIScalableObject);
}

void UILevelNumberText::Show(bool immediately) {
  if (std::exchange(instance->isDisplayed, true)) return;
  instance->text->SetEnabled(true);
  instance->uIScalableObject.Show(1.05f, 0.5f, 0, immediately);
}

void UILevelNumberText::Hide(bool immediately) {
  if (!std::exchange(instance->isDisplayed, false)) return;
  instance->uIScalableObject.Hide(1.05f, 0.5f, 0, immediately, {instance, [] { instance->text->SetEnabled(false); }});
}

void UILevelNumberText::UpdateLevelNumber(int number) { instance->text->SetTerm("Lvl {0}", number); }

}  // namespace tilematch
