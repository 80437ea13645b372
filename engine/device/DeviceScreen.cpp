#include "engine/device/DeviceScreen.h"

#include <deque>

#include "engine/motion/Tween.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/PerApp.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"

namespace {

constexpr float kToastSlideSeconds = 0.3f;
constexpr float kToastSeconds = 3.5f;
// How long a toast is shown while others wait.
constexpr float kHurriedToastSeconds = 2;
// The height at which a toast is hidden above the screen's upper edge.
constexpr float kToastHiddenAt = 220;

struct ToastText {
  std::string title;
  std::string text;
  std::string icon;
  Callback<> pressed;
};

struct State {
  Ref<Canvas> canvas;
  Ref<DeviceCard> toast;
  std::deque<ToastText> waiting;
};

PerApp<State> state;

Canvas* GetCanvas() {
  if (state->canvas) return state->canvas;
  GameObject* const screen = GameObject::Spawn("device/screen");
  if (!screen) return nullptr;
  screen->KeepAcrossScenes();
  return state->canvas = screen->GetFirstBelow<Canvas>();
}

void ShowNextToast();

void Dismiss(GameObject& toast) {
  toast.Destroy();
  ShowNextToast();
}

void LetPress(DeviceCard& toast, Callback<> pressed) {
  toast.Object().Find("face")->Get<Image>()->SetTakesTouches(true);
  toast.Object().Add<Button>().OnClick.Add(&toast, [&toast, pressed = std::move(pressed)] {
    pressed();
    Dismiss(toast.Object());
  });
}

void ShowNextToast() {
  if (state->toast || state->waiting.empty()) return;
  const ToastText next = std::move(state->waiting.front());
  state->waiting.pop_front();
  DeviceCard* const toast = state->toast = DeviceScreen::Show("device/toast", DeviceScreen::Layer::Toasts);
  if (!toast) return;
  toast->SetText("heading", next.title).SetText("body", next.text).SetPicture("icon", Sprite::Named(next.icon));
  if (next.pressed) LetPress(*toast, next.pressed);
  Tween::Sequence(toast)
      .Append(Tween::MoveAnchoredY(toast, kToastHiddenAt, kToastSlideSeconds).From().SetEase(Ease::OutCubic))
      .Interval(state->waiting.empty() ? kToastSeconds : kHurriedToastSeconds)
      .Append(Tween::MoveAnchoredY(toast, kToastHiddenAt, kToastSlideSeconds).SetEase(Ease::InQuad))
      .SetUnscaled()
      .OnComplete([toast] { Dismiss(toast->Object()); });
}

}  // namespace

DeviceCard* DeviceScreen::Show(std::string_view path, Layer layer) {
  const Canvas* const canvas = GetCanvas();
  GameObject* const object = canvas ? GameObject::Spawn(path, canvas->Object().Child(int(layer))) : nullptr;
  return object ? object->Get<DeviceCard>() : nullptr;
}

void DeviceScreen::Toast(std::string_view title, std::string_view text, std::string_view icon, Callback<> pressed) {
  state->waiting.push_back({std::string(title), std::string(text), std::string(icon), std::move(pressed)});
  ShowNextToast();
}

float DeviceScreen::PixelsPerUnit() { return GetCanvas() ? GetCanvas()->PixelsPerUnit() : 1; }
