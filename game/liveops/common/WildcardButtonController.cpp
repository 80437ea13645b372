#include "game/liveops/common/WildcardButtonController.h"

#include "engine/motion/Tween.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Template.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"

REGISTER(WildCardButtonScript);
REGISTER(WildcardButtonController);

void WildCardButtonScript::Describe(Description<WildCardButtonScript>& type) {
  type.Field("Btn", &WildCardButtonScript::Btn).Field("BtnText", &WildCardButtonScript::BtnText);
}

void WildCardButtonScript::AddClickEvent(Callback<> action, std::string_view btnText) {
  Btn->OnClick.Clear();
  Btn->OnClick.Add(this, std::move(action));
  Btn->OnClick.Add(this, &WildCardButtonScript::OnClick);
  BtnText->SetText(btnText);
}

void WildCardButtonScript::OnClick() {
  constexpr float kSnapSeconds = 0.01f;
  Btn->SetInteractable(false);
  // Deactivate the button. Otherwise the animation in ShowUserActionPopup, which still runs, would unfold it again.
  Tween::ScaleY(&Object(), 0, kSnapSeconds).SetUnscaled().OnComplete(this, [this] { Object().SetActive(false); });
}

void WildcardButtonController::Describe(Description<WildcardButtonController>& type) {
  type.Field("ViewButtonTemplate", &WildcardButtonController::ViewButtonTemplate);
}

void WildcardButtonController::ShowUserActionPopup(Callback<> buttonClick, GameObject& pos, std::string_view btnText) {
  constexpr float kFoldSeconds = 0.25f;
  constexpr float kStaySeconds = 0.7f;
  if (!ViewButtonTemplate || cloneView) return;
  cloneView = ViewButtonTemplate->Spawn<WildCardButtonScript>(&pos);
  const Ref<GameObject> button = &cloneView->Object();
  button->SetLocalPosition({});
  button->SetLocalScale(Vec3(1, 0, 1));
  cloneView->AddClickEvent(std::move(buttonClick), btnText);
  Tween::Sequence(cloneView)
      .Append(Tween::ScaleY(button, 1, kFoldSeconds))
      .Interval(kStaySeconds)
      .Append(Tween::ScaleY(button, 0, kFoldSeconds))
      .SetUnscaled()
      .OnComplete([button] { button->Destroy(); });
}
