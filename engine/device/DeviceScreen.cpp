#include "engine/device/DeviceScreen.h"

#include "engine/motion/Tween.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/PerApp.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"

namespace {

constexpr float kToastSlideSeconds = 0.3f;
constexpr float kToastSeconds = 3.5f;
// Above the screen's edge.
constexpr float kToastHiddenAt = 220;

struct State {
  Ref<Canvas> canvas;
  Ref<DeviceCard> toast;
};

PerApp<State> state;

Canvas* GetCanvas() {
  if (state->canvas) return state->canvas;
  GameObject* const screen = GameObject::Spawn("device/screen");
  if (!screen) return nullptr;
  screen->KeepAcrossScenes();
  return state->canvas = screen->GetFirstBelow<Canvas>();
}

}  // namespace

DeviceCard* DeviceScreen::Show(std::string_view path, Layer layer) {
  const Canvas* const canvas = GetCanvas();
  GameObject* const object = canvas ? GameObject::Spawn(path, canvas->Object().Child(int(layer))) : nullptr;
  return object ? object->Get<DeviceCard>() : nullptr;
}

void DeviceScreen::Toast(std::string_view title, std::string_view text, std::string_view icon, Callback<> pressed) {
  if (state->toast) state->toast->Object().Destroy();
  DeviceCard* const toast = state->toast = Show("device/toast", Layer::Toasts);
  if (!toast) return;
  toast->SetText("heading", title).SetText("body", text).SetPicture("icon", Sprite::Named(icon));
  GameObject& object = toast->Object();
  if (pressed) {
    object.Find("face")->Get<Image>()->SetTakesTouches(true);
    object.Add<Button>().OnClick.Add(toast, [&object, pressed = std::move(pressed)] {
      object.Destroy();
      pressed();
    });
  }
  Tween::Sequence(toast)
      .Append(Tween::MoveAnchoredY(toast, kToastHiddenAt, kToastSlideSeconds).From().SetEase(Ease::OutCubic))
      .Interval(kToastSeconds)
      .Append(Tween::MoveAnchoredY(toast, kToastHiddenAt, kToastSlideSeconds).SetEase(Ease::InQuad))
      .SetUnscaled()
      .OnComplete([&object] { object.Destroy(); });
}

float DeviceScreen::PixelsPerUnit() { return GetCanvas() ? GetCanvas()->PixelsPerUnit() : 1; }
