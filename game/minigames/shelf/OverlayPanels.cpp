/*
 * Covers the screen by fading a group or by sweeping an image down across the canvas. Initialise
 * must run before Show and Hide, because it gets the group, or builds the picture and reads the
 * canvas size. Show and Hide then create a tween and give it to Play together with the callback.
 */
#include "engine/draw/Sprite.h"
#include "engine/files/Picture.h"
#include "engine/math/Color.h"
#include "engine/math/Vec.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Group.h"
#include "engine/ui/Image.h"
#include "engine/ui/Rect.h"
#include "game/minigames/kit/pages/TweenedOverlayPanel.h"
#include "game/minigames/kit/pages/UIController.h"
#include "game/minigames/kit/tween/Ease.h"
#include "game/minigames/kit/tween/TweenShortcuts.h"
#include "game/minigames/shelf/Duo.h"

namespace tilematch {

// An overlay that fades in and out.
class FadeOverlayPanel final : public TweenedOverlayPanel {
 public:
  static void Describe(Description<FadeOverlayPanel>& type) {
    type.Field("showEasingType", &FadeOverlayPanel::showEasingType)
        .Field("hideEasingType", &FadeOverlayPanel::hideEasingType);
  }

  void Initialise() override {
    canvasGroup = &Object().GetOrAdd<Group>();
    // Starts out transparent, so the first Show has something to fade in from.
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

// An overlay with a colour gradient, which slides in from the top and out at the bottom.
class SwapOverlayPanel final : public TweenedOverlayPanel {
 public:
  static void Describe(Description<SwapOverlayPanel>& type) {
    type.Field("image", &SwapOverlayPanel::image)
        .Field("gradient", &SwapOverlayPanel::gradient)
        .Field("center", &SwapOverlayPanel::center);
  }

  void Initialise() override {
    constexpr int kSteps = 100;
    // One pixel of width is enough, because the colour changes only from row to row and the image
    // is sized to the canvas below.
    Picture picture(1, kSteps);
    // Dividing by 99 makes both ends exact: step 0 puts the first colour in row 99, and step 99
    // puts the last colour in row 0.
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
    // Hide leaves the image below the canvas, but Show has to begin above it, so each sweep sets
    // its own start. With a height of 1000, y goes from 1000 to the centre, and later on to -1000.
    image->GetRect().SetAnchoredPosition(from);
    return DOAnchoredPosition(image->GetRect(), to, duration);
  }

  Ref<Image> image;
  Gradient gradient;
  Vec2 size;
  Vec2 center;
};
REGISTER(SwapOverlayPanel);

}  // namespace tilematch
