#include "game/minigames/tray/board/ShadowEffect.h"

#include "engine/draw/SpriteView.h"

REGISTER(ShadowEffect);

namespace {

constexpr float kShadowFadeSeconds = 0.2f;
// How dark the shadow is. The player must still recognise the tile's face.
constexpr float kShadowDepth = 0.42f;

}  // namespace

void ShadowEffect::Describe(Description<ShadowEffect>& type) { type.Field("image", &ShadowEffect::image); }

void ShadowEffect::OnEnabled() { s = Tween::Fade(image, kShadowDepth, kShadowFadeSeconds).From(0); }

void ShadowEffect::OnDisabled() {
  s.Kill();
  if (image) image->SetAlpha(0);
}
