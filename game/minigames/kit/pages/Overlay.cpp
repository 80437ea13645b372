#include "game/minigames/kit/pages/Overlay.h"

#include <utility>

#include "engine/draw/Sorting.h"
#include "engine/draw/Sprite.h"
#include "engine/files/Picture.h"
#include "engine/math/Color.h"
#include "engine/math/Vec.h"
#include "engine/objects/Component.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Group.h"
#include "engine/ui/Image.h"
#include "engine/ui/Rect.h"
#include "game/minigames/kit/helpers/Duo.h"
#include "game/minigames/kit/pages/UIController.h"
#include "game/minigames/kit/tween/Ease.h"
#include "game/minigames/kit/tween/TweenCase.h"
#include "game/minigames/kit/tween/TweenShortcuts.h"

namespace tilematch {

namespace {

constexpr int kOverlayOrder = 999;

// A panel that runs one tween at a time.
class TweenedOverlayPanel : public Component, public IOverlayPanel {
 public:
  void Clear() override { KillActive(tweenCase); }
  void SetState(bool state) override { Object().SetActive(state); }

 protected:
  void Play(const TweenPtr& tween, SimpleCallback onCompleted) {
    KillActive(std::exchange(tweenCase, tween));
    tween->SetUnscaledMode(true)->OnComplete(std::move(onCompleted));
  }

 private:
  TweenPtr tweenCase;
};

class FadeOverlayPanel final : public TweenedOverlayPanel {
 public:
  static void Describe(Description<FadeOverlayPanel>& type) {
    type.Field("showEasingType", &FadeOverlayPanel::showEasingType)
        .Field("hideEasingType", &FadeOverlayPanel::hideEasingType);
  }

  void Initialise() override {
    canvasGroup = &Object().GetOrAdd<Group>();
    canvasGroup->SetAlpha(0);
  }
  void Show(float duration, SimpleCallback onCompleted) override {
    Play(DOFade(*canvasGroup, 1, duration)->SetEasing(showEasingType), onCompleted);
  }
  void Hide(float duration, SimpleCallback onCompleted) override {
    Play(DOFade(*canvasGroup, 0, duration)->SetEasing(hideEasingType), onCompleted);
  }

 private:
  Ease::Type showEasingType = Ease::Type::Linear;
  Ease::Type hideEasingType = Ease::Type::Linear;
  Ref<Group> canvasGroup;
};
REGISTER(FadeOverlayPanel);

// A gradient that sweeps in from above and out below.
class SwapOverlayPanel final : public TweenedOverlayPanel {
 public:
  static void Describe(Description<SwapOverlayPanel>& type) {
    type.Field("image", &SwapOverlayPanel::image)
        .Field("gradient", &SwapOverlayPanel::gradient)
        .Field("center", &SwapOverlayPanel::center);
  }

  void Initialise() override {
    constexpr int kSteps = 100;
    Picture picture(1, kSteps);
    for (int i = 0; i < kSteps; ++i)
      picture.At(0, kSteps - 1 - i) = Pixel::Of(gradient.Evaluate(float(i) / (kSteps - 1)));
    image->SetSprite(Sprite::Of(std::move(picture)));
    size = UIController::MainCanvas().Size();
    image->GetRect().SetSize(size);
  }
  void Show(float duration, SimpleCallback onCompleted) override {
    Play(Sweep({0, size.y}, center, duration), onCompleted);
  }
  void Hide(float duration, SimpleCallback onCompleted) override {
    Play(Sweep(center, {0, -size.y}, duration), onCompleted);
  }

 private:
  TweenPtr Sweep(Vec2 from, Vec2 to, float duration) const {
    image->GetRect().SetAnchoredPosition(from);
    return DOAnchoredPosition(image->GetRect(), to, duration);
  }

  Ref<Image> image;
  Gradient gradient;
  Vec2 size;
  Vec2 center;
};
REGISTER(SwapOverlayPanel);

class DummyOverlayPanel final : public TweenedOverlayPanel {
 public:
  void Initialise() override {
    GameObject& child = GameObject::Create("Overlay Image", &Object());
    child.GetOrAdd<Rect>().FillParent();
    image = &child.Add<Image>();
    image->SetColor(Color::Clear());
    image->SetTakesTouches(true);
  }
  void Show(float duration, SimpleCallback onCompleted) override { Play(DOFade(*image, 1, duration), onCompleted); }
  void Hide(float duration, SimpleCallback onCompleted) override { Play(DOFade(*image, 0, duration), onCompleted); }
  void Clear() override {
    TweenedOverlayPanel::Clear();
    if (image) image->Object().Destroy();
  }

 private:
  Ref<Image> image;
};

IOverlayPanel& FindOrMakePanel(GameObject& canvas) {
  for (const GameObject* const child : canvas.Children()) {
    if (IOverlayPanel* const panel = child->Get<IOverlayPanel>()) return *panel;
  }
  GameObject& made = GameObject::Create("[TEMP OVERLAY]", &canvas);
  made.GetOrAdd<Rect>().FillParent();
  Sorting::Of(made).SetOrder(kOverlayOrder);
  return made.Add<DummyOverlayPanel>();
}

}  // namespace

void Overlay::Initialise(UIController& uiController) {
  overlayPanel = &FindOrMakePanel(uiController.Object());
  overlayPanel->Initialise();
  overlayPanel->SetState(false);
}

void Overlay::Show(float duration, SimpleCallback onCompleted) {
  overlayPanel->SetState(true);
  overlayPanel->Show(duration, std::move(onCompleted));
}

void Overlay::Hide(float duration, SimpleCallback onCompleted) {
  const auto finish = [onCompleted] {
    overlayPanel->SetState(false);
    onCompleted();
  };
  overlayPanel->Hide(duration, {overlayPanel, finish});
}

void Overlay::Clear() {
  if (overlayPanel) overlayPanel->Clear();
}

}  // namespace tilematch
