/*
 * Covers the screen with one panel, held in a static reference. Initialise takes a panel from the
 * canvas's children or builds one, and leaves it switched off; it must run before Show and Hide.
 * Show switches the panel on before its tween starts, and Hide switches it off when the tween has
 * ended.
 */
#include "game/minigames/kit/pages/Overlay.h"

#include <utility>

#include "engine/draw/Sorting.h"
#include "engine/math/Color.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/Image.h"
#include "engine/ui/Rect.h"
#include "game/minigames/kit/pages/TweenedOverlayPanel.h"
#include "game/minigames/kit/pages/UIController.h"
#include "game/minigames/kit/tween/TweenShortcuts.h"

namespace tilematch {

namespace {

constexpr int kOverlayOrder = 999;

class DummyOverlayPanel final : public TweenedOverlayPanel {
 public:
  void Initialise() override {
    GameObject& child = GameObject::Create("Overlay Image", &Object());
    child.GetOrAdd<Rect>().FillParent();
    image = &child.Add<Image>();
    // The image starts fully clear, so the first Show fades in from nothing.
    image->SetColor(Color::Clear());
    // Touches stop at the image, so widgets below it can't be pressed while the panel is on, even
    // in the middle of a fade.
    image->SetTakesTouches(true);
  }
  void Show(float duration, SimpleCallback onCompleted) override { Play(DOFade(*image, 1, duration), onCompleted); }
  void Hide(float duration, SimpleCallback onCompleted) override { Play(DOFade(*image, 0, duration), onCompleted); }
  void Clear() override {
    // The tween is killed first, because it works on the image that is destroyed next.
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
    // The panel is switched off before the callback runs. In the other order, a callback that
    // calls Show would have its panel switched off again.
    overlayPanel->SetState(false);
    onCompleted();
  };
  overlayPanel->Hide(duration, {overlayPanel, finish});
}

void Overlay::Clear() {
  if (overlayPanel) overlayPanel->Clear();
}

}  // namespace tilematch
