#pragma once

#include "engine/motion/Tween.h"
#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"

class Image;
class SpriteView;

// The cover behind which the make-over changes its scene. `BlackScreenCall` comes at full cover, `FadeCompleteCall`
// when it has gone. It outlives the scene that brought it.
class FadeEffectProvider final : public Component {
 public:
  static inline Ref<FadeEffectProvider> Instance;

  static void Describe(Description<FadeEffectProvider>& type);

  void DoFadeInOut(Callback<> BlackScreenCall, Callback<> FadeCompleteCall);
  // In these two the cover goes as fast as it came.
  void DoCustomSpeedFadeInOut(float FadeInSpeed, float FadeStay, Callback<> BlackScreenCall,
                              Callback<> FadeCompleteCall);
  // Killing the answer takes the cover away, and what has not been called never is.
  Tween DoCustomSpeedFadeInOutWithColor(Color color, float FadeInSpeed, float FadeStay, Callback<> BlackScreenCall,
                                        Callback<> FadeCompleteCall);
  void Fade();

  void OnStart() override;

 private:
  Tween Cover(float coming, float staying, float going, Callback<> covered, Callback<> gone);

  float FadeInSpeed = 0.5f;
  float FadeOutSpeed = 0.5f;
  float FadeStay = 0;
  float FadeEffect = 1;
  Ref<Image> FadeImage;
  Ref<SpriteView> FadeSprite;
};
