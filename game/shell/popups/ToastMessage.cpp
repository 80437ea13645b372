/*
 * Fits the toast's box to its text and counts down to its end. Each activation starts the
 * countdown and a loop that repeats the fitting. When the time is over, Hide asks the controller
 * to play the closing animation, and the controller then deactivates the object.
 */
#include "game/shell/popups/ToastMessage.h"

#include "engine/objects/GameObject.h"
#include "engine/objects/Log.h"
#include "engine/time/Routine.h"
#include "engine/ui/Rect.h"
#include "engine/ui/Terms.h"
#include "engine/ui/Text.h"
#include "game/shell/popups/ToastMessageController.h"

REGISTER(ToastMessage);

namespace {

// A text of exactly 50 UTF-16 units still gets the short style. A character outside the basic
// plane, such as most emoji, counts as two.
constexpr int kLongestShortText = 50;
constexpr float kWidestLine = 1500;
constexpr float kFitPeriod = 0.1f;

}  // namespace

void ToastMessage::Describe(Description<ToastMessage>& type) {
  type.Field("message", &ToastMessage::message)
      .Field("spaceOffset", &ToastMessage::spaceOffset)
      .Field("hasDelay", &ToastMessage::hasDelay);
}

void ToastMessage::SetMessage(std::string_view value, bool wantToApplyMultiLanguage) {
  const std::string text = wantToApplyMultiLanguage ? Terms::Get(value) : std::string(value);
  message->SetStyle(int(Utf16Length(text)) > kLongestShortText ? "toast/long" : "toast");
  message->SetPlain(text);
  // Comes last, because the preferred size depends on both the style and the text.
  SizeFitter();
}

void ToastMessage::OnEnabled() {
  // Taken only once, because the controller later moves the toast to the canvas, and then the
  // object's parent is no longer the controller's object.
  if (!Parent) Parent = Object().Parent();
  Show();
  Run(KeepFitting());
}

void ToastMessage::Show() {
  stay.Stop();
  if (Parent) stay = Run(HideWhenDue());
}

void ToastMessage::SizeFitter() {
  const Vec2 size = message->PreferredSize(kWidestLine);
  message->GetRect().SetSize(size);
  // With the default offset of 100, a text of 600 by 60 gets a box of about 700 by 93.
  Object().GetOrAdd<Rect>().SetSize(size + Vec2(spaceOffset, spaceOffset / 3));
}

void ToastMessage::Hide() {
  // Looks for the controller on the remembered parent first, and falls back to the current THIS if
  // that gives none.
  if (!toastController && Parent) toastController = Parent->Get<ToastMessageController>();
  if (!toastController) toastController = ToastMessageController::THIS;
  if (!toastController) return Log::Error("Toast Controller is null");
  toastController->ToastClose();
}

Routine ToastMessage::HideWhenDue() {
  // Toasts also appear over windows that pause the game, so this time must be real.
  co_await UnscaledSeconds(hasDelay);
  Hide();
}

Routine ToastMessage::KeepFitting() {
  while (true) {
    SizeFitter();
    co_await UnscaledSeconds(kFitPeriod);
  }
}
