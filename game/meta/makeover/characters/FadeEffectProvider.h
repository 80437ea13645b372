#pragma once

#include "engine/motion/Tween.h"
#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"

class Image;
class SpriteView;

// Covers the screen while a make-over changes what is behind. `BlackScreenCall` is called when the cover is opaque,
// `FadeCompleteCall` when it has gone. The object survives a change of scenes.
class FadeEffectProvider final : public Component {
 public:
  static inline Ref<FadeEffectProvider> Instance;

  static void Describe(Description<FadeEffectProvider>& type);

  void DoFadeInOut(Callback<> BlackScreenCall, Callback<> FadeCompleteCall);
  // These two fade in and out with the same duration, `FadeInSpeed` seconds. `FadeStay` is the time between.
  void DoCustomSpeedFadeInOut(float FadeInSpeed, float FadeStay, Callback<> BlackScreenCall,
                              Callback<> FadeCompleteCall);
  // To cancel the fade, kill the returned tween. The cover then disappears, and callbacks that haven't been called yet
  // are dropped.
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
