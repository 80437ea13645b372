/*
 * Fades a sprite over the screen and away again. The public fades all go through `Cover`, which
 * builds one sequence: fade in, first callback, wait, fade out, second callback. They share one
 * sprite, so its colour and alpha carry over from one fade to the next.
 */
#include "game/meta/makeover/characters/FadeEffectProvider.h"

#include "engine/draw/SpriteView.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/Image.h"
#include "game/core/services/DebugClass.h"

REGISTER(FadeEffectProvider);

void FadeEffectProvider::Describe(Description<FadeEffectProvider>& type) {
  type.Field("FadeInSpeed", &FadeEffectProvider::FadeInSpeed)
      .Field("FadeOutSpeed", &FadeEffectProvider::FadeOutSpeed)
      .Field("FadeStay", &FadeEffectProvider::FadeStay)
      .Field("FadeEffect", &FadeEffectProvider::FadeEffect)
      .Field("FadeImage", &FadeEffectProvider::FadeImage)
      .Field("FadeSprite", &FadeEffectProvider::FadeSprite)
      .Call("Fade", &FadeEffectProvider::Fade);
}

void FadeEffectProvider::OnStart() {
  // Only the first provider stays; one from a scene loaded later destroys itself. `Instance` is
  // null until this has run.
  if (Instance) return Object().Destroy();
  Instance = this;
  Object().KeepAcrossScenes();
}

void FadeEffectProvider::DoFadeInOut(Callback<> BlackScreenCall, Callback<> FadeCompleteCall) {
  Cover(FadeInSpeed, FadeStay, FadeOutSpeed, std::move(BlackScreenCall), std::move(FadeCompleteCall));
}

void FadeEffectProvider::DoCustomSpeedFadeInOut(float seconds, float stay, Callback<> BlackScreenCall,
                                                Callback<> FadeCompleteCall) {
  Cover(seconds, stay, seconds, std::move(BlackScreenCall), std::move(FadeCompleteCall));
}

Tween FadeEffectProvider::DoCustomSpeedFadeInOutWithColor(Color color, float seconds, float stay,
                                                          Callback<> BlackScreenCall, Callback<> FadeCompleteCall) {
  // Sets the colour while fully transparent, so that it can't flash up before the fade begins.
  FadeSprite->SetColor(color.WithAlpha(0));
  return Cover(seconds, stay, seconds, std::move(BlackScreenCall), std::move(FadeCompleteCall)).OnKill(this, [this] {
    // The plain fades set no colour, so black has to be restored for them. The sprite is disabled
    // first, since this black is opaque.
    FadeSprite->SetEnabled(false);
    FadeSprite->SetColor(Color::Black());
  });
}

void FadeEffectProvider::Fade() {
  DoFadeInOut({this, [] { DebugClass::DebugErrorMessage("FadeEffect Done"); }}, {});
}

// If the sprite is still enabled from another fade, its alpha is kept, and the new fade goes on
// from there.
Tween FadeEffectProvider::Cover(float coming, float staying, float going, Callback<> covered, Callback<> gone) {
  // A coloured fade leaves the cover opaque when it ends. Start from transparent, or this fade would begin with a jump.
  if (!FadeSprite->IsEnabled()) FadeSprite->SetAlpha(0);
  FadeSprite->SetEnabled(true);
  // With the default times, `covered` is called after 0.5 seconds and `gone` after 1.
  return Tween::Sequence(this)
      .Append(Tween::Fade(FadeSprite, FadeEffect, coming))
      .Call(std::move(covered))
      .Interval(staying)
      .Append(Tween::Fade(FadeSprite, 0, going))
      .OnComplete([this, gone = std::move(gone)] {
        // Disabled before the callback: if `gone` starts another fade, that one enables the sprite
        // again and must not be switched off here.
        FadeSprite->SetEnabled(false);
        gone();
      });
}
