/*
 * Shows messages with a single toast object, which is spawned on first use and then reused.
 * ShowToastMessage sets the text, and ParentToCanvas puts the toast on the main canvas, activates
 * it and calls ToastOpen. That restarts the animation and the toast's own countdown, which ends in
 * ToastClose. After the closing animation the object is only deactivated, ready for the next
 * message.
 */
#include "game/shell/popups/ToastMessageController.h"

#include "engine/objects/Template.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Group.h"
#include "engine/ui/Rect.h"
#include "game/shell/popups/PopupManager.h"
#include "game/shell/popups/SceneInstance.h"
#include "game/shell/popups/ToastMessage.h"

REGISTER(ToastMessageController);

namespace {

struct Step {
  float scale;
  float seconds;
};

// The steps take 0.94 seconds together. The fade-in ends after 0.22 seconds, before the first step
// is over.
constexpr Step kOpenSteps[] = {{1.03f, 0.25f}, {0.99f, 0.24f}, {1.01f, 0.23f}, {1, 0.22f}};
constexpr Step kCloseSteps[] = {{1.03f, 0.1f}, {1.05f, 0.1f}, {0.3f, 0.1f}};
constexpr float kFadeInSeconds = 0.22f;
constexpr float kFadeOutSeconds = 0.2f;

Tween ScaleThrough(Rect& panel, std::span<const Step> steps) {
  const Tween sequence = Tween::Sequence(panel).SetUnscaled();
  for (const Step& step : steps) sequence.Append(Tween::Scale(panel, step.scale, step.seconds).SetEase(Ease::Linear));
  return sequence;
}

}  // namespace

void ToastMessageController::Describe(Description<ToastMessageController>& type) {
  type.Field("toastmessageTemplate", &ToastMessageController::toastmessageTemplate);
}

void ToastMessageController::Show(std::string_view message, bool wantToApplyMultiLanguage) {
  if (THIS) THIS->ShowToastMessage(message, wantToApplyMultiLanguage);
}

void ToastMessageController::OnCreated() {
  THIS = this;
  ClaimWhenFree(THIS, this);
}

void ToastMessageController::ShowToastMessage(std::string_view message, bool wantToApplyMultiLanguage) {
  if (!IsAlive() || !toastmessageTemplate) return;
  if (!toastMessage) {
    // Spawned under this object, because ToastMessage remembers its first parent and looks there
    // for its controller.
    toastMessage = toastmessageTemplate->Spawn<ToastMessage>(&Object());
    if (!toastMessage) return;
    MyPanel = &toastMessage->Object().GetOrAdd<Rect>();
    MyCanvasGroup = &toastMessage->Object().GetOrAdd<Group>();
    MyCanvasGroup->SetAlpha(0);
  }
  toastMessage->SetMessage(message, wantToApplyMultiLanguage);
  ParentToCanvas(&toastMessage->Object(), {this, &ToastMessageController::ToastOpen});
}

void ToastMessageController::ToastOpen() {
  if (!toastMessage) return;
  opening.Kill();
  // A closing animation that went on would deactivate the toast at its end, together with the new
  // message.
  closing.Kill();
  // A toast that is still active isn't enabled again, so its countdown must be restarted here. It
  // runs from the start of the opening: of the default 1.5 seconds, 0.94 pass during the
  // animation.
  toastMessage->Show();
  MyPanel->Object().SetLocalScale(0);
  MyCanvasGroup->SetAlpha(0);
  opening = ScaleThrough(*MyPanel, kOpenSteps).Insert(0, Tween::Fade(MyCanvasGroup, 1, kFadeInSeconds));
}

void ToastMessageController::ToastClose() {
  // A second call must not start the closing animation again. An opening animation, however, is
  // cut short.
  if (!toastMessage || closing.IsRunning()) return;
  opening.Kill();
  closing = ScaleThrough(*MyPanel, kCloseSteps)
                .Insert(0, Tween::Fade(MyCanvasGroup, 0, kFadeOutSeconds))
                .OnComplete(this, [this] {
                  MyPanel->Object().SetLocalScale(0);
                  RemoveParent(&MyPanel->Object());
                });
}

void ToastMessageController::ParentToCanvas(GameObject* Obj, const Callback<>& call) {
  GameObject* const canvas = Scenes::Find(PopupManager::DefaultCanvasName);
  if (!Obj || !canvas || !canvas->Get<Canvas>()) return;
  Obj->SetParent(canvas, Keep::Local);
  Obj->SetSibling(-1);
  Obj->SetLocalScale(1);
  Obj->GetOrAdd<Rect>().SetAnchoredPosition({});
  // Must be active before the call, because ToastMessage::Show starts no countdown until OnEnabled
  // has set its Parent.
  Obj->SetActive(true);
  call();
}

void ToastMessageController::RemoveParent(GameObject* Obj) {
  // Despite the name, the object keeps its parent.
  if (Obj) Obj->SetActive(false);
}
